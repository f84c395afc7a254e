const GUN = 86_400
/** So long a teacher uses the app before he is asked what he thinks of it. */
const ALISMA = 30 * GUN
const PUAN_ARASI = 240 * GUN
const ISTEM_ARASI = 20 * GUN

export interface DegerlendirmeDurumu {
  readonly ilkKullanimZamani: number
  readonly verilenPuan: number
  readonly sonDegerlendirmeZamani: number
  readonly sonDegerlendirmeIstemZamani: number
  readonly paylasimSoruldu: number
  readonly digerUygulamalarSoruldu: number
}

/** Which of the rare questions is due at a start: for a rating, for telling others, or about other apps. */
export function siradakiSoru(
  d: DegerlendirmeDurumu,
  simdi: number,
): 'puan' | 'paylasim' | 'digerUygulamalar' | undefined {
  if (d.ilkKullanimZamani === 0 || simdi <= d.ilkKullanimZamani + ALISMA)
    return d.digerUygulamalarSoruldu ? undefined : 'digerUygulamalar'
  if (d.verilenPuan === 5 && d.paylasimSoruldu) return undefined
  if (simdi >= d.sonDegerlendirmeZamani + PUAN_ARASI)
    return simdi < d.sonDegerlendirmeIstemZamani + ISTEM_ARASI ? undefined : 'puan'
  return d.paylasimSoruldu ? undefined : 'paylasim'
}
