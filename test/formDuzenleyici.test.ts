/*
 * Works the form editor by touch and keyboard: areas are added, dragged and saved, a ready-made
 * form is copied, a quick form is made and its sheet read, and an unfinished edit survives a
 * restart. Small helpers fill the fields of the screen on top and turn a named area into a point
 * that surukle can drag from. The areas' accessible labels carry their margins, so positions are
 * compared as text and not in pixels. Records needed beforehand are stored by a kayitlar function
 * through the global veri.
 */
import type { CDPSession } from 'playwright-core'
import { expect, test } from 'vitest'
import type { Kutu, Nokta } from '../src/document/kutu'
import { alfabeler, RAKAMLAR, SINIF_SEMBOLLERI } from '../src/form/builtIn/hazirDesenler'
import { hizliFormAlanlariniOlustur } from '../src/form/duzenleyici/hizliForm/hizliFormYerlesimi'
import { yeniKayit } from '../src/model/tablo'
import { optikFormTablosu } from '../src/model/tablolar'
import type {} from './ornekOkul/main'
import { yaprakCek } from './sentetikKamera/yapraklar'
import { type Telefon, telefonAl } from './telefon'
import { kamerayiTak, yaprakTut } from './yaprakKamerasi'

/**
 * Cells across the board of an upright A4 form. The board's width divided by this is the size of a
 * cell: 380 pixels would give cells of 10.
 */
const A4_SUTUNLARI = 38

/** What stands on the board, by its name. */
const alan = ({ sayfa }: Telefon, ad: string) =>
  sayfa
    .getByRole('group', { name: 'Ön izleme' })
    .getByRole('button', { name: new RegExp(`^${ad}`) })

/** Chooses in the drop-down fields of the screen on top. */
async function sec({ sayfa }: Telefon, secimler: Record<string, string>) {
  // The fields are set in the order of the object's keys. Those inside an inert element are left
  // out, because a label found on two screens would match twice and Playwright would refuse to
  // act.
  for (const [etiket, secenek] of Object.entries(secimler))
    await sayfa
      .getByRole('combobox', { name: etiket })
      .and(sayfa.locator(':not([inert] *)'))
      .selectOption({ label: secenek })
}
const yaz = ({ sayfa }: Telefon, etiket: string, metin: string) =>
  sayfa.getByRole('textbox', { name: etiket }).and(sayfa.locator(':not([inert] *)')).fill(metin)

/**
 * Goes from the form's screen to the area's and back. Waiting for each screen by its name keeps
 * the next steps from hitting the one that is leaving. Without uzunluk the block length stays as
 * the editor has it.
 */
async function alanEkle(telefon: Telefon, secimler: Record<string, string>, uzunluk?: string) {
  await telefon.dokun('Ekle', 'İşaretleme alanı')
  await telefon.ekraniBekle('OptikFormAlanEditPage')
  await sec(telefon, secimler)
  if (uzunluk) await yaz(telefon, 'Blok uzunluğu', uzunluk)
  await telefon.dokun('Tamam')
  await telefon.ekraniBekle('OptikFormEditPage')
}

const ortasi = ({ x, y, genislik, yukseklik }: Kutu): Nokta => ({
  x: x + genislik / 2,
  y: y + yukseklik / 2,
})
async function yeri(telefon: Telefon, ad: string): Promise<Nokta> {
  // Measured from the corner of the viewport, so the point holds only until the page scrolls.
  const kutu = (await alan(telefon, ad).boundingBox())!
  return ortasi({ ...kutu, genislik: kutu.width, yukseklik: kutu.height })
}

/** A finger comes down, waits, moves in steps and leaves. */
async function surukle(cdp: CDPSession, bas: Nokta, son: Nokta, bekleme: number) {
  const parmak = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Nokta[]) =>
    cdp.send('Input.dispatchTouchEvent', { type, touchPoints })
  await parmak('touchStart', bas)
  // This pause tells a drag from a scroll: after 500 ms the area is picked up, while with 0 the
  // same movement leaves it where it was.
  await new Promise(devam => setTimeout(devam, bekleme))
  // Ten equal steps: from x 100 to 200 the finger passes 110, 120 and so on, and the tenth lands
  // exactly on son.
  for (let adim = 1; adim <= 10; adim++)
    await parmak('touchMove', {
      x: bas.x + ((son.x - bas.x) * adim) / 10,
      y: bas.y + ((son.y - bas.y) * adim) / 10,
    })
  // The protocol wants an empty list of points at the end of a touch.
  await parmak('touchEnd')
}

test('with one thumb a whole form is built, its areas are moved, and what is wrong is named before it is stored', async () => {
  const telefon = await telefonAl()
  const { sayfa } = telefon
  await telefon.dokun('Formlar', '5 Seçenek', '4 Seçenek', 'Tamam')
  await telefon.gor('Optik formlar (16)')
  await telefon.ekleyeDokun()
  await telefon.dokun('Ayrıntılı ekle', 'Ekle', 'İşaretleme alanı')
  // An area can't be added before the exam type is chosen, so this first try is refused.
  await telefon.gor('Sınav türü seçmediniz')
  await yaz(telefon, 'Ad', 'Benim formum')
  await sec(telefon, { 'Sınav Türü': 'Deneme sınavı', 'Kağıt Türü': 'A4', Yön: 'Dikey' })
  // The variable's name is also the label of the drop-down field, by way of the shorthand property
  // below.
  for (const Ders of ['Türkçe', 'Matematik', 'Fen Bilimleri'])
    await alanEkle(telefon, { Tür: 'Cevaplar', Yön: 'Dikey', Ders, 'Seçenek seti': 'ABCD' }, '10')
  await alanEkle(telefon, { Tür: 'Öğrenci no', Yön: 'Yatay' }, '4')
  await alanEkle(telefon, { Tür: 'Kitapçık türü', Yön: 'Yatay', 'Seçenek seti': 'AB' })
  await alanEkle(telefon, { Tür: 'Sınıf', Yön: 'Yatay', 'Seçenek seti': SINIF_SEMBOLLERI }, '3')
  await alanEkle(telefon, { Tür: 'Ad soyad', Yön: 'Yatay', 'Seçenek seti': alfabeler.turkce }, '11')
  for (const tur of ['Açıklama', 'Fotoğraf']) {
    await telefon.dokun('Ekle', 'Bilgi alanı')
    await telefon.ekraniBekle('BilgilendirmeAlaniEditPage')
    await sec(telefon, { Tür: tur })
    // The type and its text field have the same label, so tur serves for both. The photo needs no
    // text.
    if (tur === 'Açıklama') await yaz(telefon, tur, 'Kurşun kalem kullanın.')
    await telefon.dokun('Tamam')
    await telefon.ekraniBekle('OptikFormEditPage')
  }

  const tahta = sayfa.getByRole('group', { name: 'Ön izleme' })
  const hucre = (await tahta.boundingBox())!.width / A4_SUTUNLARI
  const cdp = await telefon.profil.newCDPSession(sayfa)
  const numaraninYeri = () => alan(telefon, 'Öğrenci no').getAttribute('aria-label')
  /** So many cells across and down. */
  const tasi = async (yana: number, asagi: number, bekleme = 500) => {
    // Must come before yeri, since scrolling shifts the coordinates. It is done for each drag
    // because the one before may have scrolled the page.
    await tahta.evaluate(oge => oge.scrollIntoView({ block: 'end' }))
    const { x, y } = await yeri(telefon, 'Öğrenci no')
    await surukle(cdp, { x, y }, { x: x + yana * hucre, y: y + asagi * hucre }, bekleme)
  }
  const ilkYeri = await numaraninYeri()
  // Scrolled across, nothing moves. Lifted and put back, it is where it was.
  await tasi(0, -9, 0)
  expect(await numaraninYeri()).toBe(ilkYeri)
  // Less than half a cell each way, so the area falls back into the cell it came from.
  await tasi(0.3, -0.3)
  expect(await numaraninYeri()).toBe(ilkYeri)
  // Onto the answers: it may lie there, but not be stored.
  await tasi(-3, 0)
  await expect.poll(numaraninYeri).toContain('üst üste geliyor')
  await telefon.dokun('Kaydet')
  await telefon.gor('Fen Bilimleri ile Öğrenci no üst üste geliyor')
  // Dropped outside it lies at the edge.
  await tasi(-16, 20)
  // Sixteen cells to the left lead past the edge, and the margin stops at 0 instead of going below
  // it.
  await expect.poll(numaraninYeri).toBe('Öğrenci no Alanı, Sol boşluk 0, Üst boşluk 20')
  // By keyboard.
  await alan(telefon, 'Öğrenci no').focus()
  // One press moves it by one cell, from 0 to 1.
  await sayfa.keyboard.press('ArrowRight')
  await expect.poll(numaraninYeri).toBe('Öğrenci no Alanı, Sol boşluk 1, Üst boşluk 20')

  await telefon.dokun('Kaydet')
  await telefon.gor('Optik form eklendi')
  await telefon.dokun('Kapat', 'Benim formum')
})

test('a ready-made form is only changed as a copy, and two forms stored in one visit both stand in the list', async () => {
  const telefon = await telefonAl({
    kayitlar: async () => {
      await veri.standartDatalar.ekle(
        veri.yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId: 25 }),
      )
    },
  })
  await telefon.dokun('Formlar', 'LGS', 'Ayrıntılı güncelle', 'Çoğalt')
  // It begins without a name, and can't have that of another form.
  await yaz(telefon, 'Ad', 'LGS')
  await telefon.dokun('Kaydet')
  await telefon.gor('LGS zaten var')
  await yaz(telefon, 'Ad', 'Bizim LGS')
  // Enter in the field stores the form, as a tap on Kaydet does. The screen stays open for another
  // form, which is why the next name is typed straight away.
  await telefon.sayfa.keyboard.press('Enter')
  await telefon.gor('Optik form eklendi')
  await yaz(telefon, 'Ad', 'Kısa sınav')
  // What isn't stored yet is asked about.
  await telefon.dokun('Kapat', 'İptal')
  await sec(telefon, { 'Sınav Türü': 'Tek ders sınavı', 'Kağıt Türü': 'A7', Yön: 'Dikey' })
  await alanEkle(telefon, { Tür: 'Cevaplar', Yön: 'Dikey', 'Seçenek seti': 'ABCD' }, '10')
  await telefon.dokun('Kaydet')
  await telefon.gor('Optik form eklendi')
  await telefon.dokun('Kapat')
  // LGS itself, its copy 'Bizim LGS', and 'Kısa sınav'.
  await telefon.gor('Optik formlar (3)')
  // Its own copy is asked about, and stays as it was after a no.
  await telefon.dokun('Bizim LGS', 'Ayrıntılı güncelle')
  await yaz(telefon, 'Ad', 'Başka')
  // The first question is answered with no, which must keep the editor open with its changes; the
  // second is answered with yes.
  await telefon.dokun('Kaydet', 'İptal', 'Kaydet', 'Evet')
  await telefon.gor('Optik form güncellendi')
  await telefon.dugme('Başka').waitFor()
  // The copy was renamed in place, and the form it was made from is untouched.
  await telefon.dugme('LGS').waitFor()
})

test('a quick form is made while an exam is added, and its filled-in sheet is read', async () => {
  const telefon = await telefonAl({
    oncesinde: kamerayiTak,
    kayitlar: async () => {
      const { id: okulId } = await veri.okullar.ekle(
        veri.yeniKayit(veri.okulTablosu, { ad: 'Lise' }),
      )
      // The number has four digits, as long as the number field typed in below, and the sheet is
      // filled in with the same 1001.
      const ogrenci = { okulId, numara: 1001, adSoyad: 'Ayşe Kaya' }
      await veri.ogrenciler.ekle(veri.yeniKayit(veri.ogrenciTablosu, ogrenci))
      const { standartDataTablosu } = veri
      await veri.standartDatalar.ekle(veri.yeniKayit(standartDataTablosu, { tur: 1, kayitId: 25 }))
    },
  })
  await telefon.dokun('Sınavlar', 'Sınav Ekle', 'Optik Form Ekle', 'Devam et')
  await telefon.ekraniBekle('HizliOptikFormPage')
  await yaz(telefon, 'Ad', 'On soru')
  await telefon.dokun('Kitapçık türü olsun')
  await sec(telefon, { 'Cevap Seçenek Seti': 'ABCD' })
  await yaz(telefon, 'Soru Sayısı Alt Sınırı', '10')
  await yaz(telefon, 'Öğrenci No Uzunluğu', '4')
  await telefon.dokun('Kaydet')
  await telefon.gor('Optik form eklendi')
  await telefon.dokun('Kapat')
  await telefon.ekraniBekle('SinavFormu')
  await yaz(telefon, 'Sınav Adı', 'Yazılı')
  await yaz(telefon, 'Soru Sayısı', '10')
  await telefon.dokun('Kaydet', 'Kapat', 'Yazılı', 'Cevaplar', '1, A')
  await telefon.geri()
  await telefon.dokun('Yazılı', 'Kamerayla oku')
  // Lays the same form out a second time outside the page, so that a sheet can be drawn from it.
  // Its settings must go with those typed into the app, 10 questions and 4 digits, or the marks
  // would not lie where the app looks for them.
  const form = hizliFormAlanlariniOlustur(yeniKayit(optikFormTablosu), {
    cevapDeseni: 'ABCD',
    kitapcikDeseni: '',
    numaraDeseni: RAKAMLAR,
    numaraUzunlugu: 4,
    soruSayisi: 10,
  })
  await yaprakTut(telefon.sayfa, yaprakCek(form, 1001).resim)
  // Most questions have no answer yet.
  await telefon.dokun('Kontrolü kapat', 'Tamam')
  // The name isn't on the screen by chance: 1001 read from the sheet has led to the student stored
  // at the start.
  await telefon.gor('Ayşe Kaya')
})

test('an area that was being edited when the phone ended the page still comes into its stored form', async () => {
  const telefon = await telefonAl({
    kayitlar: async () => {
      // A record, which within this function hides the locator helper of the same name.
      const alan = veri.yeniKayit(veri.optikFormAlanTablosu, {
        formAlanType: 5,
        yonType: 2,
        desen: 'ABCD',
        etiket: 'Sorular',
        blokSayisi: 1,
        bloktakiVeriSayisi: 10,
      })
      const form = { ad: 'Benim formum', sinavType: 1, kagitType: 4, yonType: 1 }
      await veri.optikFormlar.ekle({
        ...veri.yeniKayit(veri.optikFormTablosu, form),
        alanlar: [alan],
      })
    },
  })
  await telefon.dokun('Formlar', 'Benim formum', 'Ayrıntılı güncelle')
  await alan(telefon, 'Sorular').tap()
  await telefon.dokun('Güncelle')
  await telefon.ekraniBekle('OptikFormAlanEditPage')
  await yaz(telefon, 'Etiket', 'Cevaplarım')

  // Restarts while the new label is typed but not confirmed. The area's screen must come back with
  // that text, and Tamam must still hand it to the form's screen beneath.
  await telefon.baslat()
  await telefon.ekraniBekle('OptikFormAlanEditPage')
  await telefon.dokun('Tamam')
  await telefon.ekraniBekle('OptikFormEditPage')
  await telefon.dokun('Kaydet', 'Evet')
  await telefon.gor('Optik form güncellendi')
  // Opened anew from the list, so the label is read from the stored form and not from the editor's
  // state.
  await telefon.dokun('Formlar', 'Benim formum', 'Ayrıntılı güncelle')
  await alan(telefon, 'Cevaplarım').waitFor()
})
