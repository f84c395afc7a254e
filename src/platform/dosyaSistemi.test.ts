/*
 * Checks reading, writing, listing and deleting in the app's folders. `yaz` throws where there is
 * a `document`, so these tests need surroundings without one. The first expects an empty
 * `kagit_resim` and leaves `13/2.jpeg` in it, so it has to run before the others.
 */
import { expect, test } from 'vitest'
import { geciciKlasorGetir, topluIsKlasoruGetir, uygulamaKlasoruGetir } from './dosyaSistemi'

test('files of a folder are found by their path, until it is emptied', async () => {
  const resimler = uygulamaKlasoruGetir('kagit_resim')
  expect(await resimler.listele()).toEqual([])
  await resimler.yaz('12/1.jpeg', 'eski')
  await resimler.yaz('12/1.jpeg', 'yeni')
  await resimler.yaz('13/2.jpeg', 'iki')
  await (await geciciKlasorGetir()).yaz('1.jpeg', 'gecici')
  expect(await (await resimler.oku('12/1.jpeg'))?.text()).toBe('yeni')
  expect(await resimler.listele()).toEqual(['12/1.jpeg', '13/2.jpeg'])

  await resimler.sil('12')
  // The second call meets a missing folder, which must pass quietly.
  await resimler.sil('12')
  expect(await resimler.oku('12/1.jpeg')).toBeUndefined()
  await geciciKlasorGetir({ bosalt: true })
  expect(await resimler.listele()).toEqual(['13/2.jpeg'])
})

test('a first write that was broken off leaves no file', async () => {
  const resimler = uygulamaKlasoruGetir('kagit_resim')
  const kaynak = new Blob(['yarım'])
  kaynak.arrayBuffer = () => Promise.reject(new Error('disk full'))
  await expect(resimler.yaz('3.jpeg', kaynak)).rejects.toThrow('disk full')
  // The file is created before its content comes; an empty one reads as missing.
  expect(await resimler.oku('3.jpeg')).toBeUndefined()
})

test('a folder that was looked for too early is found once it is there', async () => {
  const resimler = topluIsKlasoruGetir('kagit_resim')
  // This lookup fails and must be forgotten, or the last read would get the same rejection again.
  expect(await resimler.oku('14/1.jpeg')).toBeUndefined()
  await resimler.yaz('14/1.jpeg', 'resim')
  expect(await (await resimler.oku('14/1.jpeg'))?.text()).toBe('resim')
})
