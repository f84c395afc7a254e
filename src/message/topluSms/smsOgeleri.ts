import { grupla } from '../../common/grupla'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { dogalKarsilastir } from '../../i18n/siralama'
import type { Ogrenci } from '../../model/tablolar'
import {
  type SmsAlicisi,
  secimTelefonAlanlari,
  type TelefonAlani,
  telefonu,
} from '../../school/smsAlicisi'
import type { MesajMetni } from '../mesajMetni'
import { smsKontorSayisi } from '../smsKontoru'
import type { GidenMesaj } from './smsGonder'

/** What one phone gets. */
export interface SmsOnizlemeOgesi extends GidenMesaj {
  readonly id: number
  /** Whose phone it is. */
  readonly etiket: string
  readonly kontor: number
}

/** What the family of a student is told. Without a student nobody knows whose paper it is. */
export interface OgrenciMesaji extends MesajMetni {
  readonly ogrenci?: Ogrenci | undefined
  /** The name for who gets nothing. */
  readonly ad: string
  /** The exam whose result it tells. */
  readonly sinavId?: number | undefined
  /** There is no such result. */
  readonly sonucsuz?: boolean
}

const YAKINLAR: Record<TelefonAlani, string> = {
  telefonAnne: 'Annesi',
  telefonBaba: 'Babası',
  telefonOgrenci: 'Kendisi',
}

export const mesajiDegistir = (oge: SmsOnizlemeOgesi, mesaj: string): SmsOnizlemeOgesi => ({
  ...oge,
  mesaj,
  kontor: smsKontorSayisi(mesaj),
})

/** Parents who share a phone get one message. */
function telefonlar(ogrenci: Ogrenci, alici: SmsAlicisi): readonly TelefonAlani[] {
  const alanlar = secimTelefonAlanlari(ogrenci, alici)
  return alanlar.filter(
    (alan, sira) =>
      alanlar.findIndex(onceki => telefonu(ogrenci, onceki) === telefonu(ogrenci, alan)) === sira,
  )
}

const numarayaGore = (a: Ogrenci, b: Ogrenci) =>
  a.numara - b.numara || dogalKarsilastir(a.adSoyad, b.adSoyad)

/** Sisters and brothers have one mother: what is equal for them goes to her once, and costs once. */
const ayniMesajlariBirlestir = (ogeler: readonly Omit<SmsOnizlemeOgesi, 'id'>[]) =>
  [...grupla(ogeler, ({ telefon, mesaj }) => `${telefon} ${mesaj}`).values()].map(ayniler => ({
    ...ayniler[0]!,
    etiket: [...new Set(ayniler.map(({ etiket }) => etiket))].join(', '),
    sonuclar: ayniler[0]!.sonuclar && ayniler.flatMap(({ sonuclar = [] }) => sonuclar),
  }))

/** A message for each phone, in the order of the students' numbers, and who gets none, with the reason. */
export function smsOgeleriniOlustur(
  mesajlar: readonly OgrenciMesaji[],
  alici: SmsAlicisi,
): { readonly ogeler: readonly SmsOnizlemeOgesi[]; readonly ulasilamayanlar: readonly string[] } {
  const ulasilamayanlar: string[] = []
  const gidenler = mesajlar.flatMap(({ ogrenci, ad, mesaj, sinavId, sonucsuz }) => {
    const alanlar = ogrenci ? telefonlar(ogrenci, alici) : []
    if (ogrenci && alanlar.length > 0 && !sonucsuz) return { ogrenci, alanlar, mesaj, sinavId }
    const neden = sonucsuz ? 'sonucu yok' : ogrenci ? 'telefonu yok' : 'öğrencisi belli değil'
    ulasilamayanlar.push(`${ad}: ${neden}`)
    return []
  })
  const ogeler = gidenler
    .sort((a, b) => numarayaGore(a.ogrenci, b.ogrenci))
    .flatMap(({ ogrenci, alanlar, mesaj, sinavId }) => {
      const ad = `${yerelRakamliMetin(ogrenci.numara || '')} ${ogrenci.adSoyad}`.trim()
      const kontor = smsKontorSayisi(mesaj)
      return alanlar.map(alan => ({
        etiket: `${ad} ${YAKINLAR[alan]}`,
        telefon: telefonu(ogrenci, alan),
        mesaj,
        kontor,
        sonuclar: sinavId ? [`${sinavId} ${ogrenci.id}`] : undefined,
      }))
    })
  return {
    ogeler: ayniMesajlariBirlestir(ogeler).map((oge, sira) => ({ id: sira + 1, ...oge })),
    ulasilamayanlar,
  }
}
