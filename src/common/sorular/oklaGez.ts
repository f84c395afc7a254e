import type { KeyboardEvent } from 'react'

const YONLER: Readonly<Record<string, number>> = {
  ArrowDown: 1,
  ArrowRight: 1,
  ArrowUp: -1,
  ArrowLeft: -1,
}

/** By arrow keys from choice to choice, round at the ends; for the element around them. */
export function seceneklerdeGez(olay: KeyboardEvent<HTMLElement>): void {
  const yon = YONLER[olay.key]
  const secenekler = [
    ...olay.currentTarget.querySelectorAll<HTMLElement>('[role=radio], [role=checkbox]'),
  ]
  const sira = secenekler.indexOf(olay.target as HTMLElement)
  if (!yon || sira < 0) return
  olay.preventDefault()
  secenekler.at((sira + yon) % secenekler.length)!.focus()
}
