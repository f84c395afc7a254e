import { expect, test } from 'vitest'
import { karisikOkul, sahiplikDurumlari } from '../../test/ornekSahipler'
import { sahipBulucu } from './kagitSahibi'

test.each(sahiplikDurumlari)('$ad', ({ kagit, kayitli, okunan }) => {
  const bul = (okunurken: boolean) => {
    const sahip = sahipBulucu(karisikOkul, { okunurken })(kagit)
    return sahip.ogrenci?.id ?? sahip.adaylar.map(({ id }) => id)
  }
  expect([bul(false), bul(true)]).toEqual([kayitli, okunan])
})
