/*
 * Times the import of answer keys and form designs from files, working on the records directly in
 * a page that shows none of the app's screens. The setup stores a TYT exam next to the sample one.
 * anahtarAl then fills a key, has the app write it to a file, deletes the key and times only the
 * way back in. Both it and the import of designs check the outcome, so that an import that quietly
 * did nothing can't pass as a fast one.
 */
import { ornekOkul } from '../derleme'
import type {} from '../ornekOkul/main'
import { doluTelefonAl, olcum, yavaslat } from './olcum'

/** The records without any screen: a TYT exam without papers, and an exam that 2,000 students took. */
const { telefon } = await doluTelefonAl(undefined, ornekOkul.klasor)
telefon.sayfa = await telefon.profil.newPage()
await telefon.sayfa.goto(telefon.sunucu.adres)
await telefon.sayfa.evaluate(async () => {
  const { okulId } = await veri.ornekSinavEkle()
  const tyt = veri.varsayilanOptikFormlar().find(({ ad }) => ad === 'TYT')!
  await veri.sinavlar.ekle(
    veri.yeniKayit(veri.sinavTablosu, { ad: 'TYT', okulId, optikFormId: tyt.id }),
  )
})
await yavaslat(telefon)

/** From the picked file to the stored key with all its grades. */
const anahtarAl = (ad: string, uzanti: 'tpca' | 'xlsx') =>
  telefon.sayfa.evaluate(
    async ({ ad, uzanti }) => {
      const sinav = (await veri.sinavlar.bul({ ad }))!
      const formSetiAl = async () => (await veri.sinavVerileriniYukle(sinav))!
      // Gives every question an answer, in turn 2, 4, 8 and 16, so that none is left at 0, the
      // value the check at the end takes for a missing answer.
      await veri.anahtariDegistir(sinav.id, anahtar =>
        anahtar.map((soru, sira) => ({ ...soru, yanitType: 2 ** (1 + (sira % 4)) })),
      )
      const dolu = await formSetiAl()
      const { dersId } = dolu.anahtar[0]!
      const icerik =
        uzanti === 'tpca'
          ? (await veri.cevapAnahtariDosyasiYaz(dolu)).icerik
          : await veri.cizelgeOlustur(veri.anahtarSatirlari(dolu, dersId))
      // Stands in for the file dialog, which nobody could answer here: the import gets the file
      // just made.
      veri.dosyaSecici.sec = async () => [new File([icerik], `a.${uzanti}`)]
      await veri.anahtariSil(sinav.id)
      // Loaded again after the deletion, because dolu still holds the filled key.
      const bos = await formSetiAl()
      const basla = performance.now()
      const is = uzanti === 'tpca' ? 'tpcaDosyasindanAl' : 'cevapAnahtariExceldenAl'
      await veri.dosyaIsleri[is](bos, { dersId, kitapcikType: 0 }, new veri.Calisma('', false))
      const sure = performance.now() - basla
      // Read from the records again, so it shows what was stored. Only the first question's lesson
      // is checked, as the spreadsheet is written for that one alone.
      const alinan = (await formSetiAl()).anahtar.filter(soru => soru.dersId === dersId)
      if (alinan.some(({ yanitType }) => yanitType === 0)) throw new Error('The key is incomplete')
      return sure
    },
    { ad, uzanti },
  )

const ms = (enFazla: number) => ({ enFazla, birim: 'ms' })
olcum('A TYT key with four booklets from a file', ms(500), () => anahtarAl('TYT', 'tpca'))
olcum('A lesson of it from a spreadsheet', ms(500), () => anahtarAl('TYT', 'xlsx'))
olcum('A key from a file, with the new grades of 2,000 papers', ms(2000), () =>
  anahtarAl('Büyük Deneme', 'tpca'),
)

olcum('50 designs imported', ms(1000), () =>
  telefon.sayfa.evaluate(async () => {
    const tyt = veri.varsayilanOptikFormlar().find(({ ad }) => ad === 'TYT')!
    const dosyalar = await Promise.all(
      Array.from({ length: 50 }, async (_, sira) => {
        // The time in the name keeps a repeated run from bringing names that are already stored.
        const ad = `${performance.now()} ${sira}`
        return new veri.DosyaVerisi(ad, 'tft', await veri.tasarimMetni({ ...tyt, ad }, []))
      }),
    )
    const basla = performance.now()
    let eklenen = 0
    // The callback reports the imported designs, and their number has to match the 50 files.
    await veri.tasarimDosyalariniAl(dosyalar, ({ length }) => {
      eklenen = length
    })
    if (eklenen !== 50) throw new Error(`${eklenen} designs`)
    return performance.now() - basla
  }),
)
