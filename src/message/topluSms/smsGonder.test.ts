/*
 * Runs the send against a fake provider, through the app's real server code on a local port.
 * Faults are put on both legs: `yolda` spoils the way between phone and server, `arizalan` the
 * provider's replies. The tests then compare what the teacher was told with what the provider
 * really got. They share one settings store, so open sends last from one test to the next unless
 * they are closed.
 */
import { once } from 'node:events'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { autorun } from 'mobx'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { tasiyiciKur } from '../../../server/tasiyici.mjs'
import { sahteGuvenSmsBaslat } from '../../../test/sahteSunucu/sahteGuvenSms'
import { ARIZA_SAYFALARI, type Ariza } from '../../../test/sahteSunucu/sahteSunucu'
import { gezgin } from '../../common/katmanlar/gezgin'
import { bildirimler } from '../../common/sorular/bildirimler'
import { yeniKayit } from '../../model/tablo'
import { smsHesapTablosu } from '../../model/tablolar'
import { baglantilar } from '../../platform/baglantilar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { bilgiyiSifrele, GUVEN_SMS } from '../smsHesaplari/hesapBilgisi'
import { SmsOnizlemeController } from './SmsOnizlemeController'
import { alinmaDurumu, gonderimiKapat, oncekiGonderimler, smsleriGonder } from './smsGonder'

/**
 * Kept before the stubs below replace them: the stubs call the real ones, and the long test needs
 * waits that aren't shortened.
 */
const gercekFetch = fetch
const gercekBekle = setTimeout
let saglayici: Awaited<ReturnType<typeof sahteGuvenSmsBaslat>>
const sunucu = createServer()
/** What becomes of the phone's next request on its way to the app's own server. */
let yolda: 'gider' | 'giderDonmez' | 'gitmez' | 'araSayfa' = 'gider'

beforeAll(async () => {
  await kutuDeposunuBaslat()
  baglantilar.internetVarMi = () => true
  saglayici = await sahteGuvenSmsBaslat()
  // The provider has to run first, since the server is set up with its address.
  const tasi = tasiyiciKur({ GUVEN_SMS_ADRESI: saglayici.adres })
  sunucu.on('request', (istek, cevap) => void tasi(istek, cevap))
  // Port 0 lets the system pick a free one; it is known only after `listening`.
  await once(sunucu.listen(0, 'localhost'), 'listening')
  const adres = `http://localhost:${(sunucu.address() as AddressInfo).port}`
  vi.stubGlobal('fetch', async (yol: string | URL, istek: RequestInit = {}) => {
    // Relative paths are the app's own calls and go to the local server. Full addresses, such as
    // the server's calls to the provider, pass untouched.
    if (!`${yol}`.startsWith('/')) return gercekFetch(yol, istek)
    // Only the send itself is a POST. Asking for a number or for what became of a send gets
    // through undisturbed.
    const durum = istek.method === 'POST' ? yolda : 'gider'
    if (durum === 'gitmez') throw new TypeError('Failed to fetch')
    const cevap = await gercekFetch(`${adres}${yol}`, {
      ...istek,
      headers: { ...istek.headers, 'Sec-Fetch-Site': 'same-origin' },
    })
    // The server has done its work by now and only the reply is lost, unlike `gitmez`, where
    // nothing left the phone.
    if (durum === 'giderDonmez') throw new TypeError('Failed to fetch')
    return durum === 'araSayfa' ? new Response('error code: 524', { status: 504 }) : cevap
  })
  // Nobody waits two minutes for an answer here.
  vi.stubGlobal('setTimeout', (is: () => void, sure = 0, ...ekler: []) =>
    gercekBekle(is, ekler.length > 0 ? sure : sure / 1000, ...ekler),
  )
  // Timeouts run 500 times faster: 120,000 ms become 240.
  const sureDolar = AbortSignal.timeout.bind(AbortSignal)
  vi.spyOn(AbortSignal, 'timeout').mockImplementation(sure => sureDolar(sure / 500))
})
afterAll(async () => {
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
  // Connections kept alive would otherwise hold the server open.
  sunucu.close().closeAllConnections()
  await saglayici.kapat()
})

/** The same choices for the same seed. */
function zar(tohum: number) {
  let durum = tohum
  const sayi = (ust: number) => {
    // A linear congruential step. `Math.imul` keeps the product exact in 32 bits and the mask
    // keeps it from going negative. The lowest bits repeat soonest, so they are shifted away
    // before the remainder is taken.
    durum = (Math.imul(durum, 1103515245) + 12345) & 0x7fffffff
    return (durum >>> 8) % ust
  }
  return { sayi, biri: <T>(secenekler: readonly T[]): T => secenekler[sayi(secenekler.length)]! }
}

/**
 * The undefined entries are there twice, so that a run without a fault is drawn more often than a
 * single kind of fault.
 */
const ARIZALAR: readonly (Ariza | undefined)[] = [
  undefined,
  undefined,
  { tur: 'gec', sure: 20 },
  { tur: 'gec', sure: 400 },
  { tur: 'cift' },
  { tur: 'yarim' },
  { tur: 'kopuk' },
  { tur: 'kopuk', bayt: 40 },
  { tur: 'sessiz' },
  ...ARIZA_SAYFALARI.flatMap(sayfa => [
    { tur: 'hataSayfasi', ...sayfa } as const,
    { tur: 'hataSayfasi', ...sayfa, islendi: true } as const,
  ]),
]

test.each([
  [5, 'hepsi'],
  [10, 'hepsi'],
  [12, 'hepsi'],
  [3, 'eksik'],
  [6, 'belirsiz'],
])('of 5 messages with 2 credits each a count of %i tells: %s', (adet, durum) => {
  // 5 messages make 10 credits. 5 is the number of messages, 10 and 12 cover the credits, 3 is
  // below both, and 6 lies between and could be either.
  const mesajlar = Array.from({ length: 5 }, () => ({ telefon: '5', mesaj: 'a'.repeat(160) }))
  expect(alinmaDurumu(adet, mesajlar)).toBe(durum)
})

test('a result in the words of the next day is still the same, until it has arrived', async () => {
  const bilgi = saglayici.hesap
  // Students 0 and 1 share a phone, student 2 has another. The rank changes the words, while
  // `sonuclar` names the same exam and student.
  const sonuc = (sira: number, ogrenci: number, sinav = 9) => ({
    telefon: `533000000${ogrenci >> 1}`,
    mesaj: `${ogrenci} Sıralama: ${sira}`,
    sonuclar: [`${sinav} ${ogrenci}`],
  })
  const duyuru = { telefon: '5330000000', mesaj: 'Yarın okul yok' }
  saglayici.arizalan({ tur: 'kopuk' })
  // The first two are twins. On a busy machine even the way to the server may take too long here.
  const gonder = () => smsleriGonder(bilgi, [sonuc(1, 0), sonuc(2, 1), sonuc(3, 2)])
  // Tried again only if the send throws; an unknown outcome is an answer.
  const ilk = await vi.waitFor(gonder, { timeout: 20_000 })
  expect(ilk.tur).toBe('bilinmiyor')
  // Two days later, so the looser rule for the first day no longer applies.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 2 * 86_400_000)
  const acikMi = async (...mesajlar: Parameters<typeof smsleriGonder>[1]) =>
    (await oncekiGonderimler(mesajlar)).length > 0
  // Rank 1 has become 2, but the result is the same. The next line has another exam and an
  // announcement, and neither matches anything that is open.
  expect(await acikMi(sonuc(2, 0))).toBe(true)
  expect(await acikMi(sonuc(2, 0, 10), duyuru)).toBe(false)
  // Closes the first twin and student 2. The second twin keeps the send open until his own message
  // is closed too.
  gonderimiKapat([sonuc(2, 0), sonuc(4, 2)])
  expect(await acikMi(sonuc(2, 0), sonuc(4, 2))).toBe(false)
  expect(await acikMi(sonuc(3, 1))).toBe(true)
  gonderimiKapat([sonuc(3, 1)])
  expect(await acikMi(sonuc(3, 1))).toBe(false)
  vi.mocked(Date.now).mockRestore()
})

test('whatever the provider answers, no family gets a message twice without a further yes, and none is said to be sent that wasn’t taken', async () => {
  const hesap = yeniKayit(smsHesapTablosu, {
    saglayici: GUVEN_SMS,
    bilgi: await bilgiyiSifrele(saglayici.hesap),
  })
  const gorulenler = new Map<string, number>()
  for (let tohum = 1; tohum <= 30; tohum++) {
    const { sayi, biri } = zar(tohum)
    saglayici.gelenler.length = 0
    /** What is told when a rule is broken. */
    const olanlar: string[] = []
    // The phones of the two topics are numbered 0, 1, 2 and 2, 3, 4, so they meet in one family.
    // The seed is part of the number, which keeps open sends of earlier seeds from matching.
    const konular = [0, 1].map(konu =>
      Array.from({ length: 3 }, (_, i) => ({
        id: i + 1,
        etiket: `${i}`,
        // One family hears of both.
        telefon: `53200${tohum + 10}${konu * 2 + i}00`,
        mesaj: `Konu ${konu}`,
        kontor: 1,
      })),
    )
    /** Of which the teacher has read that all were taken. */
    const bitenler = new Set<number>()
    for (let adim = 0; adim < 6; adim++) {
      const konu = sayi(2)
      // A second send of a finished topic may be asked about or not, so it would prove nothing
      // here.
      if (bitenler.has(konu)) continue
      const ogeler = konular[konu]!
      gezgin.bastanBasla(() => null)
      bildirimler.temizle()
      const c = new SmsOnizlemeController({ hesap, ogeler, ulasilamayanlar: [] })
      let kapandi = false
      const birak = c.liste.baslat(() => {
        kapandi = true
      })
      const ariza = biri(ARIZALAR)
      yolda = biri(['gider', 'gider', 'gider', 'giderDonmez', 'gitmez', 'araSayfa'])
      // 0, 1 and 2 are fewer than the three messages of a topic, 9 is enough.
      saglayici.hesapDurumu.kalanSms = biri([0, 1, 2, 9, 9, 9, 9])
      if (ariza) saglayici.arizalan(ariza)
      // A copy, as the provider's list goes on growing.
      const once = [...saglayici.gelenler]
      let fazladanEvet = false
      const okunanlar: string[] = []
      // Notices are collected as they appear, since they may be gone when the send ends.
      const bildirimleriOku = autorun(() => {
        if (bildirimler.gorunen) okunanlar.push(bildirimler.gorunen.mesaj)
      })
      let bitti = false
      const is = c.gonder().finally(() => {
        bitti = true
      })
      // Plays the teacher: looks every millisecond for an open question and answers it, until the
      // send has ended.
      while (!bitti) {
        await new Promise(devam => gercekBekle(devam, 1))
        const { ust } = gezgin
        const soru = ust?.arguman as { mesaj?: string; baslik?: string } | undefined
        if (!soru?.mesaj) continue
        okunanlar.push(soru.mesaj)
        const tekrarMi = /gönderdiğiniz/.test(soru.mesaj)
        // Two out of three questions about an earlier send get a yes; all others always do.
        const evet = !tekrarMi || sayi(3) > 0
        if (tekrarMi && evet) fazladanEvet = true
        ust!.cevapla(evet || undefined)
      }
      await is
      birak()
      // What waits for nobody any more must not hit the next one.
      saglayici.arizalariUnut()
      // A late provider may still take messages after the send has ended, so its delay is waited
      // out before counting.
      await new Promise(devam => gercekBekle(devam, ariza?.tur === 'gec' ? ariza.sure : 0))
      bildirimleriOku()
      const yeniler = saglayici.gelenler.slice(once.length)
      olanlar.push(JSON.stringify({ konu, ariza, yolda, yeniler: yeniler.length, okunanlar }))
      // Shown with a failed check: the seed and all steps so far, enough to play it again.
      const hikaye = `${tohum}\n${olanlar.join('\n')}`
      const say = (ad: string) => gorulenler.set(ad, (gorulenler.get(ad) ?? 0) + 1)

      const ikinciler = yeniler.filter(({ telefon, mesaj }) =>
        once.some(eski => eski.telefon === telefon && eski.mesaj === mesaj),
      )
      if (ikinciler.length > 0) say('ikinci kez')
      // The same text may reach the same phone again only if the question about the earlier send
      // was answered with yes in this step.
      expect(ikinciler.length === 0 || fazladanEvet, hikaye).toBe(true)
      if (kapandi) {
        say('gitti')
        bitenler.add(konu)
        expect(yeniler, hikaye).toHaveLength(ogeler.length)
      }
      // Each send has to end with something said, and the last words decide which of the checks
      // below applies.
      const sonSoz = okunanlar.at(-1) ?? ''
      expect(sonSoz, hikaye).not.toBe('')
      if (/olabilir\. Tekrar/.test(sonSoz)) say('bilinmiyor')
      else if (/Sms Aded : \d \/ 3/.test(sonSoz)) {
        say('bir kısmı')
        expect(sonSoz, hikaye).toContain(`Sms Aded : ${yeniler.length} / 3`)
      } else if (!kapandi) {
        say('gitmedi')
        // Neither closed, nor unknown, nor partly sent: then nothing may have reached the provider
        // in this step.
        expect(yeniler, hikaye).toHaveLength(0)
      }
    }
  }
  // Makes sure that the seeds led to all five outcomes, as the checks above would also pass if
  // some never came up.
  expect([...gorulenler.keys()].toSorted()).toEqual(
    ['bilinmiyor', 'bir kısmı', 'gitmedi', 'gitti', 'ikinci kez'].toSorted(),
  )
})
