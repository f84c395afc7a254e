/*
 * Turns the outcome of an account operation on several students into PDF tables, one for each
 * state that occurs, and opens the screen that lists the files. `LISTELER` settles the order,
 * names and headings; for each of its entries the students are looked up in the results, laid out
 * as a table and wrapped in a job for `dosyalariYap`. The files with passwords are handed to the
 * screen a second time, with the question that belongs to them.
 */
import { ekranAc } from '../../common/katmanlar/gezgin'
import type { Calisma } from '../../common/komut'
import { dokumanPdfOlustur } from '../../document/belge'
import { type DosyaIsi, dosyalariYap } from '../../document/dosyaIsleri'
import { acikRenkSeti } from '../../document/raporRenkleri'
import type { RaporTablosu } from '../../document/raporTablosu'
import { tabloSayfalari } from '../../document/tabloSayfalari'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { sagdanSolaMi } from '../../i18n/yerel'
import { FontServis } from '../../report/raporFontu/FontServis'
import type { HesapDurumu, HesapliOgrenci, HesapSonuclari } from './hesapSonuclari'

interface HesapListesi {
  readonly durum: HesapDurumu
  /**
   * A function, since `LISTELER` is built when the module loads and the text is to be looked up
   * only when the lists are shown.
   */
  readonly ad: () => string
  /** Stands above the table in place of the name. */
  readonly baslik?: () => string
  /**
   * Adds the password column and puts the file among `tekNushalar`.
   */
  readonly sifreli?: true
}

/** In the order in which the teacher sees them. */
const LISTELER: readonly HesapListesi[] = [
  { durum: 'mevcut', ad: () => yazi('itemZatenMevcut', 'hesap') },
  { durum: 'olusturuldu', ad: () => yazi('hesapOlusturuldu'), sifreli: true },
  { durum: 'basarisiz', ad: () => yazi('basarisiz') },
  {
    durum: 'gecersizEposta',
    ad: () => yazi('itemGecersiz', 'email'),
    baslik: () => yazi('emailAdresiGecerliDegil'),
  },
  { durum: 'epostasiz', ad: () => yazi('itemBulunmuyor', 'email') },
  { durum: 'yenilendi', ad: () => yazi('itemGuncellendi', 'sifre'), sifreli: true },
  { durum: 'bulunamadi', ad: () => yazi('itemBulunmuyor', 'hesap') },
  {
    durum: 'yetkisiz',
    ad: () => yazi('islemIcinYetkinizYok'),
    baslik: () => yazi('sadeceKendiOlusturdugunuzHesaplaIslemYapilabilirsiniz'),
  },
]

/**
 * The same flag adds the password to the heading and to each row, so they have five cells or six
 * alike; the sixth alignment belongs to it. The first column counts from 1, and a student number
 * of 0 is passed on as empty text.
 */
const hesapListesiTablosuOlustur = (
  ogrenciler: readonly HesapliOgrenci[],
  sifreli = false,
): RaporTablosu => ({
  sagdanSolaCevrilir: true,
  basliklar: new Map(),
  satirlar: [
    [
      yazi('no'),
      yazi('ogrenciNumara'),
      yazi('sinif'),
      yazi('adSoyad'),
      yazi('email'),
      ...(sifreli ? [yazi('sifre')] : []),
    ],
    ...ogrenciler.map(({ numara, sinif, adSoyad, email, sifre = '' }, sira) => [
      yerelRakamliMetin(sira + 1),
      yerelRakamliMetin(numara || ''),
      sinif,
      adSoyad,
      email,
      ...(sifreli ? [sifre] : []),
    ]),
  ],
  ozetSatirlar: [],
  isaretliHucreler: new Map(),
  hizalamalar: ['orta', 'orta', 'orta', 'sol', 'orta', 'orta'],
  ozetHizalamalar: [],
})

/** Shows who got an account and who didn't, and why: one document for each. */
export async function hesapListeleriniGoster(
  sonuclar: HesapSonuclari,
  calisma: Calisma,
): Promise<void> {
  // Fetched once and shared by all the documents.
  const yaziTipi = await FontServis.fontVerisiniGetir()
  const isler = LISTELER.flatMap(({ durum, ad, baslik = ad, sifreli }): DosyaIsi[] => {
    const ogrenciler = sonuclar.get(durum)
    // A state that nobody is in makes no file. Results with 'mevcut' and 'epostasiz' alone make
    // two, in the order of `LISTELER`.
    if (!ogrenciler) return []
    const tablo = hesapListesiTablosuOlustur(ogrenciler, sifreli)
    const dokuman = {
      yatay: false,
      kenarBoslugu: 0,
      yaziBoyutu: 0,
      sagdanSola: sagdanSolaMi(),
      ustMetinSol: baslik(),
      icerik: tabloSayfalari([tablo], 0, acikRenkSeti),
    }
    const yap = (ilerleme: (neyin?: string) => void) => {
      ilerleme()
      return dokumanPdfOlustur({ baslik: ad(), dokuman, yaziTipi })
    }
    return [{ ad: ad(), uzanti: 'pdf', adim: 1, yap }]
  })
  const dosyalar = await dosyalariYap(isler, calisma)
  // The files with passwords are found again by name, so a list without passwords must not bear
  // the same name as one with them.
  const sifreliler = LISTELER.filter(({ sifreli }) => sifreli).map(({ ad }) => ad())
  await ekranAc(ekranlar.DosyaListesiSayfasi, {
    dosyalar,
    baslik: yazi('itemIslemleri', 'hesap'),
    tekNushalar: {
      dosyalar: dosyalar.filter(({ ad }) => sifreliler.includes(ad)),
      soru: yazi('sifrelerPaylasilmadi'),
    },
  })
}
