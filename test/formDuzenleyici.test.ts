import type { CDPSession } from 'playwright-core'
import { expect, test } from 'vitest'
import type { Kutu, Nokta } from '../src/document/kutu'
import type {} from './ornekOkul/main'
import { type Telefon, telefonAl } from './telefon'

/** In points: the width of the board's cells. */
const SUTUNLAR = { A5: 26 }

/** What stands on the board, by its name. */
const alan = ({ sayfa }: Telefon, ad: string) =>
  sayfa
    .getByRole('group', { name: 'Ön izleme' })
    .getByRole('button', { name: new RegExp(`^${ad}`) })

/** Chooses in the drop-down fields of the screen on top. */
async function sec({ sayfa }: Telefon, secimler: Record<string, string>) {
  for (const [etiket, secenek] of Object.entries(secimler))
    await sayfa
      .getByRole('combobox', { name: etiket })
      .and(sayfa.locator(':not([inert] *)'))
      .selectOption({ label: secenek })
}
const yaz = ({ sayfa }: Telefon, etiket: string, metin: string) =>
  sayfa.getByRole('textbox', { name: etiket }).and(sayfa.locator(':not([inert] *)')).fill(metin)

async function alanEkle(telefon: Telefon, secimler: Record<string, string>, uzunluk?: string) {
  await telefon.dokun('Ekle', 'İşaretleme alanı')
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
  const kutu = (await alan(telefon, ad).boundingBox())!
  return ortasi({ ...kutu, genislik: kutu.width, yukseklik: kutu.height })
}

/** A finger comes down, waits, moves in steps and leaves. */
async function surukle(cdp: CDPSession, bas: Nokta, son: Nokta, bekleme: number) {
  const parmak = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Nokta[]) =>
    cdp.send('Input.dispatchTouchEvent', { type, touchPoints })
  await parmak('touchStart', bas)
  await new Promise(devam => setTimeout(devam, bekleme))
  for (let adim = 1; adim <= 10; adim++)
    await parmak('touchMove', {
      x: bas.x + ((son.x - bas.x) * adim) / 10,
      y: bas.y + ((son.y - bas.y) * adim) / 10,
    })
  await parmak('touchEnd')
}

test('with one thumb a form is built, its areas are moved, and what is wrong is named before it is stored', async () => {
  const telefon = await telefonAl()
  const { sayfa } = telefon
  await telefon.dokun('Formlar', '5 Seçenek', '4 Seçenek', 'Tamam')
  await telefon.gor('Optik formlar (16)')
  await telefon.ekleyeDokun()
  await telefon.dokun('Ayrıntılı ekle', 'Ekle', 'İşaretleme alanı')
  await telefon.gor('Sınav türü seçmediniz')
  await yaz(telefon, 'Ad', 'Benim formum')
  await sec(telefon, { 'Sınav Türü': 'Tek ders sınavı', 'Kağıt Türü': 'A5', Yön: 'Dikey' })
  await alanEkle(telefon, { Tür: 'Cevaplar', Yön: 'Dikey', 'Seçenek seti': 'ABCDE' }, '10')
  await alanEkle(telefon, { Tür: 'Öğrenci no', Yön: 'Yatay' }, '4')
  await alanEkle(telefon, { Tür: 'Kitapçık türü', Yön: 'Yatay', 'Seçenek seti': 'AB' })

  const numara = alan(telefon, 'Öğrenci no')
  await numara.scrollIntoViewIfNeeded()
  const yerler = () => numara.getAttribute('aria-label')
  const ilkYeri = await yerler()
  const cdp = await telefon.profil.newCDPSession(sayfa)
  const tahta = (await sayfa.getByRole('group', { name: 'Ön izleme' }).boundingBox())!
  const hucre = tahta.width / SUTUNLAR.A5

  // Scrolled across, nothing moves.
  let bas = await yeri(telefon, 'Öğrenci no')
  await surukle(cdp, bas, { x: bas.x, y: bas.y - 80 }, 0)
  expect(await yerler()).toBe(ilkYeri)
  // Lifted, and put back where it was.
  bas = await yeri(telefon, 'Öğrenci no')
  await surukle(cdp, bas, { x: bas.x + hucre / 3, y: bas.y }, 500)
  expect(await yerler()).toBe(ilkYeri)
  // Onto the answers: it may lie there, but not be stored.
  await surukle(cdp, bas, { x: bas.x - 3 * hucre, y: bas.y }, 500)
  await expect.poll(yerler).toContain('üst üste geliyor')
  await telefon.dokun('Kaydet')
  await telefon.gor('Cevaplar ile Öğrenci no üst üste geliyor')
  // Dropped outside it lies at the edge.
  bas = await yeri(telefon, 'Öğrenci no')
  await surukle(cdp, bas, { x: 359, y: bas.y }, 500)
  await expect.poll(yerler).toMatch(/Sol boşluk 22, Üst boşluk \d+$/)
  // By keyboard.
  await numara.focus()
  await sayfa.keyboard.press('ArrowLeft')
  await expect.poll(yerler).toMatch(/Sol boşluk 21, Üst boşluk \d+$/)

  await telefon.dokun('Kaydet')
  await telefon.gor('Optik form eklendi')
  await telefon.dokun('Kapat', 'Benim formum')
})
