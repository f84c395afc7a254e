/*
 * Shortens question numbers to a text of ranges, whatever their order.
 */
import { yerelRakamliMetin } from '../i18n/rakamlar'

/** The numbers of questions as ranges: "1-20, 25". */
export function araliklar(nolar: readonly number[]): string {
  const bulunanlar: [ilk: number, son: number][] = []
  for (const no of nolar.toSorted((a, b) => a - b)) {
    const sonuncu = bulunanlar.at(-1)
    // A repeated number also passes this test and changes nothing: after [3, 4] another 4 leaves
    // [3, 4].
    if (sonuncu && no <= sonuncu[1] + 1) sonuncu[1] = no
    else bulunanlar.push([no, no])
  }
  // The Set turns a range of one, [25, 25], into a single 25.
  return bulunanlar
    .map(aralik => [...new Set(aralik)].map(no => yerelRakamliMetin(no)).join('-'))
    .join(', ')
}
