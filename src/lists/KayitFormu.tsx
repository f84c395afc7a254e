/*
 * Draws the add and edit page of a record from the field descriptions that a KayitForm holds. The
 * factory at the end turns such a description into a screen; on its first render the screen makes
 * the KayitForm, or takes one that is ready, and then starts it. For each description the kind of
 * input is picked by the properties it has, and what is typed or chosen goes back into the form,
 * whose change renders the observers again. The form also calls for the cursor through odakNo,
 * while Enter moves it on in the order of the DOM.
 */
import { styled, TextField } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { Fragment, type KeyboardEvent, useCallback, useEffect, useRef, useState } from 'react'
import { SecimAlani } from '../common/alanlar/SecimAlani'
import { TarihAlani } from '../common/alanlar/TarihAlani'
import { AnahtarAyarSatiri } from '../common/ayarlar/AyarSatirlari'
import { metinOku } from '../common/ayarlar/katalog'
import type { Ekran, EkranOzellikleri } from '../common/katmanlar/gezgin'
import { useYarimIs } from '../common/katmanlar/yarimIs'
import { BaslikliKart } from '../common/sayfa/BaslikliKart'
import { Okunan } from '../common/sayfa/Okunan'
import { OnaySayfasi } from '../common/sayfa/OnaySayfasi'
import { yazi } from '../i18n/metinler'
import { AlanSatiri } from './AlanSatiri'
import { KayitForm } from './KayitForm'
import { FormKayitAlani } from './KayitSecimAlani'
import type {
  FormAlani,
  KayitFormArgumani,
  KayitFormTanimi,
  MetinAlani,
  SecenekAlani,
} from './kayitFormTanimi'
import type { ListeKaydi } from './kayitListeTanimi'

/** A description, or the controller that has made the form. */
type FormunTanimi<K extends ListeKaydi> = KayitFormTanimi<K> | { readonly form: KayitForm<K> }
/**
 * Called once for each opened page, with the argument it was opened with.
 */
type Tanimla<K extends ListeKaydi, A> = (arguman: A) => FormunTanimi<K>

const FormMetinAlani = observer(
  <K extends ListeKaydi>({ form, alan }: { form: KayitForm<K>; alan: MetinAlani<K> }) => {
    const hata = form.hata(alan)
    const { Giris } = alan
    // The form keeps the typed text apart from the value, so an emptied number field stays empty
    // although the record holds 0.
    const yaz = (metin: string) => form.metniYaz(alan, metin)
    // Such an input stands alone: the row with its label and buttons is not drawn around it.
    if (Giris) return <Giris metin={form.metin(alan)} degisince={yaz} hata={hata} />
    return (
      <AlanSatiri etiket={metinOku(alan.etiket)} dugmeler={alan.dugmeler} kontrol={alan.alan}>
        <TextField
          fullWidth
          multiline={alan.cokSatirli}
          type={alan.gizli && 'password'}
          label={metinOku(alan.etiket)}
          value={form.metin(alan)}
          error={!!hata}
          helperText={hata}
          onChange={olay => yaz(olay.target.value)}
          slotProps={{
            htmlInput: {
              inputMode: alan.klavye,
              ...(alan.aynen && { autoCapitalize: 'none', autoCorrect: 'off' }),
            },
          }}
        />
      </AlanSatiri>
    )
  },
)

const FormSecenekAlani = observer(
  <K extends ListeKaydi>({
    form,
    alan,
    yaz,
  }: {
    form: KayitForm<K>
    alan: SecenekAlani<K>
    yaz: (deger: number | string) => void
  }) => {
    const etiket = metinOku(alan.etiket)
    const deger = form.kayit[alan.alan] as number | string
    const secenekler = alan.secenekler()
    // A value that no option has gets an entry of its own in front, with the request to choose as
    // its text. With options 1 and 2 and a value of 0 there are three entries; once 1 is chosen,
    // the extra one is gone. If 0 is itself an option, nothing is added.
    const secilmedi = !secenekler.some(secenek => secenek.deger === deger)
    return (
      <AlanSatiri etiket={etiket} dugmeler={alan.dugmeler} kontrol={alan.alan}>
        <SecimAlani
          etiket={etiket}
          secenekler={[
            ...(secilmedi ? [{ deger, metin: yazi('itemSec', { aynen: etiket }) }] : []),
            ...secenekler,
          ]}
          deger={deger}
          degisince={yaz}
          hata={form.hata(alan)}
        />
      </AlanSatiri>
    )
  },
)

const Alan = observer(
  <K extends ListeKaydi>({ form, alan }: { form: KayitForm<K>; alan: FormAlani<K> }) => {
    // Only an explicit false hides a field. KayitForm skips its check on the same condition, so a
    // field out of sight can't refuse a save.
    if (alan.gorunur?.() === false) return null
    if ('kayitlar' in alan) return <FormKayitAlani form={form} alan={alan} />
    const yaz = (deger: number | string) => form.yaz({ [alan.alan]: deger } as Partial<K>)
    if ('secenekler' in alan) return <FormSecenekAlani form={form} alan={alan} yaz={yaz} />
    // The record holds a switch as 1 or 0, and anything but 1 shows as off.
    if ('anahtar' in alan)
      return (
        <AnahtarAyarSatiri
          takim={{ baslik: alan.etiket }}
          acik={form.kayit[alan.alan] === 1}
          degisince={acik => yaz(Number(acik))}
        />
      )
    if ('tarih' in alan)
      return (
        <TarihAlani
          etiket={metinOku(alan.etiket)}
          deger={form.kayit[alan.alan] as number}
          degisince={yaz}
        />
      )
    return <FormMetinAlani form={form} alan={alan} />
  },
)

// A field of several lines has a second one, hidden, that tells its height.
const girisler = (form: HTMLFormElement) => [
  ...form.querySelectorAll<HTMLInputElement | HTMLTextAreaElement>(
    'input, textarea:not([aria-hidden])',
  ),
]

/**
 * Two narrow fields fill a line exactly: 400px of content give columns of 200 - 8 = 192px, and 192
 * + 16 + 192 = 400. Once 8.5rem is wider than that, only one column fits. A hidden narrow field
 * leaves its wrapper empty, which would hold a cell free if it were not taken out.
 */
const Satirlar = styled('div')({
  display: 'grid',
  // Large text needs the whole line for each field.
  gridTemplateColumns: 'repeat(auto-fill, minmax(max(8.5rem, calc(50% - 8px)), 1fr))',
  gap: 16,
  padding: 16,
  '& > *': { gridColumn: '1 / -1', minWidth: 0 },
  '& > .dar': { gridColumn: 'auto' },
  '& > .dar:empty': { display: 'none' },
  // In line with the letters of the other fields.
  '& > [role=switch]': { paddingBlock: 0, paddingInline: '14px 0' },
  '& > [role=switch] > .MuiListItemIcon-root': { display: 'none' },
})

const Alanlar = observer(<K extends ListeKaydi>({ form }: { form: KayitForm<K> }) => {
  const oge = useRef<HTMLFormElement>(null)
  const { odakNo, duzenleme } = form
  const ilk = form.tanim.alanlar.find(alan => 'alan' in alan)
  const secimleBaslar = ilk !== undefined && 'secenekler' in ilk
  // Runs when the fields first stand and whenever odakNo has grown, as after a refused save or
  // when the next new record begins.
  useEffect(() => {
    // Where a choice comes first, the keyboard would only cover the rest.
    if (odakNo === 0 && (duzenleme || secimleBaslar)) return
    // A field marked as wrong goes before an empty one. If there is neither, the cursor stays
    // where it is.
    const hatali = oge.current!.querySelector<HTMLElement>('[aria-invalid=true]')
    const ilkEksik = hatali ?? girisler(oge.current!).find(alan => !alan.value)
    ilkEksik?.focus()
  }, [duzenleme, secimleBaslar, odakNo])

  /** Enter goes to the next field, in the last one it stores the record. */
  const tuslandi = (olay: KeyboardEvent<HTMLFormElement>) => {
    // In a field of several lines the target is a textarea, so Enter still breaks the line there.
    if (olay.key !== 'Enter' || !(olay.target instanceof HTMLInputElement)) return
    // Otherwise the browser could submit the form itself and load the page anew.
    olay.preventDefault()
    // Gathered anew for each key, since fields can appear or vanish while others are filled in.
    const alanlar = girisler(olay.currentTarget)
    // With three inputs the last has index 2, and nothing at 3 means that the record is to be
    // stored.
    const sonraki = alanlar[alanlar.indexOf(olay.target) + 1]
    if (sonraki) sonraki.focus()
    else void form.kaydet()
  }
  return (
    <form ref={oge} noValidate autoComplete="off" autoCapitalize="words" onKeyDown={tuslandi}>
      <BaslikliKart baslik={yazi('itemBilgileri', form.oge)}>
        <Satirlar>
          {form.tanim.alanlar.map((alan, sira) => {
            // An entry without `alan` is a ready element and is shown as it is. The index can
            // serve as key because a hidden field renders nothing but keeps its place in the list.
            if (!('alan' in alan)) return <Fragment key={sira}>{alan}</Fragment>
            const oge = <Alan key={sira} form={form} alan={alan} />
            return alan.dar ? (
              <div key={sira} className="dar">
                {oge}
              </div>
            ) : (
              oge
            )
          })}
        </Satirlar>
      </BaslikliKart>
    </form>
  )
})

const KayitFormu = observer(
  <K extends ListeKaydi, A extends KayitFormArgumani<K> | undefined>({
    arguman,
    cevapla,
    tanimla,
  }: EkranOzellikleri<A, readonly K[]> & { tanimla: Tanimla<K, A> }) => {
    // Made once and kept while the page stands, so a new render doesn't lose what was typed.
    const [form] = useState(() => {
      const tanim = tanimla(arguman)
      // A ready form doesn't get the argument here: whoever made it must have passed on the
      // record, the draft or the half-done work.
      return 'form' in tanim ? tanim.form : new KayitForm(tanim, arguman)
    })
    // What `baslat` returns becomes the cleanup, which ends the automatic choice of a sole record.
    useEffect(() => form.baslat(cevapla), [form, cevapla])
    // The half-done work is read from the form at the time of asking, not at the time of
    // rendering.
    const kapat = useYarimIs(
      useCallback(() => form.yarim, [form]),
      form.kapat,
    )
    const alanlar = <Alanlar form={form} />
    return (
      <OnaySayfasi
        baslik={form.baslik}
        kapat={kapat}
        onayMetni={yazi(form.tanim.depo ? 'kaydet' : 'tamam')}
        onayla={form.kaydet}
      >
        {form.okuma ? <Okunan okuma={form.okuma}>{() => alanlar}</Okunan> : alanlar}
      </OnaySayfasi>
    )
  },
)

/**
 * Makes an add and edit page from its description, or from the controller that has made its form. It answers
 * the records that were stored on it: the one it was opened with, or those added one after the other.
 */
export const kayitFormu =
  <
    K extends ListeKaydi,
    A extends KayitFormArgumani<K> | undefined = KayitFormArgumani<K> | undefined,
  >(
    tanimla: Tanimla<K, A>,
  ): Ekran<A, readonly K[]> =>
  ozellikler => <KayitFormu {...ozellikler} tanimla={tanimla} />
