/*
 * Prints the figures as a table while they are measured, one row for each test that was not
 * skipped. The value and its limit come from the meta data that the tests leave behind, and the
 * end of the run adds what belongs to no row.
 */
import { availableParallelism, loadavg } from 'node:os'
import type { Reporter, TestCase, TestModule } from 'vitest/node'

/** Prints each figure as soon as it is measured: all take half an hour. */
export default class Tablo implements Reporter {
  onInit(): void {
    // The load of the last minute: with 8 threads, anything above 4 warns.
    if (loadavg()[0]! > availableParallelism() / 2)
      console.warn('This computer is busy with other work, which makes all times longer.')
  }
  onTestCaseResult(olcum: TestCase): void {
    if (olcum.result().state === 'skipped') return
    const { deger, sinir } = olcum.meta()
    // A figure above its limit still has a value, as that is stored before the check; "failed"
    // means that measuring itself broke off. Rounding keeps one decimal: 12.34 becomes 12.3.
    const olculen =
      deger === undefined ? 'failed' : `${Math.round(deger * 10) / 10} ${sinir?.birim}`
    console.log(
      // As wide as the longest name.
      olcum.name.padEnd(72),
      olculen.padStart(12),
      `limit ${sinir?.enFazla} ${sinir?.birim}`.padStart(18),
      olcum.ok() ? '  met' : '  MISSED',
    )
    if (deger === undefined) console.error(olcum.result().errors?.[0]?.message)
  }
  onTestRunEnd(moduller: readonly TestModule[], hatalar: readonly { message?: string }[]): void {
    const hepsi = moduller.flatMap(modul => [...modul.children.allTests()])
    const atlanan = hepsi.filter(olcum => olcum.result().state === 'skipped').length
    if (atlanan > 0) console.log(`\nFigures that were not measured: ${atlanan}`)
    for (const hata of [...hatalar, ...moduller.flatMap(modul => modul.errors())])
      console.error(hata.message)
  }
}
