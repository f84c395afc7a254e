/** Compares two versions such as 1.10.0 number by number. */
export function dahaYeniMi(surum: string, eski: string): boolean {
  const eskiSayilar = eski.split('.').map(Number)
  const farklar = surum.split('.').map((sayi, i) => Number(sayi) - (eskiSayilar[i] ?? 0))
  return (farklar.find(fark => fark !== 0) ?? 0) > 0
}

/** All its digits as one number, as the tutorials are numbered: 2.3.15 counts as 2315. */
export const surumSayisi = (surum: string): number => Number(surum.replace(/\D/g, ''))
