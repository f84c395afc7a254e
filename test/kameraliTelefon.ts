/*
 * Writes a picture as a video file and starts a browser that takes this file for its camera, with
 * the sample reader served to it. The video must exist before the launch, because its path is a
 * launch argument. Whoever calls it must be inside a running test, since the cleanup is tied to
 * that test's end.
 */
import { mkdtemp, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { onTestFinished } from 'vitest'
import { tarayiciBul } from '../scripts/tarayici.mjs'
import { sunucuBaslat } from '../server/sunucu.mjs'
import { ornekOkuma } from './derleme'
import type { Resim } from './sentetikKamera/resim'
import { y4mYap } from './sentetikKamera/y4m'

/** A phone with the sample reader, held over what this picture shows. */
export async function telefonuTut(resim: Resim) {
  const klasor = await mkdtemp(join(tmpdir(), 'velmora-'))
  await writeFile(join(klasor, 'kamera.y4m'), y4mYap(resim))
  const sunucu = await sunucuBaslat({ klasor: ornekOkuma.klasor })
  const tarayici = await chromium.launch({
    executablePath: tarayiciBul(),
    args: [
      '--use-fake-ui-for-media-stream',
      '--use-fake-device-for-media-stream',
      `--use-file-for-fake-video-capture=${join(klasor, 'kamera.y4m')}`,
    ],
  })
  // The browser goes first, as it uses both the server and the video; the folder is removed last.
  onTestFinished(async () => {
    await tarayici.close()
    await sunucu.kapat()
    await rm(klasor, { recursive: true })
  })
  const sayfa = await tarayici.newPage()
  await sayfa.goto(sunucu.adres)
  return { sayfa, sunucu }
}
