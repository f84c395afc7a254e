import type {} from '../ornekOkul/main'
import { atlananKareler, bellek, doluTelefonAl, gorunmeSuresi, olcum, yavaslat } from './olcum'

/** All ready-made forms, and 500 of the teacher's own. */
async function formlariEkle() {
  const hazirlar = veri.varsayilanOptikFormlar()
  await veri.standartDatalar.ekleListe(
    hazirlar.map(({ id: kayitId }) =>
      veri.yeniKayit(veri.standartDataTablosu, { tur: 1, kayitId }),
    ),
  )
  await veri.optikFormlar.ekleListe(
    Array.from({ length: 500 }, (_, sira) => ({
      ...hazirlar[sira % hazirlar.length]!,
      id: 0,
      ad: `Form ${sira + 1}`,
    })),
  )
}

const { telefon } = await doluTelefonAl(formlariEkle)

async function listeyiAc() {
  await telefon.baslat()
  await telefon.dokun('Formlar')
  await telefon.gor('Optik formlar (554)')
}

const ms = (enFazla: number) => ({ enFazla, birim: 'ms' })

olcum('554 forms opened', ms(300), async () => {
  await telefon.baslat()
  const karo = telefon.dugme('Formlar')
  await karo.waitFor()
  // Not the end of the start is measured.
  await telefon.sayfa.waitForTimeout(2500)
  await yavaslat(telefon)
  return gorunmeSuresi(karo, 'Optik formlar (554)')
})

olcum('Frames skipped while 554 forms scroll', { enFazla: 0, birim: '' }, async () => {
  await listeyiAc()
  await yavaslat(telefon)
  return atlananKareler(telefon)
})

olcum('A letter typed into the search of 554 forms', ms(50), async () => {
  await listeyiAc()
  await telefon.dokun('Ara')
  // Not the end of the start is measured.
  await telefon.sayfa.waitForTimeout(2500)
  await yavaslat(telefon)
  return gorunmeSuresi(telefon.sayfa.getByRole('textbox', { name: 'Ara' }), 'YDT', 'y')
})

olcum('JavaScript memory with 554 forms open', { enFazla: 50, birim: 'MB' }, async () => {
  await listeyiAc()
  return bellek(telefon)
})

olcum('From a tap on a form to its sheet', ms(300), async () => {
  await listeyiAc()
  await telefon.dokun('Ara')
  await telefon.sayfa.getByRole('textbox', { name: 'Ara' }).fill('lgs')
  await telefon.dokun('LGS Soru')
  const dugme = telefon.dugme('Dışa aktar')
  await dugme.waitFor()
  await telefon.sayfa.waitForTimeout(1000)
  await yavaslat(telefon)
  return dugme.evaluate(async (oge: HTMLElement) => {
    const { prototype } = CanvasRenderingContext2D
    const { drawImage } = prototype
    const cizildi = new Promise<void>(bitti => {
      prototype.drawImage = function (...argumanlar: unknown[]) {
        drawImage.apply(this, argumanlar as Parameters<typeof drawImage>)
        bitti()
      }
    })
    const basla = performance.now()
    oge.click()
    await cizildi
    await new Promise(requestAnimationFrame)
    return performance.now() - basla
  })
})
