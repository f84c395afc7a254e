/*
 * Runs the worker line of `isci.ts` over a real Node thread. The module's source is turned into
 * JavaScript, joined with the text of the handlers and started from a data URL, while the page's
 * end is called directly through `hesap`. Each test shares `hesap`, but its worker is stopped
 * after each one, so the running sum starts at zero again.
 */
import { readFile } from 'node:fs/promises'
import { Worker as IsParcacigi } from 'node:worker_threads'
import { transformWithOxc } from 'vite'
import { afterEach, expect, test } from 'vitest'
import { isci, tasi } from './isci'

/** Runs in the worker: its text is sent there, so it can use nothing from outside. */
const islemleriKur = () => {
  let toplam = 0
  return {
    async ekle(sayi: number) {
      // The wait is as long as the number, so calls served side by side would finish in another
      // order than they came.
      await new Promise(devam => setTimeout(devam, sayi))
      toplam += sayi
      return toplam
    },
    async boyut(dizi: Uint8Array) {
      return dizi.length
    },
    async say(adet: number, ilerleme: (biten: number) => void) {
      for (let i = 1; i <= adet; i++) ilerleme(i)
      return adet
    },
    async sor(soru: (sayi: number) => Promise<number>) {
      return (await soru(1)) + (await soru(2))
    },
    async hataVer() {
      throw new RangeError('too far')
    },
    async ol() {
      process.exit(1)
    },
  }
}

const kaynak = await readFile(new URL('isci.ts', import.meta.url), 'utf8')
const { code } = await transformWithOxc(kaynak, 'isci.ts')
const modul = `import { parentPort } from 'node:worker_threads'
${code}
isciOl((${islemleriKur})(), parentPort)`

/** A real thread, with the events of a browser's worker. */
function baslat() {
  const parcacik = new IsParcacigi(new URL(`data:text/javascript,${encodeURIComponent(modul)}`))
  const yerine = { postMessage: parcacik.postMessage.bind(parcacik) } as unknown as Worker
  parcacik.on('message', data => yerine.onmessage?.({ data } as MessageEvent))
  // Also fires after `terminate`, but by then `isci` has let go of this worker and ignores it.
  parcacik.on('exit', () => yerine.onerror?.({ message: 'died' } as ErrorEvent))
  yerine.terminate = () => void parcacik.terminate()
  return yerine
}

const hesap = isci<ReturnType<typeof islemleriKur>>(baslat)
afterEach(hesap.durdur)

test('calls are served one after another, by the same worker', async () => {
  // Side by side, the shortest wait would end first and give 33, 1 and 3.
  expect(await Promise.all([hesap.ekle(30), hesap.ekle(1), hesap.ekle(2)])).toEqual([30, 31, 33])
})

test('an error keeps its name and message', async () => {
  await expect(hesap.hataVer()).rejects.toMatchObject({ name: 'RangeError', message: 'too far' })
})

test('a buffer is moved when asked, else copied', async () => {
  const dizi = new Uint8Array(5)
  expect(await hesap.boyut(dizi)).toBe(5)
  expect(await hesap.boyut(tasi(dizi, [dizi.buffer]))).toBe(5)
  // Moving detaches the page's buffer, so its length falls from 5 to 0. The copy before left it
  // whole.
  expect(dizi.length).toBe(0)
})

test('progress is told while the call runs', async () => {
  const bitenler: number[] = []
  await hesap.say(3, biten => bitenler.push(biten))
  expect(bitenler).toEqual([1, 2, 3])
})

test('the worker can wait for what a function of the page answers', async () => {
  // The answers are 10 and 20.
  expect(await hesap.sor(async sayi => sayi * 10)).toBe(30)
  const hayir = async () => {
    throw new RangeError('no')
  }
  await expect(hesap.sor(hayir)).rejects.toMatchObject({ name: 'RangeError', message: 'no' })
})

test('work whose progress is refused ends with that error', async () => {
  const iptal = new Error('cancelled')
  const is = hesap.say(3, () => {
    throw iptal
  })
  // The very same object: it is thrown on the page and never crosses to the worker.
  await expect(is).rejects.toBe(iptal)
})

test('when the worker dies, waiting calls fail and the next one starts it anew', async () => {
  // The second call is still queued behind the first when the thread exits, so it never runs.
  const bekleyenler = [hesap.ol(), hesap.ekle(1)]
  for (const bekleyen of bekleyenler) await expect(bekleyen).rejects.toThrow('died')
  // 2 and not 3, as the new worker counts from zero.
  expect(await hesap.ekle(2)).toBe(2)
})

test('a worker that is stopped leaves no call waiting', async () => {
  const bekleyen = expect(hesap.ekle(5000)).rejects.toMatchObject({ name: 'AbortError' })
  hesap.durdur()
  await bekleyen
  expect(await hesap.ekle(2)).toBe(2)
})
