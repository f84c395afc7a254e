import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { dogalKarsilastir } from '../../i18n/siralama'
import type { Ogrenci } from '../../model/tablolar'
import { type SmsAlicisi, secimTelefonAlanlari, type TelefonAlani } from '../../school/smsAlicisi'
import { smsKontorSayisi } from '../smsKontoru'

/** What one phone gets. */
export interface SmsOnizlemeOgesi {
  readonly id: number
  /** Whose phone it is. */
  readonly etiket: string
  readonly telefon: string
  readonly mesaj: string
  readonly kontor: number
}

/** What the family of a student is told. Without a student nobody knows whose paper it is. */
export interface OgrenciMesaji {
  readonly ogrenci?: Ogrenci | undefined
  /** The name for who gets nothing. */
  readonly ad: string
  readonly mesaj: string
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
    (alan, sira) => alanlar.findIndex(onceki => ogrenci[onceki] === ogrenci[alan]) === sira,
  )
}

/** A message for each phone, in the order of their names, and the names of those who get none. */
export function smsOgeleriniOlustur(
  mesajlar: readonly OgrenciMesaji[],
  alici: SmsAlicisi,
): { readonly ogeler: readonly SmsOnizlemeOgesi[]; readonly ulasilamayanlar: readonly string[] } {
  const gruplar = mesajlar.map(({ ogrenci, ad, mesaj }) => ({
    ad,
    ogeler: ogrenci
      ? telefonlar(ogrenci, alici).map(alan => ({
          etiket: `${yerelRakamliMetin(ogrenci.numara)} ${ogrenci.adSoyad} ${YAKINLAR[alan]}`,
          telefon: ogrenci[alan],
          mesaj,
          kontor: smsKontorSayisi(mesaj),
        }))
      : [],
  }))
  return {
    ogeler: gruplar
      .flatMap(({ ogeler }) => ogeler)
      .sort((a, b) => dogalKarsilastir(a.etiket, b.etiket))
      .map((oge, sira) => ({ id: sira + 1, ...oge })),
    ulasilamayanlar: gruplar.flatMap(({ ad, ogeler }) => (ogeler.length > 0 ? [] : [ad])),
  }
}
