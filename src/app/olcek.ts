const EN_GENIS = 1200

/** How a screen of this width is laid out: phones as they are, small tablets enlarged, the rest in the middle. */
export function yerlesimOlcegi(genislik: number): { buyutme: number; enFazla: number } {
  return { buyutme: genislik >= 800 && genislik < 1000 ? genislik / 800 : 1, enFazla: EN_GENIS }
}
