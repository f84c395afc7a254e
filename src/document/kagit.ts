/** In points. */
export const A4 = { genislik: 595.2756, yukseklik: 841.8898 } as const

/** What printers leave blank at every edge. */
export const YAZICI_PAYI = 1
