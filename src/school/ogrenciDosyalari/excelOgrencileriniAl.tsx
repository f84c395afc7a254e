/*
 * Turns spreadsheets into student records of one school, in steps that each hand their result to
 * the next. The rows read are checked, matched with the stored students of that school, given
 * numbers if the user agrees, and made into a plan. Dialogs stand between the steps, and an
 * exception from one of them ends the import there. What the plan changes is gathered in one
 * `Toplu`, which is applied last.
 */
import { Iptal } from '../../common/hatalar'
import type { Calisma } from '../../common/komut'
import { evetHayirSor, uyariDialogGoster } from '../../common/sorular/onayDialog'
import { Toplu } from '../../db/dbTablo'
import * as db from '../../db/kayitlar'
import { bulgulariGoster, tabloDosyalariniAl } from '../../document/iceAktarma'
import { herDildeMetinler } from '../../i18n/dilDosyalari'
import { ilkHarfiBuyut } from '../../i18n/harfler'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { telefonUzunlugu } from '../telefon'
import { aktarildiMesajiGoster, planiEkle, silinsinMi } from './aktarimiUygula'
import {
  aktarimPlaniYap,
  epostaHatasiBul,
  numaralariVer,
  numarasizlar,
  ogrenciListesiKarsilastir,
} from './aktarimPlani'
import { type OkunanOgrenci, ogrencileriOku } from './ogrencileriOku'
import { baslikAnahtarlari } from './ogrenciSutunlari'

/**
 * A missing number and 0 both become empty text, and empty parts are dropped before joining, so a
 * student without a class gets no leading blank.
 */
const kimlik = ({ bilgiler: { sinif, numara, adSoyad } }: OkunanOgrenci) =>
  [sinif, yerelRakamliMetin(numara || ''), adSoyad].filter(Boolean).join(' ')

/** An address that is wrong or stands twice ends the import: accounts are found by it. */
async function epostalariDenetle(okunanlar: readonly OkunanOgrenci[]) {
  const hata = epostaHatasiBul(okunanlar)
  if (!hata) return
  // One student means that the address itself is wrong, several that they share it; the wording of
  // the message hangs on this.
  const tekrar = hata.kimler.length > 1
  await uyariDialogGoster(
    [
      yazi(tekrar ? 'ogrencilerinEmailAdresleriFarkliOlmali' : 'emailAdresiGecerliDegil'),
      `${yazi('email')}\n${hata.email}`,
      [yazi(tekrar ? 'ogrenciler' : 'ogrenci'), ...hata.kimler.map(kimlik)].join('\n'),
    ].join('\n\n'),
  )
  // Throwing, unlike a plain return, also keeps `excelOgrencileriniAl` from going on to the
  // comparison.
  throw new Iptal()
}

/** The numbers may stand in a column whose heading isn't known. */
const numaraVerilsinMi = (adet: number, taninmayanlar: readonly string[]) =>
  evetHayirSor({
    baslik: yazi('uyari'),
    mesaj: [
      ilkHarfiBuyut(yazi('adetOgrencininNumarasiYok', adet)),
      ...(taninmayanlar.length > 0
        ? [yazi('itemSutunuAlinmayacak', { aynen: taninmayanlar.join(', ') })]
        : []),
      yazi('ogrencilereNumaraAtamakIstermisiniz'),
    ].join('\n\n'),
    onayMetni: yazi('evet'),
    iptalMetni: yazi('hayir'),
  })

/** Takes the students of spreadsheets into a school. Until the last question nothing is stored. */
export async function excelOgrencileriniAl(okulId: number, calisma: Calisma): Promise<void> {
  const dosyalar = await tabloDosyalariniAl(calisma)
  // Students are queried twice: without a filter for the numbers in use, and for this school, with
  // their lists, for the comparison.
  const [basliklar, tumOgrenciler, kayitlilar] = await Promise.all([
    herDildeMetinler(baslikAnahtarlari),
    db.ogrenciler.sorgula(),
    db.ogrenciler.sorgula({ okulId }, { listeler: true }),
  ])
  const okuma = ogrencileriOku(dosyalar, basliklar, telefonUzunlugu.oku())
  await epostalariDenetle(okuma.okunanlar)
  await bulgulariGoster(okuma.bulgular)

  const { eslesmeler, eksikler } = ogrenciListesiKarsilastir(kayitlilar, okuma)
  const numarasiz = numarasizlar(eslesmeler).length
  // The question comes up only if somebody lacks a number. After a no, the matches go on as they
  // are and those students stay without one.
  const numarali =
    numarasiz > 0 && (await numaraVerilsinMi(numarasiz, okuma.taninmayanlar))
      ? numaralariVer(
          eslesmeler,
          tumOgrenciler.map(({ numara }) => numara),
        )
      : eslesmeler
  // The missing students go as a whole either to `silinecek` or to `kalacak`. If nobody is
  // missing, the question is skipped and both are empty.
  const silinir = eksikler.length > 0 && (await silinsinMi(eksikler))
  const { plan, bulgular } = aktarimPlaniYap(numarali, okulId, {
    silinecek: silinir ? eksikler : [],
    kalacak: silinir ? [] : eksikler,
  })
  // A second round of findings: a number that two students would share shows only once it is
  // settled who stays.
  await bulgulariGoster(bulgular)
  calisma.devam()
  const toplu = new Toplu()
  // The plan has to be in `toplu` completely before that is applied, so this is awaited first.
  await planiEkle(plan, toplu)
  await toplu.uygula()
  aktarildiMesajiGoster([plan])
}
