import { expect, test } from 'vitest'
import { okumaAyarlariOlustur } from '../src/scan/okumaAyarlari'
import { motorOkuyucusu } from '../test/sentetikKamera/motorOkuyucusu'
import { rastgeleForm } from '../test/sentetikKamera/rastgeleForm'
import { yaprakCek } from '../test/sentetikKamera/yapraklar'

const oku = await motorOkuyucusu()

test('whatever form a teacher can store, its sheets are read whole and right', () => {
  for (let tohum = 0; tohum < 40; tohum++) {
    const form = rastgeleForm(tohum)
    const { resim, dogru } = yaprakCek(form, 7, [720, 1280])
    const ayarlar = okumaAyarlariOlustur(form, [], {
      birdenFazlaSecenek: 1,
      parlamaTespiti: true,
      odaklamaSiniri: 200,
      doluKabulSiniri: 70,
      ayar35SifirMi: true,
    })
    const [{ isaretler }] = oku(resim, ayarlar)
    expect(
      isaretler.flatMap(({ degerler }) => degerler),
      form.ad,
    ).toEqual(dogru.flatMap(({ degerler }) => degerler.map(([ilk]) => ilk)))
  }
}, 120_000)
