import '../tuvalYerine'
import { tuvaleCiz } from '../../src/document/tuval'
import { yaziTipleriniYukle } from '../../src/document/yaziTipleri'
import { yerlestir } from '../../src/document/yerlestir'
import { type FormGorunumu, formCiz } from '../../src/form/drawing/formCizimi'
import { type FormOgrencisi, ogrenciCiz } from '../../src/form/drawing/ogrenciCizimi'
import type { FormYerlesimi } from '../../src/form/formYerlesimi'
import type { Sayfa } from './boya'

await yaziTipleriniYukle('')

const metinler = {
  baslik: ['Ad Soyad', 'Numara', 'Sınıf'],
  fotograf: 'Fotoğraf',
  kareUyarisi: 'Dıştaki karelere zarar vermeyin',
  cerceveUyarisi: 'Dış dörtgene zarar vermeyin',
  webAdresi: 'velmora.example',
  rakamlar: '0123456789',
  sagdanSola: false,
}

/** How a form was printed. */
export interface Baski extends FormGorunumu {
  /** Some prints have a frame that is only a line along its outer edge. */
  readonly inceCerceve?: boolean
  /** For whom the app has filled it in. */
  readonly ogrenci?: FormOgrencisi
}

/** In points. */
export const sayfaBoyutu = ({ sayfa }: FormYerlesimi, olcek: number) =>
  [Math.round(sayfa.genislik * olcek), Math.round(sayfa.yukseklik * olcek)] as const

/** Prints a form as the app does, as a camera sees the colours. */
export function formuBas(
  yerlesim: FormYerlesimi,
  olcek: number,
  { inceCerceve, ogrenci, ...gorunum }: Baski,
): Sayfa {
  const { disCerceve } = yerlesim
  const [genislik, yukseklik] = sayfaBoyutu(yerlesim, olcek)
  // Drawn larger first: letters are set on whole points, and small ones would stand beside their bubbles.
  const kat = Math.ceil(36 / olcek)
  const cizim = new OffscreenCanvas(genislik * kat, yukseklik * kat).getContext('2d')!
  cizim.fillStyle = '#fff'
  cizim.fillRect(0, 0, genislik * kat, yukseklik * kat)
  const [cerceve, ...gerisi] = formCiz(yerlesim, gorunum, metinler)
  const ince = { tur: 'kutu', kutu: disCerceve, kalem: { renk: '#000', kalinlik: 0.2 } } as const
  tuvaleCiz(cizim, yerlestir([inceCerceve ? ince : cerceve!, ...gerisi]), olcek * kat)
  if (ogrenci) tuvaleCiz(cizim, yerlestir(ogrenciCiz(yerlesim, ogrenci, metinler)), olcek * kat)

  const renkler = cizim.getImageData(0, 0, genislik * kat, yukseklik * kat).data
  const toplamlar = new Float64Array(genislik * yukseklik)
  for (let y = 0, i = 0; y < yukseklik * kat; y++)
    for (let x = 0; x < genislik * kat; x++, i += 4)
      toplamlar[Math.trunc(y / kat) * genislik + Math.trunc(x / kat)]! +=
        0.299 * renkler[i]! + 0.587 * renkler[i + 1]! + 0.114 * renkler[i + 2]!
  const noktalar = Uint8Array.from(toplamlar, toplam => toplam / (kat * kat))
  return { genislik, yukseklik, noktalar, olcek }
}
