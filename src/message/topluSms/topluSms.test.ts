/*
 * Runs the sending of texts to many from the controller up to the preview, against real records in
 * the database. The controller's promise stays open while it waits for a screen, so the tests
 * start it, answer the screens in the order in which they open through `cevapla`, and await it
 * only then. Each test begins with a fresh stack of layers, and no test goes on to send anything.
 */
import { readFile } from 'node:fs/promises'
import { beforeAll, expect, test, vi } from 'vitest'
import { karisikOkul, sahiplikDurumlari } from '../../../test/ornekSahipler'
import { gezgin } from '../../common/katmanlar/gezgin'
import * as db from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { dilYukle } from '../../i18n/dilDosyalari'
import { yereliKaydet } from '../../i18n/yerel'
import { yeniKayit } from '../../model/tablo'
import * as t from '../../model/tablolar'
import { kutuDeposunuBaslat } from '../../store/kutular'
import type { SmsOnizlemeArguments } from './SmsOnizlemeController'
import { TopluSmsController } from './TopluSmsController'

beforeAll(async () => {
  // Whatever is fetched is read from `public` instead, relative to the directory in which the
  // tests run.
  vi.stubGlobal('fetch', async (yol: string) => new Response(await readFile(`public${yol}`)))
  await kutuDeposunuBaslat()
  yereliKaydet({ dilKodu: 'tr' })
  await dilYukle({ dilKodu: 'tr' })
  await Promise.all([ekranlar.KagitSahipleriEkrani.yukle(), ekranlar.SmsOnizlemeEkrani.yukle()])
})

/** Answers the next screen. */
async function cevapla<A>(cevap: (arguman: A) => unknown) {
  // One layer is the ground, so a second one is the screen to answer. An earlier screen has to be
  // closed before the next call, or it would be answered twice.
  await vi.waitUntil(() => gezgin.katmanlar.length > 1, { interval: 1 })
  const { ust } = gezgin
  ust!.cevapla(cevap(ust!.arguman as A))
}

test('each family gets the texts of its own child, and those that the teacher has ticked bear his name', async () => {
  gezgin.bastanBasla(() => null)
  const { id: okulId } = await db.okullar.ekle(yeniKayit(t.okulTablosu))
  // The mother's phone carries the student's id: student 3 gets 5320000003. Subtracting the base
  // below tells whose family a text went to.
  await db.ogrenciler.ekleListe(
    karisikOkul.map(o => ({ ...o, okulId, telefonAnne: `${5320000000 + o.id}` })),
  )
  const sinav = await db.sinavlar.ekle(
    yeniKayit(t.sinavTablosu, { okulId, optikFormId: 1, soruSayisi: 1 }),
  )
  // Paper ids are the index plus one, which is how the ticked paper is found again below.
  await db.kagitlar.ekleListe(
    sahiplikDurumlari.map(({ kagit }, i) => ({
      ...yeniKayit(t.kagitTablosu, { ...kagit, id: i + 1, sinavId: sinav.id }),
      sonuclar: [],
    })),
  )
  await db.smsHesaplari.ekle(yeniKayit(t.smsHesapTablosu, { ad: 'Hesap', saglayici: 1 }))
  const c = new TopluSmsController({ sinav, yarim: { mesaj: '#Ad_soyad', sablon: '' } })
  await c.hesaplar.bekle()
  // Not awaited yet: it ends only after both screens below have been answered.
  const is = c.devamEt()
  // Its number was given to a new student, the teacher says.
  const isaretlenen = sahiplikDurumlari.findIndex(({ kagit }) => kagit.adSoyad === 'NAZLI ERDEM')
  await cevapla<{ kagitlar: { id: number }[] }>(({ kagitlar }) =>
    kagitlar.filter(({ id }) => id === isaretlenen + 1),
  )
  await cevapla<SmsOnizlemeArguments>(({ ogeler, ulasilamayanlar }) => {
    const gidenler = ogeler.map(({ telefon, mesaj }) => `${Number(telefon) - 5320000000} ${mesaj}`)
    const adi = (no: number) => karisikOkul.find(({ id }) => id === no)!.adSoyad
    // The ticked paper counts for student 1 and bears that student's name, not the one written on
    // it. Other papers with an owner bear the written name or, if that is blank, the owner's;
    // those without an owner give no text.
    const beklenen = sahiplikDurumlari.flatMap(({ kagit, sahip }, i) =>
      i === isaretlenen ? '1 Çağrı Şen' : sahip ? `${sahip} ${kagit.adSoyad || adi(sahip)}` : [],
    )
    // Two papers of one student with the same name make equal texts to one phone, which are
    // merged, hence the set.
    expect(gidenler.toSorted()).toEqual([...new Set(beklenen)].toSorted())
    // Counted before duplicates are removed, because a merged text has still reached its family.
    expect(ulasilamayanlar).toHaveLength(sahiplikDurumlari.length - beklenen.length)
    return undefined
  })
  await is
})

test('of an exam whose form was deleted nothing is asked once the teacher has left it so', async () => {
  gezgin.bastanBasla(() => null)
  const { id: okulId } = await db.okullar.ekle(yeniKayit(t.okulTablosu))
  // No form is stored under this id.
  const sinav = await db.sinavlar.ekle(yeniKayit(t.sinavTablosu, { okulId, optikFormId: 5000 }))
  const kapat = vi.fn()
  new TopluSmsController({ sinav }).baslat(kapat)
  await cevapla(() => undefined)
  // `kapat` is called after a single answer, so a second question would leave this waiting until
  // it fails.
  await vi.waitUntil(() => kapat.mock.calls.length > 0, { interval: 1 })
  expect(gezgin.katmanlar).toHaveLength(1)
})

test('an announcement to brothers and sisters goes to their mother once, and its holes are asked about', async () => {
  gezgin.bastanBasla(() => null)
  // `i >> 1` gives neighbours one phone: 0 and 1 share 5330000000, 2 and 3 share 5330000001. So
  // 400 students make 200 entries.
  const ogrenciler = await db.ogrenciler.ekleListe(
    Array.from({ length: 400 }, (_, i) =>
      yeniKayit(t.ogrenciTablosu, {
        numara: i + 1,
        adSoyad: `Öğrenci ${i}`,
        telefonAnne: `${5330000000 + (i >> 1)}`,
      }),
    ),
  )
  const gonder = async (mesaj: string, sablon = '') => {
    const yarim = { mesaj, sablon }
    const c = new TopluSmsController({ ogrenciler: ogrenciler.map(({ id }) => id), yarim })
    await Promise.all([c.hesaplar.bekle(), c.alicilar.bekle()])
    return c.devamEt()
  }
  const duyuru = gonder('Yarın okul yok')
  await cevapla<SmsOnizlemeArguments>(({ ogeler }) => {
    expect(ogeler).toHaveLength(200)
    expect(ogeler[0]!.etiket).toBe('1 Öğrenci 0 Annesi, 2 Öğrenci 1 Annesi')
    return undefined
  })
  await duyuru
  // Without a template, words such as "Sınıf" stay as typed. With one, "Numara" inside it becomes
  // the student's number, while "Boş ders" after it stays. The numbers make the texts of the last
  // two students differ, so they are not merged and the last entry is that of 400.
  for (const [mesaj, sablon, giden] of [
    ['Boş ders nedeniyle Sınıf toplantımız', '', 'Boş ders nedeniyle Sınıf toplantımız'],
    ['Sayın veli: Numara yarın Boş ders', 'Sayın veli: Numara', 'Sayın veli: 400 yarın Boş ders'],
  ] as const) {
    const yazilan = gonder(mesaj, sablon)
    await cevapla<SmsOnizlemeArguments>(({ ogeler }) => {
      expect(ogeler.at(-1)!.mesaj.trim()).toBe(giden)
      return undefined
    })
    await yazilan
  }
  const delikli = gonder('Sayın veli, #Ad_soyad #Sınav_tarihi sınavında #Puan almıştır #Yk')
  // The colon stands right before #Sınav_tarihi, so #Ad_soyad is not among the holes: a student's
  // name is known without an exam.
  await cevapla<{ mesaj: string }>(({ mesaj }) => {
    expect(mesaj).toMatch(/: #Sınav_tarihi, #Puan, #Yk\. Devam/)
    return undefined
  })
  await delikli
  // The question was left without a yes, so no preview has opened.
  expect(gezgin.katmanlar).toHaveLength(1)
})
