/*
 * Builds the list of usage steps and marks each as done, not done or unknown. The app's own steps
 * get their marks by asking the records whether there are any of a kind. The service's steps are
 * fetched at the same time and borrow those marks by id. If the service fails or sends nothing,
 * the app's own list is shown instead.
 */
import { hataKaydet } from '../../common/hatalar'
import { UygulamaYapilandirma, type YardimVideosu } from '../../common/yapilandirma'
import { cevapAnahtarlari, kagitlar, ogrenciler, sinavlar } from '../../db/kayitlar'
import { eokulVarMi, ogreticiGosterilirMi } from '../../eokul/eokulVarMi'
import type { DuzAnahtar } from '../../i18n/anahtarlar'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { dilTurkceMi, uygulamaDilKodu } from '../../i18n/yerel'
import { getKullanimListe, type KullanimGrup } from '../icerik/kullanimServis'

type KullanimDurum = 'yapildi' | 'yapilmadi' | 'bilinmiyor'

/** A step with its mark. */
export interface KullanimAdimi extends KullanimGrup {
  readonly durum: KullanimDurum
}

interface TemelAdim {
  /**
   * A text key, translated at each building of the list.
   */
  readonly ad: DuzAnahtar
  /**
   * A key into the configured videos of a language, not an address.
   */
  readonly video?: YardimVideosu
  readonly ogreticiId?: number
  /** Whether it has been done; without it nobody can tell. */
  readonly yapildiMi?: () => Promise<boolean>
}

/**
 * The order matters: a step's place plus one is its id, by which the service's steps find their
 * mark. The first entry also gets the ways to add students, so moving entries shifts both.
 */
const ADIMLAR: readonly TemelAdim[] = [
  { ad: 'okulVeOgrenciEkle', yapildiMi: () => ogrenciler.varMi() },
  { ad: 'optikFormuDisariAktar', video: 'formuDisariAktar', ogreticiId: 8 },
  { ad: 'sinavOlustur', video: 'sinavOlustur', ogreticiId: 17, yapildiMi: () => sinavlar.varMi() },
  {
    ad: 'cevapAnahtariniGir',
    video: 'cevapAnahtari',
    ogreticiId: 18,
    yapildiMi: () => cevapAnahtarlari.varMi(),
  },
  { ad: 'kagitlariOku', video: 'kagitlariOku', ogreticiId: 24, yapildiMi: () => kagitlar.varMi() },
  { ad: 'raporlariGoruntule', video: 'raporlar', ogreticiId: 59 },
]

/** The ways to add students. */
const yollar = (): readonly (readonly [ad: string, video: YardimVideosu, ogreticiId: number])[] => [
  ...(eokulVarMi() ? ([['E-Okuldan Ekle', 'eokuldanEkle', 45]] as const) : []),
  [yazi('exceldenEkle'), 'exceldenEkle', 40],
  [yazi('gelismisFormIleEkle'), 'gelismisFormIleEkle', 177],
  [yazi('manuelEkle'), 'manuelEkle', 42],
]

/**
 * Fills the fields that a way to add students doesn't need. `kullanimGrubuAc` offers nothing for a
 * 0 or an empty address.
 */
const BOS = { id: 0, siraAd: '', videoUrl: '', ogreticiId: 0, altGruplar: [] }

/** The six steps that come with the app. */
function temelKullanimListesi(): Promise<KullanimAdimi[]> {
  const { yardimVideolari } = UygulamaYapilandirma
  // A language without videos of its own takes those under `diger`; without these too, the
  // addresses stay empty and only tutorials are offered.
  const videolar = yardimVideolari[uygulamaDilKodu()] ?? yardimVideolari.diger ?? {}
  const altGruplar = yollar().map(([ad, video, ogreticiId]) => ({
    ...BOS,
    ad,
    videoUrl: videolar[video] ?? '',
    ogreticiId,
  }))
  // The checks run together, yet the result keeps the order of `ADIMLAR`. 'sinavOlustur' at index
  // 2 becomes id 3. One check that rejects makes the whole list fail.
  return Promise.all(
    ADIMLAR.map(async ({ ad, video, ogreticiId = 0, yapildiMi }, sira) => ({
      id: sira + 1,
      siraAd: yerelRakamliMetin(`${sira + 1})`),
      ad: yazi(ad),
      videoUrl: (video && videolar[video]) ?? '',
      ogreticiId,
      altGruplar: sira === 0 ? altGruplar : [],
      durum: !yapildiMi ? 'bilinmiyor' : (await yapildiMi()) ? 'yapildi' : 'yapilmadi',
    })),
  )
}

/** The service's steps, marked as the app's own ones; these in their place while there are none. */
export async function kullanimListesiGetir(): Promise<KullanimAdimi[]> {
  // Only the service's call has a catch: an error in the app's own steps still reaches the caller.
  const [temel, gelen] = await Promise.all([
    temelKullanimListesi(),
    getKullanimListe().catch((hata): KullanimGrup[] => {
      hataKaydet(hata, 'KullanimServis->getKullanimListe')
      return []
    }),
  ])
  if (gelen.length === 0) return temel
  // A service step with id 3 takes the mark of 'sinavOlustur'; one with id 9 finds no match and
  // stays 'bilinmiyor'. If the filter removes every way of a step, `kullanimGrubuAc` falls back to
  // the step's own video and tutorial.
  return gelen.map(grup => ({
    ...grup,
    altGruplar: grup.altGruplar.filter(({ ogreticiId }) => ogreticiGosterilirMi(ogreticiId)),
    durum: temel.find(({ id }) => id === grup.id)?.durum ?? 'bilinmiyor',
  }))
}

/** An overview of the app; empty while there is none. */
export const temelKullanimVideoUrl = (): string => {
  const { temelKullanimVideolari } = UygulamaYapilandirma
  return dilTurkceMi() ? temelKullanimVideolari.tr : temelKullanimVideolari.diger
}
