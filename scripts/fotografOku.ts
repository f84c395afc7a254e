/**
 * npm run read -- photo.jpg [--form "Standard 20-question"]
 * Reads the photograph of a filled-in sheet and draws what was found over its picture.
 */
import { readFile, writeFile } from 'node:fs/promises'
import { parseArgs } from 'node:util'
import ortakMetinler from '../public/assets/_standart/dil/en.json'
import uygulamaMetinleri from '../public/assets/dil/en.json'
import { icKutu, kutuMerkezi } from '../src/document/kutu'
import { varsayilanOptikFormlar } from '../src/form/builtIn/hazirFormlar'
import { formYerlesimiOlustur } from '../src/form/formYerlesimi'
import { OrtakMetinler, UygulamaMetinleri } from '../src/i18n/metinler'
import type { OptikForm } from '../src/model/tablolar'
import { type GriResim, resimler } from '../src/platform/resimler'
import { KAGIT_RESMI_PAYI } from '../src/scan/bellekDuzeni'
import { fotografOku } from '../src/scan/fotografOkuma'
import { okumaAyarlariOlustur } from '../src/scan/okumaAyarlari'
import { durumMesaji } from '../src/scan/okumaSonuclari'
import { motorKur, OptikOkuyucuNative } from '../src/scan/optikOkuyucuNative'
import { motorDerle } from '../test/sentetikKamera/motorOkuyucusu'
import '../test/tuvalYerine'

OrtakMetinler.haritadanDoldur(ortakMetinler)
UygulamaMetinleri.haritadanDoldur(uygulamaMetinleri)

const okuyucu = new OptikOkuyucuNative(motorKur(await motorDerle()))

function oku(form: OptikForm, resim: GriResim) {
  const secenekler = {
    birdenFazlaSecenek: 1,
    parlamaTespiti: true,
    odaklamaSiniri: 200,
    doluKabulSiniri: 50,
    ayar35SifirMi: true,
  }
  okuyucu.sabitDatalariYukle('', okumaAyarlariOlustur(form, [], secenekler))
  const sonuc = fotografOku(okuyucu, resim)
  const kagit = okuyucu.kagitResimleriniAl().find(({ yol }) => yol === sonuc.resimYolu)
  return { ...sonuc, form, kagit }
}
type Okuma = ReturnType<typeof oku>

function isaretleriYaz({ form, isaretler }: Okuma) {
  console.log(`Form: ${form.ad}`)
  for (const [sira, { alan }] of formYerlesimiOlustur(form).alanlar.entries()) {
    const semboller = [...alan.desen]
    const { degerler } = isaretler[sira]!
    // A blank is nothing marked, a question mark what can't be told.
    const metin = degerler.map(deger => (deger < -1 ? '?' : (semboller[deger] ?? ' '))).join('')
    console.log(`${alan.etiket}: ${metin}`)
  }
}

/** Rings around the marks of a sheet that was read, else around what was found of it in the photograph. */
async function ciz({ form, isaretler, kagit, ...sekiller }: Okuma, resim: GriResim) {
  const zemin = (isaretler.length > 0 && kagit) || resim
  const { genislik, yukseklik } = zemin
  const tuval = new OffscreenCanvas(genislik, yukseklik)
  const cizim = tuval.getContext('2d')!
  cizim.drawImage(await createImageBitmap(await resimler.griJpegYap(zemin)), 0, 0)
  cizim.lineWidth = genislik / 400
  const { disCerceve, alanlar } = formYerlesimiOlustur(form)
  const gorunen = icKutu(disCerceve, -KAGIT_RESMI_PAYI)
  const olcek = genislik / Math.ceil(gorunen.genislik)
  for (const [alan, { degerler }] of isaretler.entries())
    for (const [sira, deger] of degerler.entries())
      for (const baloncuk of alanlar[alan]!.baloncuklar[sira]!.filter(
        (_, i) => deger === i || deger < -1,
      )) {
        const { x, y } = kutuMerkezi(baloncuk)
        cizim.strokeStyle = deger < 0 ? 'red' : 'lime'
        cizim.beginPath()
        cizim.arc((x - gorunen.x) * olcek, (y - gorunen.y) * olcek, 0.55 * olcek, 0, 2 * Math.PI)
        cizim.stroke()
      }
  cizim.strokeStyle = 'red'
  for (const dortgen of [
    sekiller.cerceve,
    ...sekiller.koseSembolleri,
    ...sekiller.ortaSembolleri,
  ]) {
    cizim.beginPath()
    for (let i = 0; i < 8; i += 2) cizim.lineTo(dortgen[i]!, dortgen[i + 1]!)
    cizim.closePath()
    cizim.stroke()
  }
  return Buffer.from(await (await tuval.convertToBlob()).arrayBuffer())
}

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { form: { type: 'string' } },
})
const bitir = (neden: string): never => {
  console.error(neden)
  process.exit(1)
}
const dosya = positionals[0] ?? bitir('Which photograph? npm run read -- photo.jpg')
const icerik = await readFile(dosya).catch(() => bitir(`There is no file ${dosya}`))
const resim = (await resimler.parlaklikOku(new Blob([icerik]))) ?? bitir(`${dosya} is no picture`)

// Sheets for names differ between languages.
const formlar = (['turkce', 'latin'] as const)
  .flatMap(alfabe => varsayilanOptikFormlar(() => alfabe))
  .filter(({ ad }) => ad === (values.form ?? ad))
const okumalar = formlar.map(form => oku(form, resim))
const bulunan = ({ isaretler, koseSembolleri, ortaSembolleri }: Okuma) =>
  isaretler.length * 100 + koseSembolleri.length + ortaSembolleri.length
const okuma =
  okumalar.toSorted((a, b) => bulunan(b) - bulunan(a))[0] ??
  bitir(`There is no form ${values.form}`)
if (okuma.isaretler.length > 0) isaretleriYaz(okuma)
else console.log(durumMesaji(okuma.kod))
const cizilen = `${dosya}.read.png`
await writeFile(cizilen, await ciz(okuma, resim))
console.log(`Drawn into ${cizilen}`)
