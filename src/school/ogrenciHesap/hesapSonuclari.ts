import { ayniEpostaMi } from '../../common/alanlar/dogrulama'
import { grupla } from '../../common/grupla'
import type { Ogrenci } from '../../model/tablolar'
import { listeleriOku } from '../../service/istemci/alanlar'

/** A student as the service knows him. The password is told once, and never stored. */
export interface HesapliOgrenci extends Ogrenci {
  readonly sifre?: string
}

/** What became of a student's account. */
export type HesapDurumu =
  | 'mevcut'
  | 'olusturuldu'
  | 'basarisiz'
  | 'gecersizEposta'
  | 'epostasiz'
  | 'yenilendi'
  | 'bulunamadi'
  | 'yetkisiz'
export type HesapSonuclari = ReadonlyMap<HesapDurumu, readonly HesapliOgrenci[]>

/** What each list of an answer says of the students in it. */
const CEVAPLAR = {
  ogrenciHesaplariniDogrula: { a: 'mevcut' },
  ogrenciHesaplariOlustur: { a: 'olusturuldu', b: 'mevcut', c: 'basarisiz' },
  ogrenciSifreleriniGuncelle: { a: 'yenilendi', b: 'basarisiz', c: 'yetkisiz', d: 'bulunamadi' },
} as const satisfies Record<string, Readonly<Record<string, HesapDurumu>>>
export type HesapIslemi = keyof typeof CEVAPLAR

/** An entry tells of an account its number, address and password, or one of the first two alone. */
function girdiOku(girdi: unknown) {
  if (typeof girdi === 'number') return { hesapId: girdi, eposta: '', sifre: '' }
  if (typeof girdi === 'string') return { hesapId: 0, eposta: girdi, sifre: '' }
  const { a, b, c } = Object(girdi)
  return {
    hesapId: Number.isSafeInteger(a) ? (a as number) : 0,
    eposta: typeof b === 'string' ? b : '',
    sifre: typeof c === 'string' ? c : '',
  }
}

/** What the service has answered of those it was asked about. Of whom it says nothing, that has failed. */
export function hesapCevabiniOku(
  islem: HesapIslemi,
  cevap: string,
  sorulanlar: readonly Ogrenci[],
): HesapSonuclari {
  const durumlar: Readonly<Record<string, HesapDurumu>> = CEVAPLAR[islem]
  const girdiler = Object.entries(listeleriOku(cevap, Object.keys(durumlar))).flatMap(
    ([harf, liste]) => liste.map(girdi => ({ durum: durumlar[harf]!, ...girdiOku(girdi) })),
  )
  const sonuclar = sorulanlar.map((ogrenci): [HesapDurumu, HesapliOgrenci] => {
    const girdi = girdiler.find(({ eposta, hesapId }) =>
      eposta ? ayniEpostaMi(eposta, ogrenci.email) : hesapId !== 0 && hesapId === ogrenci.hesapId,
    )
    // Without an account there is no password that could be another one.
    if (!girdi && islem === 'ogrenciSifreleriniGuncelle' && !ogrenci.hesapId)
      return ['bulunamadi', ogrenci]
    if (!girdi) return ['basarisiz', ogrenci]
    const { durum, hesapId, sifre } = girdi
    if (durum === 'mevcut' && !hesapId) return ['bulunamadi', ogrenci]
    return [durum, { ...ogrenci, hesapId: hesapId || ogrenci.hesapId, sifre }]
  })
  return new Map(
    [...grupla(sonuclar, ([durum]) => durum)].map(([durum, grup]) => [
      durum,
      grup.map(([, ogrenci]) => ogrenci),
    ]),
  )
}
