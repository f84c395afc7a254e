/*
 * Lets two simulated phones on one account read papers at the same time and checks that nothing is
 * lost. The first phone makes the exam and the second fetches it; then both add papers in order of
 * time on one faked clock, with no sync between, and three syncs in turn bring the records
 * together.
 */
import { afterAll, expect, test, vi } from 'vitest'
import { esitlenenTelefonAl } from '../../../test/esitlenenTelefon'
import { sahteServisBaslat } from '../../../test/sahteSunucu/sahteServis'

const servis = await sahteServisBaslat()
afterAll(servis.kapat)
afterAll(() => void vi.useRealTimers())

const EPOSTA = 'ayse@example.com'
const KAGIT_SAYISI = 40

/** When sheets are held before a phone: one every 1.5 to 3 seconds. */
const ritim = (basla: number) => {
  let an = basla
  return Array.from({ length: KAGIT_SAYISI }, () => {
    an += Math.floor(1500 + Math.random() * 1500)
    return an
  })
}
type Ritim = ReturnType<typeof ritim>
/**
 * Alone, the second phone starts 0 to 1499 ms after the first one's first sheet. In one rhythm it
 * is 0 to 6 ms late: sheets 0, 7 and 14 fall on the very same millisecond.
 */
const ritimler: readonly [string, (digeri: Ritim) => Ritim][] = [
  ['each in its rhythm', ([ilk]) => ritim(ilk! - 1500)],
  ['in one rhythm', digeri => digeri.map((an, sira) => an + (sira % 7))],
]

test.each(
  ritimler.flatMap(([nasil, ikincininki]) =>
    ([1, 6] as const).map(dersSayisi => [nasil, dersSayisi, ikincininki] as const),
  ),
)(
  'two phones that read forty papers at the same time, %s, keep all marks of %i lessons',
  async (_, dersSayisi, ikincininki) => {
    vi.useFakeTimers({ toFake: ['Date'] })
    servis.hesaplar.length = 0
    const ilk = await esitlenenTelefonAl(servis.yapilandirma, 1)
    await ilk.hesapOlustur({ ad: 'Ayşe', telefon: '', eposta: EPOSTA }, 'gizli')
    const { id: sinavId } = await ilk.sinavEkle(dersSayisi)
    await ilk.esitle()
    // Its number gives it the lane of the first one, until it sees a record of that.
    const ikinci = await esitlenenTelefonAl(servis.yapilandirma, 1001)
    await ikinci.hesapGirisYap(EPOSTA, 'gizli')
    await ikinci.esitle()

    const ilkininki = ritim(Date.now() + 60_000)
    const okumalar = [
      ...ilkininki.map(an => ({ telefon: ilk, an })),
      ...ikincininki(ilkininki).map(an => ({ telefon: ikinci, an })),
    ].toSorted((a, b) => a.an - b.an)
    for (const { telefon, an } of okumalar) {
      telefon.eline()
      vi.setSystemTime(an)
      await telefon.kagitEkle(sinavId)
    }
    // The first phone goes again because its first run came before the second had sent anything.
    for (const telefon of [ilk, ikinci, ilk]) {
      telefon.eline()
      await telefon.esitle()
    }
    for (const telefon of [ilk, ikinci]) {
      telefon.eline()
      const kagitlar = await telefon.kagitlar.sorgula({ sinavId }, { listeler: true })
      // Two papers under one id would leave fewer than 80 entries or a wrong number of marks.
      expect(kagitlar.map(({ sonuclar }) => sonuclar.length)).toEqual(
        Array.from({ length: 2 * KAGIT_SAYISI }, () => dersSayisi),
      )
    }
  },
)
