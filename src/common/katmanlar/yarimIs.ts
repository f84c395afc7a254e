import { reaction } from 'mobx'
import { useEffect } from 'react'
import { yazi } from '../../i18n/metinler'
import { type YarimIs, yarimIsDeposu } from '../../store/yarimIsDeposu'
import { hataKaydet } from '../hatalar'
import { komut } from '../komut'
import { silmeOnayiIste } from '../sorular/onayDialog'
import { ekranAc, type TembelEkran } from './gezgin'
import { useGeri, useKatman } from './Katmanlar'
import type { Katman } from './katman'

/** What a screen with typed work is opened with again after the phone has ended the page. */
export interface YarimArgumani<T> {
  yarim?: T
  /** What the screen has answered that lay on top of it. Only this one can still use that. */
  ustCevap?: unknown
}

const acikIsler = new Map<Katman, YarimIs>()
/** Of the page before, not yet opened again. */
let bekleyenler: readonly YarimIs[] = []

function yaz() {
  const isler = [...bekleyenler, ...acikIsler.values()]
  // On a screen below one with typed work nothing may be typed yet, but it waits for what comes of that.
  const sonuncu = isler.findLastIndex(({ icerik }) => icerik !== undefined)
  try {
    yarimIsDeposu.yaz(isler.slice(0, sonuncu + 1))
  } catch (hata) {
    hataKaydet(hata, 'yarimIs')
  }
}

/**
 * For a screen on which work is typed or tapped together. `yarim` tells what isn't stored yet, as plain data, or
 * nothing. It is asked about before the screen is left, and comes back in the argument's `yarim` after a reload.
 * Answers what the close button does. An argument that may be large isn't kept: it would be written with each tap.
 * Without `saklanir` nothing comes back.
 */
export function useYarimIs(
  yarim: () => unknown,
  kapat: () => void,
  { argumanSaklanir = true, saklanir = true, soru = () => yazi('yazilanlarKaydedilmedi') } = {},
): () => void {
  const katman = useKatman()
  useEffect(() => {
    if (!katman || !saklanir) return
    const birak = reaction(
      yarim,
      icerik => {
        const ekran = `${katman.Bilesen.displayName}`
        if (argumanSaklanir) acikIsler.set(katman, { ekran, arguman: katman.arguman, icerik })
        else if (icerik !== undefined) acikIsler.set(katman, { ekran, arguman: {}, icerik })
        else if (!acikIsler.delete(katman)) return
        yaz()
      },
      { fireImmediately: true },
    )
    return () => {
      birak()
      if (acikIsler.delete(katman)) yaz()
    }
  }, [katman, yarim, argumanSaklanir, saklanir])

  const cik = () => {
    if (yarim() === undefined) return kapat()
    void komut('yarimIs->birak', async () => {
      const birakilir = await silmeOnayiIste({ mesaj: soru() })
      if (birakilir) kapat()
    })
  }
  useGeri(() => {
    cik()
    return true
  })
  return cik
}

/** Opens the screens again on which something was typed when the page ended, the last one first. */
export async function yarimIsleriAc(ekranlar: Readonly<Record<string, object>>): Promise<void> {
  bekleyenler = yarimIsDeposu.oku()
  let ustCevap: unknown
  for (let is = bekleyenler.at(-1); is; is = bekleyenler.at(-1)) {
    bekleyenler = bekleyenler.slice(0, -1)
    const ekran = ekranlar[is.ekran] as TembelEkran<unknown, unknown> | undefined
    if (ekran)
      ustCevap = await ekranAc(ekran, { ...(is.arguman as object), yarim: is.icerik, ustCevap })
  }
  yaz()
}
