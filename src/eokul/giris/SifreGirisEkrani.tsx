/*
 * Draws the sign-in by password: the image of the security code, three fields, the last message
 * and the button. What is typed and what came back live in `SifreGirisController`, which the
 * components observe; they themselves keep just whether the image is enlarged and whether empty
 * fields are marked. Opening the screen loads the first image, and a complete form starts
 * `girisYap`, which answers through `cevapla`.
 */
import RefreshOutlined from '@mui/icons-material/RefreshOutlined'
import { ButtonBase, Card, IconButton, Stack, TextField, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { GenisDugme } from '../../common/sayfa/GenisDugme'
import { Sayfa } from '../../common/sayfa/Sayfa'
import { type GirisAlani, girisAlanlari, SifreGirisController } from './SifreGirisController'

interface Ozellik {
  c: SifreGirisController
}

const Alan = observer(({ c, alan, denendi }: Ozellik & { alan: GirisAlani; denendi: boolean }) => {
  // Nothing is marked before a submit has found a gap. From then on the mark follows the typing:
  // filling the field clears it at once.
  const hata = denendi ? c.hata(alan) : undefined
  return (
    <TextField
      fullWidth
      label={girisAlanlari[alan].etiket}
      value={c.form[alan]}
      error={!!hata}
      helperText={hata}
      onChange={olay => c.yaz(alan, olay.target.value)}
      type={alan === 'sifre' ? 'password' : 'text'}
      slotProps={{
        htmlInput: { autoComplete: 'off', autoCapitalize: 'none', spellCheck: false },
      }}
    />
  )
})

const GuvenlikResmi = observer(({ c }: Ozellik) => {
  // Kept when a new code is loaded, so an image enlarged from 56 to 110 pixels is followed by one
  // of the same height.
  const [buyuk, setBuyuk] = useState(false)
  return (
    <Card sx={{ display: 'flex', alignItems: 'center', minHeight: 64, padding: 0.5 }}>
      <ButtonBase
        aria-label="Güvenlik kodunu büyüt"
        onClick={() => setBuyuk(!buyuk)}
        sx={{ flex: 1, minWidth: 0, minHeight: 56 }}
      >
        {c.resim && (
          <img
            src={c.resim}
            alt="Güvenlik kodu"
            style={{ height: buyuk ? 110 : 56, maxWidth: '100%', objectFit: 'contain' }}
          />
        )}
      </ButtonBase>
      <IconButton aria-label="Yeni güvenlik kodu" onClick={c.guvenlikKoduYukle}>
        <RefreshOutlined />
      </IconButton>
    </Card>
  )
})

/** Only where the app's own server carries requests to e-Okul: it gets the password. */
const SifreGirisEkrani: Ekran<undefined, true> = observer(({ cevapla, kapat }) => {
  // The initializer runs once for each opening. A controller made at each render would lose what
  // was typed.
  const [c] = useState(() => new SifreGirisController(cevapla))
  const [denendi, setDenendi] = useState(false)
  // `void` hides the promise from React, which would otherwise take the returned value for a
  // cleanup function.
  useEffect(() => void c.guvenlikKoduYukle(), [c])
  return (
    <Sayfa baslik="E Okul Giriş Ekranı" geri={kapat}>
      <form
        noValidate
        autoComplete="off"
        onSubmit={olay => {
          // Without this the browser would submit the form itself and load the page anew.
          olay.preventDefault()
          // An attempt uses up the security code, whose field then waits for the next one.
          setDenendi(c.eksik)
          // With an empty password `eksik` is true: the gap is marked and nothing is sent. With
          // all three filled, the marks go and the request starts.
          if (!c.eksik) void c.girisYap()
        }}
      >
        <Stack sx={{ gap: 1.5, padding: 2 }}>
          <Typography variant="body2">
            Şifreniz e-Okul’a <b>{new URL(document.baseURI).host}</b> sunucusu üzerinden gider. Bu
            sunucuya güvenmiyorsanız başka bir giriş yolu seçin.
          </Typography>
          <GuvenlikResmi c={c} />
          <Alan c={c} alan="guvenlikKodu" denendi={denendi} />
          <Alan c={c} alan="kullaniciAdi" denendi={denendi} />
          <Alan c={c} alan="sifre" denendi={denendi} />
          {c.mesaj && (
            <Typography role="alert" color="error" sx={{ fontSize: '1.125rem', fontWeight: 700 }}>
              {c.mesaj}
            </Typography>
          )}
          <GenisDugme metin="GİRİŞ YAP" renk="success.dark" />
        </Stack>
      </form>
    </Sayfa>
  )
})
export default SifreGirisEkrani
