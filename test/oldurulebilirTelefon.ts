/*
 * Runs a browser as its own process over a temporary profile folder, so that a test can kill it
 * and then open the same stored data again. The first server finds a free port and later ones
 * reuse it, because storage belongs to an origin and the port is part of that. Call oldur before
 * another ac, since pid holds just the latest browser.
 */
import { spawn } from 'node:child_process'
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { createInterface } from 'node:readline'
import { chromium, type Page } from 'playwright-core'
import { onTestFinished } from 'vitest'
import { tarayiciBul } from '../scripts/tarayici.mjs'
import { sunucuBaslat } from '../server/sunucu.mjs'
import { ornekOkul } from './derleme'
import { appiBilir } from './telefon'

/** A browser that can be killed, on a phone that keeps its files. */
export async function oldurulebilirTelefon() {
  const klasor = await mkdtemp(join(tmpdir(), 'velmora-'))
  let sunucu = await sunucuBaslat({ klasor: ornekOkul.klasor })
  const port = Number(new URL(sunucu.adres).port)
  let pid: number | undefined
  // The minus sign addresses the process group that `detached` creates, so the browser's child
  // processes die too.
  const oldur = () => pid && process.kill(-pid, 'SIGKILL')

  /** Opens the records without any screen, or what was built into another folder. */
  const ac = async (uygulamaKlasoru = ornekOkul.klasor, oncesinde = () => {}): Promise<Page> => {
    await sunucu.kapat()
    sunucu = await sunucuBaslat({ klasor: uygulamaKlasoru, port })
    const surec = spawn(
      tarayiciBul()!,
      [
        '--headless=new',
        '--no-sandbox',
        '--accept-lang=tr-TR',
        '--remote-debugging-port=0',
        `--user-data-dir=${klasor}`,
      ],
      { detached: true, stdio: ['ignore', 'ignore', 'pipe'] },
    )
    pid = surec.pid
    // With port 0 the browser picks a free one and prints its address to stderr; if stderr ends
    // without it, the error below is thrown.
    for await (const satir of createInterface(surec.stderr)) {
      const adres = satir.match(/ws:\S+/)?.[0]
      if (!adres) continue
      const tarayici = await chromium.connectOverCDP(adres)
      // The first context is the one that keeps its data in `klasor`; a new context would be a
      // private one.
      const sayfa = await tarayici.contexts()[0]!.newPage()
      await sayfa.addInitScript(appiBilir)
      await sayfa.addInitScript(oncesinde)
      await sayfa.goto(sunucu.adres)
      return sayfa
    }
    throw new Error('The browser did not start')
  }
  onTestFinished(async () => {
    oldur()
    await sunucu.kapat()
    await rm(klasor, { recursive: true, maxRetries: 5 })
  })
  return { ac, oldur }
}
