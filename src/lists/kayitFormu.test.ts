/*
 * Drives `KayitForm` without drawing it: a test builds a form from a definition, types through
 * `yaz` or `metniYaz`, stores with `kaydet`, and then looks at the store, the form and what
 * `kapat` was called with. `formAc` supplies a small store in memory for the plain cases; the
 * later tests bring definitions of their own for merged changes, picked records and passwords. The
 * navigator starts over before a test and notices are cleared after it, as both are shared.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { bosBirakilamazDogrula } from '../common/alanlar/dogrulama'
import { gezgin } from '../common/katmanlar/gezgin'
import { Okuma } from '../common/Okuma'
import { bildirimler } from '../common/sorular/bildirimler'
import { KayitForm } from './KayitForm'
import type { KayitAlani, KayitFormArgumani, KayitFormTanimi, MetinAlani } from './kayitFormTanimi'

interface Kisi {
  id: number
  ad: string
}

interface Ogrenci extends Kisi {
  okulId: number
}

beforeEach(() => gezgin.bastanBasla(() => null))
afterEach(() => bildirimler.temizle())

/**
 * Shared between tests: `mockClear` empties its calls and answers the mock itself, so it is handed
 * to `baslat` with a count of zero.
 */
const kapat = vi.fn()
/** A page over a store that takes a moment for each record. */
function formAc(arguman: KayitFormArgumani<Kisi> = {}) {
  // One record is there from the start, so the first one added gets id 2 (length 1 + 1).
  const depo: Kisi[] = [{ id: 1, ad: 'Can' }]
  const form = new KayitForm<Kisi>(
    {
      oge: 'ogrenci',
      yeni: () => ({ id: 0, ad: '' }),
      ad: kisi => kisi.ad,
      alanlar: [{ alan: 'ad', etiket: 'ad', dogrula: bosBirakilamazDogrula }],
      // Answers the whole record, not just a yes: by its id the form can tell a clash from the
      // record that is being edited.
      adiylaBul: async ad => depo.find(kisi => kisi.ad === ad),
      depo: {
        ekle: async ({ ad }) => {
          // Keeps the first storing under way while the test calls `kaydet` again or leaves the
          // page.
          await new Promise(bitti => setTimeout(bitti, 5))
          // Nothing answered means not stored, without an error being thrown.
          if (ad === 'Dolu') return undefined
          depo.push({ id: depo.length + 1, ad })
          return depo.at(-1)
        },
        degistir: async (id, degisen) => {
          const yeri = depo.findIndex(kisi => kisi.id === id)
          if (yeri < 0) return undefined
          depo[yeri] = { ...depo[yeri]!, ...degisen }
          return depo[yeri]
        },
      },
    },
    arguman,
  )
  form.baslat(kapat.mockClear())
  return { form, depo }
}

test('a double tap stores one record, and the page is ready for the next', async () => {
  const { form, depo } = formAc()
  // With the blank that phone keyboards leave behind.
  form.yaz({ ad: 'Ali ' })
  // Both calls start before the store has answered, so a form that didn't hold back the second
  // would leave two records named Ali.
  await Promise.all([form.kaydet(), form.kaydet()])
  expect(depo.map(kisi => kisi.ad)).toEqual(['Can', 'Ali'])
  expect(form.kayit).toEqual({ id: 0, ad: '' })
  expect(kapat).not.toHaveBeenCalled()
})

test('leaving the page answers all records added, also one that is still being stored', async () => {
  const { form } = formAc()
  form.yaz({ ad: 'Ali' })
  await form.kaydet()
  form.yaz({ ad: 'Ece' })
  // Not awaited, so that `kapat` finds the storing still under way; it has to wait for Ece, or id
  // 3 would be missing from the answer.
  void form.kaydet()
  await form.kapat()
  expect(kapat).toHaveBeenCalledExactlyOnceWith([
    { id: 2, ad: 'Ali' },
    { id: 3, ad: 'Ece' },
  ])
})

test.each([
  ['blanks alone', '  '],
  ['the name of another record', 'Can'],
  ['what the store does not take', 'Dolu'],
])('%s: nothing is stored, the text stays and the teacher is told', async (_, ad) => {
  // The three texts are refused at different stages: blanks by the field's check, "Can" by
  // `adiylaBul`, and "Dolu" only by the store itself.
  const { form, depo } = formAc()
  form.yaz({ ad })
  await form.kaydet()
  expect(depo).toHaveLength(1)
  expect(form.kayit.ad).toBe(ad)
  expect(bildirimler.gorunen?.tur).toBe('uyari')
})

test('a record may keep its own name; once it is stored the page answers it and closes', async () => {
  // `adiylaBul` finds this very record under the name; since both ids are 1, that is no clash.
  const { form } = formAc({ kayit: { id: 1, ad: 'Can' } })
  await form.kaydet()
  expect(kapat).toHaveBeenCalledWith([{ id: 1, ad: 'Can' }])
})

test('what was stored while the page stood open stays, but in the fields that were changed on it', async () => {
  const depo = { id: 1, ad: 'Ali', sinif: '9-A', email: 'a@x.com', hesapId: 5 }
  type Kayit = typeof depo
  const form = new KayitForm<Kayit>(
    {
      oge: 'ogrenci',
      yeni: () => depo,
      ad: ({ ad }) => ad,
      alanlar: [{ alan: 'ad', etiket: 'ad' }],
      birlikte: [['email', 'hesapId']],
      depo: {
        ekle: async kayit => kayit,
        // Changes the one stored object in place, so a field that isn't handed over keeps what the
        // store holds by then.
        degistir: async (_, degisen) => Object.assign(depo, degisen),
      },
    },
    { kayit: { ...depo } },
  )
  form.baslat(kapat.mockClear())
  // Plays a change made elsewhere. The form was given a copy, so it still holds 9-A and account 5.
  Object.assign(depo, { ad: 'Veli', sinif: '10-A', hesapId: 6 })
  form.yaz({ ad: 'Ayşe' })
  // Typed back: nothing was changed.
  form.yaz({ sinif: '9-B' })
  form.yaz({ sinif: '9-A' })
  // `email` and `hesapId` belong together, so this change also stores the form's account 5 over
  // the newer 6. The class was typed back to 9-A and isn't sent, which leaves 10-A standing.
  form.yaz({ email: 'b@x.com' })
  await form.kaydet()
  const sonuc = { id: 1, ad: 'Ayşe', sinif: '10-A', email: 'b@x.com', hesapId: 5 }
  expect(depo).toEqual(sonuc)
  expect(kapat).toHaveBeenCalledWith([sonuc])
})

test('a field picks a record of another kind, the one just added too; one that is gone counts as missing', async () => {
  // With just one school to choose, `tekiSecilir` picks 5 once the reading is done, hence the wait
  // before the first check.
  const okullar = new Okuma(async () => [{ id: 5, ad: 'Atatürk' }])
  const alan: KayitAlani<Ogrenci> = {
    alan: 'okulId',
    etiket: 'okul',
    kayitlar: okullar,
    ekle: async () => [{ id: 6, ad: 'Yeni' }],
    zorunlu: true,
    tekiSecilir: true,
  }
  const tanim: KayitFormTanimi<Ogrenci> = {
    oge: 'ogrenci',
    yeni: () => ({ id: 0, ad: 'Ali', okulId: 0 }),
    ad: ({ ad }) => ad,
    alanlar: [alan],
    depo: { ekle: async ogrenci => ogrenci, degistir: async () => undefined },
  }
  const form = new KayitForm(tanim)
  form.baslat(() => {})
  await okullar.bekle()
  expect(form.kayit.okulId).toBe(5)
  // What the form picked by itself is no unfinished work, so there is no draft to keep.
  expect(form.yarim).toBeUndefined()
  await form.kayitEkle(alan)
  expect(form.kayit.okulId).toBe(6)

  // No school has id 9. Although the field isn't 0, it counts as empty, and `zorunlu` refuses it.
  const silinmisOkullu = new KayitForm(tanim, { kayit: { id: 1, ad: 'Ece', okulId: 9 } })
  await silinmisOkullu.kaydet()
  expect(silinmisOkullu.hata(alan)).toBeTruthy()
  expect(silinmisOkullu.kaydedilenler).toEqual([])
})

test('a password that was typed before a reload is asked for anew; the old one never stands beside a new name', () => {
  const tanim: KayitFormTanimi<Kisi & { sifre: string }> = {
    oge: 'ogrenci',
    yeni: () => ({ id: 0, ad: '', sifre: '' }),
    ad: ({ ad }) => ad,
    alanlar: [
      { alan: 'ad', etiket: 'ad' },
      { alan: 'sifre', etiket: 'sifre', dogrula: bosBirakilamazDogrula, gizli: true },
    ],
  }
  const kayit = { id: 1, ad: 'eski', sifre: 'eski' }
  const form = new KayitForm(tanim, { kayit })
  // The list of fields may also hold other kinds and elements, so the type has to be narrowed by
  // hand.
  const sifreAlani = tanim.alanlar[1] as MetinAlani<typeof kayit>
  form.yaz({ ad: 'yeni' })
  // The password wasn't touched, so the draft says nothing of it and the record's own one stays.
  const yalnizAd = new KayitForm(tanim, { kayit, yarim: form.yarim! })
  expect(yalnizAd.kayit).toEqual({ ...kayit, ad: 'yeni' })

  form.metniYaz(sifreAlani, 'gizli')
  // The draft knows that a password was typed but not which. The field therefore comes back empty
  // rather than with "eski", and its check fails until something is typed anew.
  const sonra = new KayitForm(tanim, { kayit, yarim: form.yarim! })
  expect([sonra.kayit.ad, sonra.metin(sifreAlani)]).toEqual(['yeni', ''])
  expect(sonra.hata(sifreAlani)).toBeTruthy()
  sonra.metniYaz(sifreAlani, 'gizli')
  expect(sonra.hata(sifreAlani)).toBeUndefined()
})
