const BASAMAKLAR = [
  [40, 250],
  [80, 100],
  [200, 40],
  [500, 5],
  [800, 2],
] as const

/** For how many milliseconds a row comes in when `adet` come in at once: long lists must not keep anybody waiting. */
export const animasyonSuresiHesapla = (adet: number): number =>
  BASAMAKLAR.find(([sinir]) => adet < sinir)?.[1] ?? 1
