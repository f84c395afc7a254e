/*
 * Brings an exam's answer key in from tpca, sbsd and spreadsheet files, and sends it out as a
 * picture, a tpca file or workbooks. Imports first turn a file into questions and then store them
 * through `anahtariDegistir`. The tpca and sbsd ways pass `anahtaraAl`, which sorts out what has
 * no place and asks before answers are lost; the spreadsheet way settles its headings and shows
 * its findings first. Unreadable or empty input ends in a thrown `Uyari`, a picker closed without
 * a file in `Iptal`.
 */
import { grupla } from '../../common/grupla'
import { Iptal, Uyari } from '../../common/hatalar'
import { type Calisma, komut } from '../../common/komut'
import { resimGoruntule } from '../../common/resim/resimGoruntule'
import { MaddeListesi } from '../../common/sayfa/MaddeListesi'
import { sesCal } from '../../common/sesler'
import { olumluMesajGoster, uyariGoster } from '../../common/sorular/bildirimler'
import {
  eminMisiniz,
  evetHayirSor,
  onayDialogGoster,
  onayIste,
} from '../../common/sorular/onayDialog'
import { cizelgeOlustur } from '../../document/calismaKitabi'
import { DosyaVerisi, dosyalariPaylas, dosyalariSec } from '../../document/dosyalar'
import { ExcelOkuyucu } from '../../document/ExcelOkuyucu'
import { bulgulariGoster } from '../../document/iceAktarma'
import { kitapIsi, kitaplariKaydet } from '../../document/listeKitabi'
import type { TabloSatiri } from '../../document/tablo'
import { herDildeMetinler } from '../../i18n/dilDosyalari'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { cevapliAnahtarSayisi } from '../../model/yanitType'
import type { AnahtarDegisikligi, ListeYeri } from '../anahtarDegisiklikleri'
import { anahtariDegistir } from '../notlar'
import type { SinavFormSeti } from '../sinavFormSeti'
import { sinavVerileriniYukle } from '../sinavVerileriniYukle'
import { araliklar } from '../soruAraliklari'
import { anahtarSatirlari, anahtarTablosuOkuyucu, ozelYanitAnahtarlari } from './anahtarTablosu'
import { cevapAnahtariXmlOku } from './anahtarXml'
import { ExcelOrnegi } from './ExcelOrnegi'
import {
  anahtarinYerineYaz,
  type DosyaSorusu,
  degisecekler,
  dersinYerineKoy,
  dersleriBul,
  esitPuanlariBirak,
  type GelenSoru,
  gelenleriYaz,
  yerlestir,
} from './gelenAnahtar'
import { karekodMetni, karekodResmi } from './karekod'
import { cevapAnahtariDosyasiniCoz, cevapAnahtariDosyasiYaz } from './tpcaDosyasi'

/**
 * Groups the questions under lesson and booklet, with their numbers drawn together by `araliklar`.
 * The booklet is left out only where the exam has at most one and the question is of the first.
 * `kitapcikType` counts from 0, so 2 without a letter in `kitapciklar` shows as 3. A group with
 * neither part gets the general heading.
 */
const YersizSorular = ({
  formSeti: { dersler, kitapciklar },
  sorular,
}: {
  formSeti: SinavFormSeti
  sorular: readonly GelenSoru[]
}) => (
  <MaddeListesi
    gruplar={[
      ...grupla(sorular, soru =>
        [
          soru.dersAd ?? dersler.find(({ id }) => id === soru.dersId)?.ad,
          (kitapciklar.length > 1 || soru.kitapcikType > 0) &&
            `${yazi('kitapcik')} ${kitapciklar[soru.kitapcikType] ?? yerelRakamliMetin(soru.kitapcikType + 1)}`,
        ]
          .filter(Boolean)
          .join(' · '),
      ),
    ].map(([baslik, grup]) => ({
      baslik: baslik || yazi('cevaplar'),
      maddeler: [`${yazi('soru')} ${araliklar(grup.map(({ soruNo }) => soruNo))}`],
    }))}
  />
)

/**
 * Stores what came in an exam's key. Names first what has no place there, and asks before answers are lost. When
 * nothing fits, all stays. Answers whether anything was stored.
 */
async function anahtaraAl(
  formSeti: SinavFormSeti,
  gelenler: readonly GelenSoru[],
  yaz: (gelenler: readonly GelenSoru[]) => AnahtarDegisikligi,
): Promise<boolean> {
  const { alinanlar, yersizler } = yerlestir(formSeti, gelenler)
  // Replacing the whole key puts all old answers at risk, even those the file says nothing of. The
  // test compares the function itself, so a caller that wraps `anahtarinYerineYaz` in another
  // function would land in the other branch.
  const eskiler =
    yaz === anahtarinYerineYaz ? formSeti.anahtar : degisecekler(formSeti.anahtar, alinanlar)
  const alinir = cevapliAnahtarSayisi(alinanlar) > 0
  // With nothing to store and nothing to name, the dialog below would have no content.
  if (!alinir && yersizler.length === 0) throw new Uyari(yazi('itemBulunmuyor', 'cevap'))
  const degisir = alinir && cevapliAnahtarSayisi(eskiler) > 0
  if (yersizler.length > 0 || degisir) {
    // There are three forms: questions without a place alone ask to go on, a loss of old answers
    // asks for a yes, and when nothing can be stored there is only an OK with no cancel text.
    const onaylandi = await onayIste({
      mesaj: [
        ...(yersizler.length > 0 ? [yazi('yersizSorularAlinmayacak')] : []),
        ...(degisir ? [eminMisiniz(yazi('itemDegisecek', 'cevaplar'))] : []),
      ].join('.\n\n'),
      icerik: yersizler.length > 0 && <YersizSorular formSeti={formSeti} sorular={yersizler} />,
      ...(alinir
        ? { onayMetni: yazi(degisir ? 'evet' : 'devamEt') }
        : { onayMetni: yazi('tamam'), iptalMetni: undefined }),
    })
    // The OK of the purely informing dialog counts as approval too, so `alinir` has to be tested
    // again.
    if (!onaylandi || !alinir) return false
  }
  await anahtariDegistir(formSeti.sinav.id, yaz(alinanlar))
  return true
}

/** A file with a whole key, from this app or another program; nothing when it is neither. */
export async function anahtarDosyasiOku(dosya: DosyaVerisi): Promise<DosyaSorusu[] | undefined> {
  const metin = await dosya.metin()
  return (await cevapAnahtariDosyasiniCoz(metin)) ?? cevapAnahtariXmlOku(metin)
}
export const butunAnahtariAl = (
  formSeti: SinavFormSeti,
  sorular: readonly DosyaSorusu[],
): Promise<boolean> =>
  anahtaraAl(
    formSeti,
    esitPuanlariBirak(formSeti, dersleriBul(formSeti, sorular)),
    anahtarinYerineYaz,
  )

/** The files that the teacher picks, all with this extension. */
async function dosyalariAl(uzanti: string, calisma: Calisma): Promise<readonly DosyaVerisi[]> {
  const dosyalar = await calisma.bekle(dosyalariSec())
  if (dosyalar.length === 0) throw new Iptal()
  // One file of another kind refuses the whole pick before any is read, so nothing of it is
  // stored.
  if (dosyalar.some(dosya => dosya.uzanti !== uzanti))
    throw new Uyari(yazi('itemSecmediniz', { aynen: uzanti }))
  // Holds at least one file here, which the `dosya!` in `sbsdDosyasindanAl` relies on.
  return dosyalar
}
const okunmali = <T,>(okunan: T | undefined, dosya: DosyaVerisi): T => {
  // Only a missing result is refused; an empty list is truthy and passes.
  if (!okunan) throw new Uyari(yazi('itemGecersiz', { aynen: dosya.tamAd }))
  return okunan
}
/** A key that came in has a sound of its own, unless some of its questions have no answer. */
function alindi(cevapsizlar: readonly number[] = []) {
  const mesaj = yazi('itemGuncellendi', 'cevaplar')
  if (cevapsizlar.length > 0) {
    // The same number can come more than once: two booklets that both begin with two empty rows
    // give 1, 2, 1, 2.
    const eksik = `${yazi('soru')} ${araliklar(cevapsizlar)}: ${yazi('itemBulunmuyor', 'cevap')}`
    return uyariGoster(`${mesaj}\n${eksik}`)
  }
  // Silent, because `sesCal` gives the sound.
  olumluMesajGoster(mesaj, { sesli: false })
  sesCal('tamamlandi')
}

const cevapliOlmali = ({ anahtar }: SinavFormSeti) => {
  if (cevapliAnahtarSayisi(anahtar) === 0) throw new Uyari(yazi('itemBulunmuyor', 'cevap'))
}

/**
 * Shows the row's own `no`, not its index in the list, and leaves empty cells out.
 */
const satirBaslikMi = ({ no, hucreler }: TabloSatiri) =>
  evetHayirSor({
    baslik: yazi('exceldenAl'),
    mesaj: [
      yazi('satirBaslikMi'),
      `${yazi('satir')} ${yerelRakamliMetin(no)}: ${hucreler.filter(Boolean).join(' · ')}`,
    ].join('\n\n'),
    onayMetni: yazi('evet'),
    iptalMetni: yazi('hayir'),
  })

type AnahtarDosyaIsi = (
  formSeti: SinavFormSeti,
  yer: ListeYeri,
  calisma: Calisma,
) => Promise<unknown>

/** How a key comes in and goes out. `yer` is what the screen shows of it. */
export const dosyaIsleri = {
  async karekodGoster(formSeti) {
    cevapliOlmali(formSeti)
    const resim = await karekodResmi(karekodMetni(formSeti))
    const { ad } = formSeti.sinav
    const dosya = new DosyaVerisi(`${ad} ${yazi('cevaplar')}`, 'png', resim)
    const paylas = () => komut('Karekod->paylas', () => dosyalariPaylas([dosya]))
    await resimGoruntule({ baslik: ad, resim, paylas })
  },
  async tpcaDosyasiPaylas(formSeti) {
    cevapliOlmali(formSeti)
    await dosyalariPaylas([await cevapAnahtariDosyasiYaz(formSeti)])
  },
  async tpcaDosyasindanAl({ sinav }, _, calisma) {
    // One file after another, each with its own questions to the teacher. Refusing one goes on to
    // the next, while an unreadable one ends the loop with the earlier ones already stored.
    for (const dosya of await dosyalariAl('tpca', calisma)) {
      const sorular = await cevapAnahtariDosyasiniCoz(await dosya.metin())
      const okunan = okunmali(sorular, dosya)
      // With what the file before has brought: this one would take its place.
      const formSeti = await sinavVerileriniYukle(sinav)
      if (formSeti && (await butunAnahtariAl(formSeti, okunan))) alindi()
    }
  },
  async sbsdDosyasindanAl(formSeti, { dersId }, calisma) {
    const [dosya] = await dosyalariAl('sbsd', calisma)
    const sorular = okunmali(cevapAnahtariXmlOku(await dosya!.metin()), dosya!)
    // The XML names no lesson (`dersAd` is null), so the questions go to the lesson on the screen.
    // Only the first file picked is read.
    const gelenler = dersinYerineKoy(formSeti, dersId, sorular)
    if (await anahtaraAl(formSeti, gelenler, gelenleriYaz)) alindi()
  },
  async cevapAnahtariniExceleAktar(formSeti, _, calisma) {
    const { sinav, dersler } = formSeti
    // An exam without lessons still gives one workbook, for lesson id 0; `trim` drops the space
    // its empty name leaves.
    const isler = (dersler.length > 0 ? dersler : [{ id: 0, ad: '' }]).map(({ id, ad }) =>
      kitapIsi(`${sinav.ad} ${ad}`.trim(), () => cizelgeOlustur(anahtarSatirlari(formSeti, id))),
    )
    await kitaplariKaydet(isler, sinav.ad, calisma)
  },
  async cevapAnahtariExceldenAl(formSeti, { dersId }, calisma) {
    const [dosya] = await calisma.bekle(dosyalariSec())
    if (!dosya) throw new Iptal()
    const [[sayfa], ozelMetinler] = await Promise.all([
      ExcelOkuyucu.sayfalariOku(dosya, calisma),
      herDildeMetinler(ozelYanitAnahtarlari),
    ])
    const { hizala, baslikMi, oku } = anahtarTablosuOkuyucu(formSeti, dersId, ozelMetinler)
    // Must come before `baslikMi` and `oku`, which take a column's index for its booklet. With two
    // booklets in the second and third columns, the third would have no place until the empty
    // first one is cut.
    const satirlar = hizala(sayfa?.satirlar ?? [])
    let baslikSayisi = 0
    // Only undefined asks the teacher; false ends the loop. For 20 questions, "Cevaplar" in row 1
    // above answers in rows 2 to 21 is a heading without asking, but "A" and "B" there could be
    // answers too, so that is asked. The row exists whenever it asks, since `baslikMi` answers
    // false without a second row.
    while (baslikMi(satirlar, baslikSayisi) ?? (await satirBaslikMi(satirlar[baslikSayisi]!)))
      baslikSayisi++
    const okunan = oku(satirlar, baslikSayisi)
    if (!okunan) throw new Uyari(yazi('cevapAnahtariExceldenAlUyari'))
    const { yanitlar, kusurlar, cevapsizlar } = okunan
    // Stops before the findings are listed, and gives the first one as the reason where there is
    // one.
    if (cevapliAnahtarSayisi(yanitlar) === 0)
      throw new Uyari(kusurlar[0]?.neden ?? yazi('itemBulunmuyor', 'cevap'))
    await bulgulariGoster(
      kusurlar.map(({ satir, ...kusur }) => ({
        ...kusur,
        yer: { dosya: dosya.tamAd, sayfa: sayfa!.ad, satir },
      })),
    )
    calisma.devam()
    // Needs no `yerlestir`: `oku` builds its answers from the exam's own questions, and those
    // without a place are already among the findings.
    await anahtariDegistir(formSeti.sinav.id, gelenleriYaz(yanitlar))
    alindi(cevapsizlar)
  },
} satisfies Record<string, AnahtarDosyaIsi>

/** Shows how the spreadsheet has to look. */
export const excelOrnegiGoster = (formSeti: SinavFormSeti, dersId: number): Promise<boolean> =>
  onayDialogGoster({
    baslik: yazi('exceldenAl'),
    mesaj: yazi('cevapAnahtariExceldenAlUyari'),
    icerik: <ExcelOrnegi formSeti={formSeti} dersId={dersId} />,
    onayMetni: yazi('tamam'),
  })
