import type { SatirBilgisi } from '../lists/kayitListeTanimi'
import type { SinavGrup } from '../model/tablolar'

const SAYDAMLIK = '5a'

/** What a row tells of an exam group. Old data may bring it as archived. */
export const sinavGrupSatiri = (grup: SinavGrup): SatirBilgisi => ({
  ad: grup.ad,
  renk: sinavGrupRengi(grup),
  soluk: grup.arsivlendi === 1,
})

/** The ground of an exam group's row, if it has a colour: pale enough for any letters. */
export const sinavGrupRengi = ({ renkVar, renkR, renkG, renkB }: SinavGrup): string | undefined => {
  if (renkVar !== 1) return undefined
  const hane = (renk: number) => (renk & 255).toString(16).padStart(2, '0')
  return `#${hane(renkR)}${hane(renkG)}${hane(renkB)}${SAYDAMLIK}`
}
