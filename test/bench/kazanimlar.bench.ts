/*
 * Measures lists of learning outcomes: all 5,000 on their own page, the same ones to pick from,
 * and those of an exam's questions. One storage serves all figures. It holds a TYT exam for
 * opening and picking, and a long exam for scrolling. sinavMenusunuAc stops one tap before the
 * questions, so that this tap can be measured.
 */
import type {} from '../ornekOkul/main'
import { atlananKareler, doluTelefonAl, gorunmeSuresi, listeyiOlc, olcum, yavaslat } from './olcum'

const { telefon } = await doluTelefonAl(async () => {
  const { yeniKayit } = veri
  await veri.standartDatalar.ekle(yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId: 1 }))
  const okul = await veri.okullar.ekle(yeniKayit(veri.okulTablosu, { ad: 'Lise' }))
  const tyt = veri.varsayilanOptikFormlar().find(({ ad }) => ad === 'TYT')!
  // The second exam sets its own number of questions, 416, which makes its list long enough to
  // scroll.
  await veri.sinavlar.ekleListe([
    yeniKayit(veri.sinavTablosu, { ad: 'Deneme TYT', okulId: okul.id, optikFormId: tyt.id }),
    yeniKayit(veri.sinavTablosu, {
      ad: 'Uzun Deneme',
      okulId: okul.id,
      optikFormId: 1,
      soruSayisi: 416,
    }),
  ])
  const gruplar = await veri.kazanimGruplari.ekleListe(
    Array.from({ length: 50 }, (_, i) =>
      yeniKayit(veri.kazanimGrupTablosu, { ad: `Ünite ${i + 1}` }),
    ),
  )
  const isler = ['bulur', 'gösterir', 'karşılaştırır', 'çözer']
  // Groups and verbs go round by index: i = 23 gives "M.8.24." in "Ünite 24" with "çözer", as 23 %
  // 4 = 3. Of the four verbs just this one has a z, so typing z keeps every fourth outcome and
  // drops "M.8.1.".
  const kazanimlar = await veri.kazanimlar.ekleListe(
    Array.from({ length: 5000 }, (_, i) =>
      yeniKayit(veri.kazanimTablosu, {
        kazanimGrupId: gruplar[i % 50]!.id,
        kazanim: `M.8.${i + 1}. Verilen doğal sayıların bütün çarpanlarını ve katlarını ${isler[i % 4]}.`,
      }),
    ),
  )
  const uzun = (await veri.sinavlar.bul({ ad: 'Uzun Deneme' }))!
  // Questions 1 to 400 get an outcome each, and 401 to 416 stay without one.
  await veri.soruKazanimlari.ekleListe(
    kazanimlar
      .slice(0, 400)
      .map(({ id: kazanimId }, i) =>
        yeniKayit(veri.soruKazanimTablosu, { sinavId: uzun.id, soruNo: i + 1, kazanimId }),
      ),
  )
})

/** The first question of the first lesson, which stand behind those of physics and chemistry. */
const BIYOLOJI = '15. Soru'

/**
 * Both lists hold the same outcomes, so the same letter and texts serve them.
 */
const liste = { metin: 'M.8.1. Verilen', harf: 'z', bulunan: 'M.8.24. Verilen' }
listeyiOlc(telefon, {
  ...liste,
  kayitlar: '5,000 outcomes',
  yol: ['Sayfalar', 'Sayfalar'],
  dugme: 'Kazanımlar',
})
listeyiOlc(telefon, {
  ...liste,
  kayitlar: '5,000 outcomes to pick one',
  yol: ['Sınavlar', 'Deneme TYT', 'Kazanımlar'],
  dugme: BIYOLOJI,
  aramaAcik: true,
})

/** To the entry that leads to an exam's questions. */
async function sinavMenusunuAc(ad: string) {
  await telefon.baslat()
  await telefon.dokun('Sınavlar', ad)
  await telefon.dugme('Kazanımlar').waitFor()
  await telefon.sayfa.waitForTimeout(2500)
}
olcum('The outcomes of a TYT exam opened', { enFazla: 300, birim: 'ms' }, async () => {
  await sinavMenusunuAc('Deneme TYT')
  await yavaslat(telefon)
  return gorunmeSuresi(telefon.dugme('Kazanımlar'), BIYOLOJI)
})
olcum('Frames skipped while 416 outcomes scroll', { enFazla: 0, birim: '' }, async () => {
  await sinavMenusunuAc('Uzun Deneme')
  await telefon.dokun('Kazanımlar')
  await telefon.gor('1. Soru')
  await telefon.sayfa.waitForTimeout(2500)
  await yavaslat(telefon)
  return atlananKareler(telefon)
})
