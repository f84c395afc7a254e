/*
 * Checks the notice queue on fake timers: order, time shown, merging of equal successes, and what
 * a change of screen leaves. The tests share the one `bildirimler`, so it is emptied after each.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { bildirimler } from './bildirimler'

beforeEach(() => vi.useFakeTimers())
afterEach(() => {
  // Comes before the real timers return, because the pending timeout was set with the fake ones.
  bildirimler.temizle()
  vi.useRealTimers()
})

/** What is shown each second from now on. */
function izle(saniye: number) {
  const gorulenler: (string | undefined)[] = []
  for (let i = 0; i < saniye; i++) {
    // Looks before the second passes, so a notice of 3000 ms fills three entries.
    gorulenler.push(bildirimler.gorunen?.mesaj)
    vi.advanceTimersByTime(1000)
  }
  return gorulenler
}

test('notices appear in their order, each for three seconds', () => {
  bildirimler.ekle('bilgi', 'a')
  bildirimler.ekle('uyari', 'b')
  bildirimler.ekle('uyari', 'b')
  expect(izle(10)).toEqual(['a', 'a', 'a', 'b', 'b', 'b', 'b', 'b', 'b', undefined])
})

test('a success is not said again while it is shown or waits', () => {
  for (const mesaj of ['Öğrenci eklendi', 'Silindi', 'Öğrenci eklendi', 'Silindi'])
    bildirimler.ekle('basarili', mesaj)
  expect(bildirimler.kuyruk.length).toBe(2)
})

test('a second success of the same kind is seen for its full time, though the first was about to go', () => {
  bildirimler.ekle('basarili', 'Öğrenci eklendi')
  vi.advanceTimersByTime(2900)
  bildirimler.ekle('basarili', 'Öğrenci eklendi')
  // The first notice had 100 ms left, which would give one entry; the replacement starts a new
  // 3000 ms and gives three.
  expect(izle(4).filter(Boolean).length).toBe(3)
})

test('another screen ends all notices but errors, which keep their turn and their time', () => {
  bildirimler.ekle('uyari', 'alan boş')
  bildirimler.ekle('hata', 'yazılamadı')
  vi.advanceTimersByTime(2000)
  bildirimler.yeniEkran()
  vi.advanceTimersByTime(1000)
  // The error became visible at the first change of screen and has used 1000 ms; this change must
  // not restart its timer, so two entries remain.
  bildirimler.yeniEkran()
  expect(izle(3)).toEqual(['yazılamadı', 'yazılamadı', undefined])
})
