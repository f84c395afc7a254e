import { makeAutoObservable, runInAction } from 'mobx'
import { Uyari } from '../../common/hatalar'
import { komut } from '../../common/komut'
import { acilirResim } from '../../common/resim/buyukDosya'
import { type Renk, renkSec } from '../../common/sorular/renkSec'
import { DosyaVerisi } from '../../document/dosyalar'
import type { Nokta } from '../../document/kutu'
import { yazi } from '../../i18n/metinler'

const KIRMIZI: Renk = [244, 67, 54]
/** In points, while the whole picture is seen on a phone. */
const KALEM = 5
const TELEFON = { genislik: 360, yukseklik: 560 }
/** Support gets large pictures so wide; small ones stay as they are. */
const GIDEN_GENISLIK = 400
const KUCULTME_SINIRI = 410

export interface KalemCizgisi {
  readonly renk: Renk
  /** In the picture's own pixels, as SVG and canvas read it. */
  readonly yol: string
}

const yuvarla = ({ x, y }: Nokta) => `${Math.round(x * 10) / 10} ${Math.round(y * 10) / 10}`

export class ResimIsaretlemeController {
  resim: ImageBitmap | undefined
  cizgiler: readonly KalemCizgisi[] = []
  renk = KIRMIZI
  /** One finger moves the picture in place of drawing. */
  tasiniyor = false
  constructor(readonly dosya: DosyaVerisi) {
    makeAutoObservable(this, { dosya: false }, { deep: false, autoBind: true })
  }
  /** Answers whether it is a picture. */
  async resmiYukle(): Promise<boolean> {
    const resim = await komut('ResimIsaretleme->resmiYukle', async () => {
      const { icerik, tamAd } = this.dosya
      await acilirResim(new File([icerik], tamAd))
      return createImageBitmap(icerik).catch(() => {
        throw new Uyari(yazi('itemGecersiz', 'resim'))
      })
    })
    runInAction(() => {
      this.resim = resim
    })
    return resim !== undefined
  }
  get kalinlik(): number {
    const { width, height } = this.resim!
    return KALEM * Math.max(width / TELEFON.genislik, height / TELEFON.yukseklik)
  }

  cizgiBasla(nokta: Nokta): void {
    // A tap alone leaves a dot.
    this.cizgiler = [...this.cizgiler, { renk: this.renk, yol: `M${yuvarla(nokta)}l.1 0` }]
  }
  cizgiSurdur(nokta: Nokta): void {
    const son = this.cizgiler.at(-1)
    if (son) this.cizgiler = this.cizgiler.with(-1, { ...son, yol: `${son.yol}L${yuvarla(nokta)}` })
  }
  /** A second finger has come: the first didn't mean to draw. */
  cizgiBirak(): void {
    this.cizgiler = this.cizgiler.slice(0, -1)
  }
  temizle(): void {
    this.cizgiler = []
  }
  tasimayiDegistir(): void {
    this.tasiniyor = !this.tasiniyor
  }
  async renkDegistir(): Promise<void> {
    const renk = await renkSec(this.renk)
    runInAction(() => {
      this.renk = renk ?? this.renk
      this.tasiniyor = false
    })
  }

  /** The picture with what was drawn on it. */
  disariAktar(): Promise<DosyaVerisi | undefined> {
    return komut('ResimIsaretleme->disariAktar', async () => {
      const { width, height } = this.resim!
      const olcek = width < KUCULTME_SINIRI ? 1 : GIDEN_GENISLIK / width
      const tuval = new OffscreenCanvas(
        Math.round(width * olcek),
        Math.max(1, Math.round(height * olcek)),
      )
      const kalem = tuval.getContext('2d')!
      kalem.imageSmoothingQuality = 'high'
      kalem.scale(olcek, olcek)
      kalem.drawImage(this.resim!, 0, 0)
      kalem.lineWidth = this.kalinlik
      kalem.lineCap = 'round'
      kalem.lineJoin = 'round'
      for (const { renk, yol } of this.cizgiler) {
        kalem.strokeStyle = `rgb(${renk})`
        kalem.stroke(new Path2D(yol))
      }
      return new DosyaVerisi(this.dosya.ad, 'png', await tuval.convertToBlob())
    })
  }
}
