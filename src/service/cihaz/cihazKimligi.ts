import { kasa } from '../../platform/kasa'

/** Tells this phone from all others, also before the service has given it a number. */
export async function cihazKimligi(): Promise<string> {
  const eski = await kasa.oku('cihazKimlik')
  if (eski) return eski
  const yeni = crypto.randomUUID()
  await kasa.yaz('cihazKimlik', yeni)
  return yeni
}
