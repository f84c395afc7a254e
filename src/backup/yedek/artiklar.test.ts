/*
 * Runs the start-up cleanup twice over the same five pictures: first as files of this run, then as
 * files older than the start.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import { kagitlar } from '../../db/kayitlar'
import { kagitResimYolu } from '../../exam/kagitKaydi/kagitResimleri'
import { yeniKayit } from '../../model/tablo'
import { kagitTablosu } from '../../model/tablolar'
import { uygulamaKlasoruGetir } from '../../platform/dosyaSistemi'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { sahipsizResimleriSil } from './artiklar'

beforeAll(kutuDeposunuBaslat)

test('a start deletes pictures whose paper is gone, and brings the others to the exam of their paper', async () => {
  const dosyalar = uygulamaKlasoruGetir('')
  const [duran, tasinan, ikisiOlan] = await kagitlar.ekleListe(
    [1, 2, 2].map(sinavId => yeniKayit(kagitTablosu, { sinavId })),
  )
  const silinen = { id: 7, sinavId: 1 }
  // Each file holds the exam number from its path, so its text tells later where it came from. The
  // second paper has a picture only under its former exam 1, the third under both 1 and 2.
  const resimler = [
    duran!,
    { ...tasinan!, sinavId: 1 },
    { ...ikisiOlan!, sinavId: 1 },
    ikisiOlan!,
    silinen,
  ]
  for (const kagit of resimler) await dosyalar.yaz(kagitResimYolu(kagit), `${kagit.sinavId}`)

  await sahipsizResimleriSil()
  expect(await dosyalar.listele(), 'one of this run may get its paper yet').toHaveLength(5)

  // Puts the start after each file's `lastModified`, or the cleanup would spare them all again.
  vi.spyOn(performance, 'timeOrigin', 'get').mockReturnValue(Date.now() + 1000)
  await sahipsizResimleriSil()
  const kalanlar = await Promise.all(
    [duran, tasinan, ikisiOlan].map(async k => (await dosyalar.oku(kagitResimYolu(k!)))?.text()),
  )
  // The second paper got the copy from exam 1; the third kept its own '2'.
  expect(kalanlar).toEqual(['1', '1', '2'])
  expect(await dosyalar.listele()).toHaveLength(3)
})
