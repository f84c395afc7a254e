import { availableParallelism, loadavg } from 'node:os'
import type { Reporter, TestModule } from 'vitest/node'

/** Prints the figures as a table, and after it what could not be measured. */
export default class Tablo implements Reporter {
  onInit(): void {
    if (loadavg()[0]! > availableParallelism() / 2)
      console.warn('This computer is busy with other work, which makes all times longer.')
  }
  onTestRunEnd(moduller: readonly TestModule[], hatalar: readonly { message?: string }[]): void {
    const hepsi = moduller.flatMap(modul => [...modul.children.allTests()])
    const olcumler = hepsi.filter(olcum => olcum.result().state !== 'skipped')
    const satirlar = olcumler.map(olcum => {
      const { deger, sinir } = olcum.meta()
      return [
        olcum.name,
        deger === undefined ? 'failed' : `${Math.round(deger * 10) / 10} ${sinir?.birim}`,
        `${sinir?.enFazla} ${sinir?.birim}`,
        olcum.ok() ? 'met' : 'MISSED',
      ]
    })
    const tablo = [['Figure', 'Measured', 'Limit', ''], ...satirlar]
    const genislikler = [0, 1, 2, 3].map(i => Math.max(...tablo.map(satir => satir[i]!.length)))
    const yaz = (satir: string[]) =>
      satir.map((hucre, i) => (i ? hucre.padStart(genislikler[i]!) : hucre.padEnd(genislikler[i]!)))
    console.log(`\n${tablo.map(satir => yaz(satir).join('   ')).join('\n')}\n`)
    const atlanan = hepsi.length - olcumler.length
    if (atlanan > 0) console.log(`Figures that were not measured: ${atlanan}\n`)
    for (const olcum of olcumler)
      if (olcum.meta().deger === undefined)
        console.error(`${olcum.name}:`, olcum.result().errors?.[0]?.message)
    for (const hata of [...hatalar, ...moduller.flatMap(modul => modul.errors())])
      console.error(hata.message)
  }
}
