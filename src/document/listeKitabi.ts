import type { Calisma } from '../common/komut'
import { yazi } from '../i18n/metinler'
import { yerelRakamliMetin } from '../i18n/rakamlar'
import { sagdanSolaMi } from '../i18n/yerel'
import { calismaKitabiOlustur } from './calismaKitabi'
import { type DosyaIsi, dosyalariYap } from './dosyaIsleri'
import { dosyalariKaydet } from './dosyalar'
import { koyuRenkSeti } from './raporRenkleri'
import type { RaporTablosu, SutunHizalama } from './raporTablosu'

export interface ListeSutunu {
  readonly baslik: string
  readonly hizalama?: SutunHizalama
  /** Kept as text, or a spreadsheet program makes a date of 5/1 and drops the 0 of a phone number. */
  readonly metinMi?: true
}
export interface ListeSayfasi {
  readonly ad: string
  readonly satirlar: readonly (readonly string[])[]
  /** What the rows begin with; else they are counted from 1. */
  readonly nolar?: readonly number[]
}

/** A workbook of lists that can be read back. Each row begins with its number. */
export function listeKitabiYap(
  sayfalar: readonly ListeSayfasi[],
  sutunlar: readonly ListeSutunu[],
  siraBasligi = yazi('sira'),
): Promise<Blob> {
  const basliklar = [siraBasligi, ...sutunlar.map(({ baslik }) => baslik)]
  const tablolar = sayfalar.map(
    ({ ad, satirlar, nolar }): RaporTablosu => ({
      sagdanSolaCevrilir: true,
      basliklar: new Map([['', ad]]),
      satirlar: [
        basliklar,
        ...satirlar.map((satir, sira) => [yerelRakamliMetin(nolar?.[sira] ?? sira + 1), ...satir]),
      ],
      ozetSatirlar: [],
      isaretliHucreler: new Map(),
      hizalamalar: ['orta', ...sutunlar.map(({ hizalama = 'orta' }) => hizalama)],
      ozetHizalamalar: [],
      metinSutunlari: sutunlar.flatMap(({ metinMi }, sira) => (metinMi ? sira + 1 : [])),
    }),
  )
  return calismaKitabiOlustur({
    tablolar,
    renkler: koyuRenkSeti,
    sagdanSola: sagdanSolaMi(),
    sayfaKelimesi: yazi('sayfa'),
  })
}

/** Makes workbooks and saves them. */
export async function kitaplariKaydet(
  isler: readonly DosyaIsi[],
  baslik: string,
  calisma: Calisma,
) {
  await dosyalariKaydet(await dosyalariYap(isler, calisma), baslik)
}

export const kitapIsi = (ad: string, yap: () => Promise<Blob>): DosyaIsi => ({
  ad,
  uzanti: 'xlsx',
  adim: 1,
  yap: ilerleme => {
    ilerleme()
    return yap()
  },
})
