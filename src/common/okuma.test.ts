/*
 * Runs Okuma against reads that end only when the test says so, which puts every order of answers
 * under its control. okumaAc stores the resolve and reject functions of each read in cevaplar;
 * index 0 is the read already running once the object exists, index 1 the next one started.
 */
import { expect, test, vi } from 'vitest'
import { Okuma } from './Okuma'

/** A reading whose answers are given by hand, each by its number. */
function okumaAc(ilkDeger?: string) {
  const cevaplar: { bitir: (deger: string) => void; boz: (hata: Error) => void }[] = []
  const okuma = new Okuma<string>(goster => {
    if (ilkDeger) goster(ilkDeger)
    return new Promise((bitir, boz) => cevaplar.push({ bitir, boz }))
  })
  return { okuma, cevaplar }
}

test('of two readings the later one wins, also when the first one ends last', async () => {
  const { okuma, cevaplar } = okumaAc()
  const ikinci = okuma.yenile()
  cevaplar[1]!.bitir('new')
  await ikinci
  cevaplar[0]!.bitir('old')
  // Lets the handlers of the late answer run first; without this turn the check could pass before
  // 'old' had any chance to overwrite 'new'.
  await Promise.resolve()
  expect(okuma).toMatchObject({ deger: 'new', suruyor: false, okunma: 1 })
})

test('what is shown first stays until the whole is there, and goes when that fails', async () => {
  const { okuma, cevaplar } = okumaAc('names')
  expect(okuma).toMatchObject({ deger: 'names', okundu: true, suruyor: true })
  cevaplar[0]!.bitir('names and grades')
  expect(await okuma.bekle()).toBe('names and grades')

  const ikinci = okuma.yenile()
  cevaplar[1]!.boz(new Error('disk error'))
  await ikinci
  expect(okuma).toMatchObject({ deger: undefined, okundu: false, suruyor: false })
})

test('what was stored while it is being read is not lost', async () => {
  const { okuma, cevaplar } = okumaAc()
  // A change during a read starts another one, so index 1 exists at once and its answer is the one
  // that counts.
  okuma.degistir(deger => `${deger}, stored`)
  cevaplar[0]!.bitir('old')
  cevaplar[1]!.bitir('old, stored')
  expect(await okuma.bekle()).toBe('old, stored')
})

test('who waits for a value that could not be read gets it from a new reading', async () => {
  const { okuma, cevaplar } = okumaAc()
  cevaplar[0]!.boz(new Error('disk error'))
  // The failure must have been noted before bekle is called, since the case is about asking after
  // a failed read.
  await vi.waitUntil(() => okuma.hata, { interval: 1 })
  const bekleyen = okuma.bekle()
  cevaplar[1]!.bitir('there')
  expect(await bekleyen).toBe('there')
})
