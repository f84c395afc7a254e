/*
 * Turns a HesapFormTanimi into a screen: one Alan per entry of alanlar, then the links and the
 * submit button. Typing goes through form.yaz into a HesapForm, which hands back the value and the
 * error to show. Submitting runs form.gonder, and its answer decides whether the page answers true
 * and opens sonraki, stays open, or moves the focus to a wrong field.
 */
import VisibilityOffOutlined from '@mui/icons-material/VisibilityOffOutlined'
import VisibilityOutlined from '@mui/icons-material/VisibilityOutlined'
import { Button, IconButton, InputAdornment, Stack, TextField } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { type FormEvent, Fragment, useState } from 'react'
import { type Ekran, ekranAc } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { BaslikliKart } from '../../common/sayfa/BaslikliKart'
import { GenisDugme } from '../../common/sayfa/GenisDugme'
import { Sayfa } from '../../common/sayfa/Sayfa'
import { bildirimler } from '../../common/sorular/bildirimler'
import { yazi } from '../../i18n/metinler'
import { HesapForm, type HesapFormTanimi } from './HesapForm'

/**
 * Input types by tur. A field without tur gets undefined here and so stays a plain text input.
 */
const TURLER = { sifre: 'password', telefon: 'tel', eposta: 'email' } as const

const Alan = observer(<A extends string>({ form, ad }: { form: HesapForm<A>; ad: A }) => {
  const { etiket, autoComplete, tur, dugme } = form.tanim.alanlar[ad]
  const hata = form.hata(ad)
  // One gizli serves the whole form, so a press on either eye flips sifre and sifreTekrar
  // together.
  const Goz = form.gizli ? VisibilityOutlined : VisibilityOffOutlined
  return (
    <>
      <TextField
        fullWidth
        name={ad}
        label={etiket()}
        type={tur === 'sifre' && !form.gizli ? 'text' : tur && TURLER[tur]}
        value={form.degerler[ad]}
        error={!!hata}
        helperText={hata}
        onChange={olay => form.yaz(ad, olay.target.value)}
        slotProps={{
          htmlInput: { autoComplete, autoCapitalize: tur ? 'none' : 'words' },
          input: tur === 'sifre' && {
            endAdornment: (
              <InputAdornment position="end">
                <IconButton
                  edge="end"
                  aria-label={`${yazi('itemGoster', 'sifre')} (${etiket()})`}
                  aria-pressed={!form.gizli}
                  onClick={form.goster}
                >
                  <Goz />
                </IconButton>
              </InputAdornment>
            ),
          },
        }}
      />
      {dugme && (
        <Button
          onClick={() => komut('HesapForm->dugme', () => dugme.yap(form.degerler[ad].trim()))}
          sx={{ alignSelf: 'start' }}
        >
          {dugme.metin()}
        </Button>
      )}
    </>
  )
})

/** Makes an account page from its description. It answers a yes once the service has taken what was sent. */
export const hesapFormu = <A extends string>(
  tanim: HesapFormTanimi<A>,
): Ekran<undefined, boolean> =>
  observer(({ cevapla, kapat }) => {
    // The initializer runs once per mount, so ilkDegerler is read only then and later renders keep
    // what was typed.
    const [form] = useState(() => new HesapForm(tanim))
    const gonder = async (olay: FormEvent<HTMLFormElement>) => {
      olay.preventDefault()
      // Taken before the await, because React clears currentTarget once the handler has yielded.
      const oge = olay.currentTarget
      // Focus goes to the first field in page order that is marked invalid. There may be none, for
      // instance when only the two passwords differ.
      if (!(await form.gonder())) oge.querySelector<HTMLElement>('[aria-invalid=true]')?.focus()
      else if (!tanim.acikKalir) {
        // Answers before sonraki opens, so the password reset page is done with when the sign-in
        // page comes up.
        cevapla(true)
        if (tanim.sonraki) void ekranAc(tanim.sonraki())
      }
    }
    // noValidate keeps the browser's own check of type email from stopping the submit, so the
    // messages come from dogrula and denetle.
    return (
      <Sayfa baslik={tanim.baslik()} geri={kapat}>
        <form noValidate onSubmit={gonder}>
          <BaslikliKart baslik={tanim.kartBasligi()}>
            <Stack sx={{ gap: 2, padding: 2 }}>
              {form.alanAdlari.map(ad => (
                <Fragment key={ad}>
                  <Alan form={form} ad={ad} />
                </Fragment>
              ))}
              {tanim.baglantilar && (
                <Stack direction="row" sx={{ justifyContent: 'space-between', gap: 1 }}>
                  {tanim.baglantilar.map(({ metin, ekran }) => (
                    <Button
                      key={metin()}
                      onClick={() => {
                        // Closes this page first, so switching between sign-in and account
                        // creation does not pile up pages. ekran() is looked up at the click, not
                        // while the modules are still loading.
                        kapat()
                        bildirimler.yeniEkran()
                        void ekranAc(ekran())
                      }}
                    >
                      {metin()}
                    </Button>
                  ))}
                </Stack>
              )}
              <GenisDugme metin={tanim.onayMetni()} />
            </Stack>
          </BaslikliKart>
        </form>
      </Sayfa>
    )
  })
