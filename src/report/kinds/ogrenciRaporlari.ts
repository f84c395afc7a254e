/*
 * Describes the three reports about one student over a set of exams. Both average reports build
 * their results with the same helper and share one list of options; the detailed one fixes
 * `negatifPuanlar` at 0 on the way in. The outcome report builds its own tree of lessons from the
 * answers of all exams. In all three `gruplandirma` is overridden with 0, so the choice passed in
 * has no effect here.
 */
import ListAltOutlined from '@mui/icons-material/ListAltOutlined'
import SchoolOutlined from '@mui/icons-material/SchoolOutlined'
import TableChartOutlined from '@mui/icons-material/TableChartOutlined'
import { soruOkuyucu } from '../karne/karneSorulari'
import { gore, type RaporSecenekleri } from '../raporSecenekleri'
import type { SinavKumesi } from '../sinavKumesi'
import { kazanimDuzeni, kazanimSatirlari, kazanimTablolari } from './kazanimRaporlari'
import { kumeAgaci, ogrenciSinavSonuclari } from './kumeAgaci'
import { BASIT, DETAYLI, ogrenciSinavTablolari } from './kumeRaporlari'
import { SAYILAR } from './ortakSecenekler'
import { raporTuru, type SecenekListesi } from './raporTuru'

/**
 * Key order is menu order, so the number options of `SAYILAR` come last. `as const satisfies`
 * checks the list and still keeps its literal types.
 */
const SECENEKLER = {
  negatifPuanlar: true,
  siralama: [gore.ad, gore.numara, gore.puan, gore.tarih],
  siralamaYonu: true,
  ...SAYILAR,
} as const satisfies SecenekListesi

/** He may have changed his class since. */
const sinifsiz = (kume: SinavKumesi, secenekler: RaporSecenekleri) =>
  ogrenciSinavSonuclari(kume, { ...secenekler, gruplandirma: 0 })

/** How he has answered the questions of each learning outcome, in all exams together. */
function kazanimSonuclari(kume: SinavKumesi, secenekler: RaporSecenekleri) {
  const { sinavlar, kazanimlar } = kume
  // One reader for each exam, keyed by the exam object itself. The lookup below finds it only
  // while `kumeAgaci` hands back these same objects. `kazanimlar` is spread last, so every exam is
  // read with the outcomes of the whole set.
  const okuyucular = new Map(
    sinavlar.map(sinav => [sinav, soruOkuyucu({ ...sinav, kazanimlar })] as const),
  )
  const dersler = kumeAgaci(
    kume,
    { ...secenekler, gruplandirma: 0 },
    {
      // The questions of all exams are joined before the rows are made: 3 questions of a lesson in
      // one exam and 5 in another reach `kazanimSatirlari` as one list of 8.
      satirlar: (sonuclar, { id }) =>
        kazanimSatirlari(
          sonuclar
            .flatMap(({ sinav, kagit }) => okuyucular.get(sinav)!(kagit, id))
            // As graded: a question that was cancelled is blank here, whatever was marked.
            .map(({ kazanim, not }) => ({ kazanim, kazanimNotu: not })),
        ),
      siniflariTopla: undefined,
      derslerKalir: secenekler.siralama === gore.numara,
      ...kazanimDuzeni(secenekler),
    },
  )
  // Most teachers give outcomes to a lesson or two.
  return dersler.filter(({ siniflar }) => siniflar.some(({ satirlar }) => satirlar.length > 0))
}

/** Reports of one student. */
export const ogrenciRaporlari = [
  raporTuru({
    anahtar: 'ogrenci_ortalama_basit',
    bolum: 'ortalama',
    baslik: 'basit',
    aciklama: 'dersNetVePuan',
    Ikon: ListAltOutlined,
    secenekler: SECENEKLER,
    sonuclar: sinifsiz,
    ...ogrenciSinavTablolari(BASIT),
  }),
  raporTuru({
    anahtar: 'ogrenci_ortalama_detayli',
    bolum: 'ortalama',
    baslik: 'detayli',
    aciklama: 'dersTumDegerler',
    Ikon: TableChartOutlined,
    secenekler: SECENEKLER,
    // What is below 0 stays in the averages here.
    sonuclar: (kume: SinavKumesi, secenekler) =>
      sinifsiz(kume, { ...secenekler, negatifPuanlar: 0 }),
    ...ogrenciSinavTablolari(DETAYLI),
  }),
  raporTuru({
    anahtar: 'ogrenci_kazanim_analiz',
    bolum: 'digerRaporlar',
    baslik: 'kazanimAnaliz',
    Ikon: SchoolOutlined,
    secenekler: { siralama: [gore.ad, gore.puan], siralamaYonu: true, ...SAYILAR },
    sonuclar: kazanimSonuclari,
    tablolar: kazanimTablolari,
  }),
]
