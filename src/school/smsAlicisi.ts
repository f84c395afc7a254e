import { type Secenek, secenekSecDialogGoster } from '../common/sorular/secenekDialog'
import type { DuzAnahtar } from '../i18n/anahtarlar'
import { yazi } from '../i18n/metinler'
import type { Ogrenci } from '../model/tablolar'
import { telefonKullanilirMi, telefonuDuzelt } from './telefon'

export const telefonAlanlari = ['telefonAnne', 'telefonBaba', 'telefonOgrenci'] as const
export type TelefonAlani = (typeof telefonAlanlari)[number]

/** Who gets a message about a student: one number of each group, the first that can be used. The places are stored. */
const ALICILAR: readonly (readonly [DuzAnahtar, ...(readonly TelefonAlani[])[]])[] = [
  ['sadeceAnneye', ['telefonAnne']],
  ['sadeceBabaya', ['telefonBaba']],
  ['sadeceOgrenciye', ['telefonOgrenci']],
  ['anneyeNumaraYoksaBabaya', ['telefonAnne', 'telefonBaba']],
  ['babayaNumaraYoksaAnneye', ['telefonBaba', 'telefonAnne']],
  ['anneVeBabaya', ['telefonAnne'], ['telefonBaba']],
  ['anneyeBabayaVeOgrenciye', ['telefonAnne'], ['telefonBaba'], ['telefonOgrenci']],
]

/** From 1 on, in the order of the choices. */
export type SmsAlicisi = number

export const aliciSecenekleri = (): readonly Secenek<SmsAlicisi>[] =>
  ALICILAR.map(([metin], sira) => ({ deger: sira + 1, metin: yazi(metin) }))

export const smsAlicisiSor = async (): Promise<SmsAlicisi | undefined> =>
  (
    await secenekSecDialogGoster({
      baslik: yazi('kimeGonderilecek'),
      secenekler: aliciSecenekleri(),
    })
  )?.deger

type Telefonlar = Pick<Ogrenci, TelefonAlani>

/** Whichever way it is stored, messages to one number are known by it. */
export const telefonu = (ogrenci: Telefonlar, alan: TelefonAlani): string =>
  telefonuDuzelt(ogrenci[alan])

/** Whose numbers a choice means for a student; those that can't be used are left out. */
export function secimTelefonAlanlari(ogrenci: Telefonlar, alici: SmsAlicisi): TelefonAlani[] {
  const [, ...gruplar] = ALICILAR[alici - 1]!
  return gruplar.flatMap(alanlar => alanlar.find(alan => telefonKullanilirMi(ogrenci[alan])) ?? [])
}
export const secimTelefonlari = (ogrenci: Telefonlar, alici: SmsAlicisi): string[] =>
  secimTelefonAlanlari(ogrenci, alici).map(alan => telefonu(ogrenci, alan))
