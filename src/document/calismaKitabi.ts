import { isci } from '../platform/isci'
import type { islemler } from './calismaKitabi.isci'
import type { RaporRenkSeti } from './raporRenkleri'
import type { RaporTablosu } from './raporTablosu'

/** A workbook with a sheet for each table. */
export interface CalismaKitabi {
  readonly tablolar: readonly RaporTablosu[]
  readonly renkler: RaporRenkSeti
  readonly sagdanSola: boolean
  /** Names the sheets of tables without a name. */
  readonly sayfaKelimesi: string
  /** Above the table, where a line begins and where it ends. */
  readonly ustMetinSol?: string
  readonly ustMetinSag?: string
}

const yazici = isci<typeof islemler>(
  () => new Worker(new URL('./calismaKitabi.isci.ts', import.meta.url), { type: 'module' }),
)
/** As an XLSX file. */
export const calismaKitabiOlustur = (kitap: CalismaKitabi): Promise<Blob> => yazici.yaz(kitap)
/** The same of bare rows, to be read back by their places. */
export const cizelgeOlustur = (satirlar: readonly (readonly string[])[]): Promise<Blob> =>
  yazici.cizelgeYaz(satirlar)

export const kitapYaziciyiBirak = (): void => yazici.durdur()
