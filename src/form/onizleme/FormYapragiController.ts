import { autorun, computedStruct, makeAutoObservable, reaction } from 'mobx'
import type { KeyboardEvent, PointerEvent } from 'react'
import { Okuma } from '../../common/Okuma'
import {
  type Gorunum,
  gorunenBolge,
  parmaklarlaTasi,
  sigdir,
  sinirla,
  yakinlastir,
} from '../../common/resim/yakinlastirma'
import { type Cizim, cizimiGoster } from '../../document/belge'
import type { Boyut, Kutu, Nokta } from '../../document/kutu'
import type { OptikForm } from '../../model/tablolar'
import { ciktiSecenekleriOku, formCiktiAyarlari } from '../ciktiAyarlari/formCiktiAyarlari'
import { type FormYerlesimi, formYerlesimiOlustur } from '../formYerlesimi'
import { bosFormCizimi } from '../output/formCiktisi'

interface Resim {
  readonly form: OptikForm
  readonly piksel: ImageBitmap
  /** The part of the sheet that it shows, and how large. */
  readonly bolge: Kutu
  readonly olcek: number
}

/** In points of the screen. */
const KENAR_BOSLUGU = 200
const TUS_ADIMI = 60
const TUS_CARPANI = 1.25
const OKLAR: Readonly<Record<string, readonly [x: number, y: number]>> = {
  ArrowLeft: [1, 0],
  ArrowRight: [-1, 0],
  ArrowUp: [0, 1],
  ArrowDown: [0, -1],
}
/** While the sheet moves, its sharp part is drawn anew in such steps, in milliseconds. */
const KESKINLESTIRME = 120

interface YaprakSecenekleri {
  /** The part of the sheet that is shown; all of it unless told. */
  readonly parca?: (yerlesim: FormYerlesimi) => Kutu
  /** Stands among other things: it fills its place, and a page that scrolls goes on past it. */
  readonly yerlesik?: true
}

/** Gives a picture back as soon as another takes its place: while a sheet moves there are several each second. */
function resimOkumasi(ciz: () => Promise<Resim | undefined>): Okuma<Resim | undefined> {
  let sonNo = 0
  let son: Resim | undefined
  return new Okuma(async () => {
    const no = ++sonNo
    const resim = await ciz()
    if (no === sonNo) {
      son?.piksel.close()
      son = resim
    } else resim?.piksel.close()
    return resim
  })
}

/**
 * A sheet that can be moved and enlarged. The whole of it is drawn as large as it fits; enlarged, what is seen
 * of it is drawn once more and sharp. A whole sheet of that sharpness would take 70 MB. Lengths are pixels of
 * the screen.
 */
export class FormYapragiController {
  ekran: Boyut | undefined
  /** Undefined as long as the whole sheet is seen. */
  secilenGorunum: Gorunum | undefined
  readonly tumu: Okuma<Resim | undefined>
  /** Nothing while the whole sheet is seen. */
  readonly yakini: Okuma<Resim | undefined>
  readonly #parmaklar = new Map<number, Nokta>()
  readonly #secenekler: YaprakSecenekleri
  /** `formuGetir` may answer another one each time: then it is drawn anew. */
  constructor(
    readonly formuGetir: () => OptikForm,
    secenekler: YaprakSecenekleri = {},
  ) {
    this.#secenekler = secenekler
    makeAutoObservable(
      this,
      {
        formuGetir: false,
        tumu: false,
        yakini: false,
        parca: computedStruct,
        sayfa: computedStruct,
      },
      { deep: false, autoBind: true },
    )
    // Nothing before the canvas stands. Then it is drawn while React is still at work.
    this.tumu = resimOkumasi(async () => this.sigan && this.#ciz(this.sayfa, this.sigan.olcek))
    this.yakini = resimOkumasi(async () => {
      const { gorunenParca, gorunum } = this
      return gorunenParca && this.#ciz(gorunenParca, gorunum!.olcek)
    })
  }

  get form(): OptikForm {
    return this.formuGetir()
  }
  get parca(): Kutu {
    const yerlesim = formYerlesimiOlustur(this.form, formCiktiAyarlari.kenarBosluk.oku())
    return this.#secenekler.parca?.(yerlesim) ?? yerlesim.sayfa
  }
  /** What is shown, measured from its own corner. */
  get sayfa(): Kutu {
    return { ...this.parca, x: 0, y: 0 }
  }
  /** The blank sheet. Settings, texts and numerals are read on the way: whatever of them changes draws it anew. */
  get cizim(): Cizim {
    return bosFormCizimi(this.form, ciktiSecenekleriOku())
  }
  /** The drawing that has failed, to be tried again. */
  get cizilemeyen(): Okuma<unknown> | undefined {
    return [this.tumu, this.yakini].find(({ hata }) => hata !== undefined)
  }
  /** Whether what is seen shows the form as it is now. */
  get guncel(): boolean {
    const { form, tumu, yakini, gorunenParca } = this
    return tumu.deger?.form === form && (!gorunenParca || yakini.deger?.form === form)
  }
  get sigan(): Gorunum | undefined {
    return this.ekran && sigdir(this.sayfa, this.ekran)
  }
  get gorunum(): Gorunum | undefined {
    return this.secilenGorunum ?? this.sigan
  }

  /** Enlarged, the part of the sheet that is on the screen. */
  get gorunenParca(): Kutu | undefined {
    const { gorunum, sigan, ekran, sayfa } = this
    if (!gorunum || !sigan || !ekran || gorunum.olcek <= sigan.olcek) return undefined
    const bolge = gorunenBolge(gorunum, sayfa, ekran)
    return bolge.genislik > 0 && bolge.yukseklik > 0 ? bolge : undefined
  }

  /** To be called from the canvas's ref. */
  baslat(tuval: HTMLCanvasElement): () => void {
    const boyutIzleyici = new ResizeObserver(() => this.boyutuAl(tuval))
    boyutIzleyici.observe(tuval)
    this.boyutuAl(tuval)
    tuval.addEventListener('wheel', this.tekerlek, { passive: false })
    const birakanlar = [
      reaction(() => [this.cizim, this.sigan], this.tumu.yenile, { fireImmediately: true }),
      reaction(() => [this.cizim, this.gorunenParca, this.gorunum], this.yakini.yenile, {
        // What has changed on the sheet is sharp at once.
        scheduler: ciz =>
          setTimeout(ciz, this.yakini.deger?.form === this.form ? KESKINLESTIRME : 0),
      }),
      autorun(() => this.#boya(tuval), { scheduler: requestAnimationFrame }),
    ]
    return () => {
      boyutIzleyici.disconnect()
      for (const birak of birakanlar) birak()
    }
  }
  boyutuAl(tuval: HTMLCanvasElement): void {
    const { width, height } = tuval.getBoundingClientRect()
    const genislik = Math.round(width * devicePixelRatio)
    const yukseklik = Math.round(height * devicePixelRatio)
    // The observer also tells the size that is known.
    const ayni = genislik === this.ekran?.genislik && yukseklik === this.ekran.yukseklik
    if (!ayni && genislik && yukseklik) this.ekran = { genislik, yukseklik }
  }

  async #ciz(bolge: Kutu, olcek: number): Promise<Resim> {
    const { form, parca, cizim } = this
    const yeri = { ...bolge, x: parca.x + bolge.x, y: parca.y + bolge.y }
    return { form, bolge, olcek, piksel: await cizimiGoster(cizim, olcek, yeri) }
  }
  #boya(tuval: HTMLCanvasElement) {
    if (this.ekran && this.gorunum) this.resmet(tuval, this.gorunum, this.ekran)
  }
  /** Paints onto a canvas of this size what has been drawn. */
  resmet(tuval: HTMLCanvasElement, gorunum: Gorunum, boyut: Boyut): void {
    const [tumu, yakini] = [this.tumu.deger, this.yakini.deger]
    if (!tumu) return
    // Also clears the canvas.
    tuval.width = boyut.genislik
    tuval.height = boyut.yukseklik
    const kalem = tuval.getContext('2d')!
    kalem.imageSmoothingQuality = 'high'
    for (const { piksel, bolge, olcek } of this.gorunenParca && yakini ? [tumu, yakini] : [tumu]) {
      const oran = gorunum.olcek / olcek
      kalem.drawImage(
        piksel,
        // On whole pixels, or the sheet gets blurred.
        Math.round(gorunum.x + bolge.x * gorunum.olcek),
        Math.round(gorunum.y + bolge.y * gorunum.olcek),
        piksel.width * oran,
        piksel.height * oran,
      )
    }
  }

  #gorunumuDegistir(degistir: (gorunum: Gorunum, sigan: Gorunum, ekran: Boyut) => Gorunum) {
    const { ekran, gorunum, sigan, sayfa } = this
    if (!ekran || !gorunum || !sigan) return
    const yeni = degistir(gorunum, sigan, ekran)
    const { yerlesik } = this.#secenekler
    const bosluk = yerlesik ? 0 : KENAR_BOSLUGU * devicePixelRatio
    this.secilenGorunum =
      yerlesik && yeni.olcek <= sigan.olcek ? undefined : sinirla(yeni, sayfa, ekran, bosluk)
  }
  /** Answers whether there was anything to move. */
  kaydir(x: number, y: number): boolean {
    const once = this.secilenGorunum
    if (once || !this.#secenekler.yerlesik)
      this.#gorunumuDegistir(gorunum => ({ ...gorunum, x: gorunum.x - x, y: gorunum.y - y }))
    return once?.x !== this.secilenGorunum?.x || once?.y !== this.secilenGorunum?.y
  }

  parmakBasti(olay: PointerEvent<HTMLElement>): void {
    olay.currentTarget.setPointerCapture(olay.pointerId)
    this.parmagiIzle(olay)
  }
  /** Notes where a finger is, while the sheet stays. */
  parmagiIzle(olay: PointerEvent<HTMLElement>): void {
    this.#parmaklar.set(olay.pointerId, ekranYeri(olay))
  }
  parmakOynadi(olay: PointerEvent<HTMLElement>): void {
    if (!this.#parmaklar.has(olay.pointerId)) return
    const once = [...this.#parmaklar.values()]
    this.parmagiIzle(olay)
    const sonra = [...this.#parmaklar.values()]
    this.#gorunumuDegistir((gorunum, sigan) => parmaklarlaTasi(gorunum, once, sonra, sigan))
  }
  parmakKalkti({ pointerId }: PointerEvent<HTMLElement>): void {
    this.#parmaklar.delete(pointerId)
  }
  /** Two fingers on a touchpad come as a wheel turned with the control key. */
  tekerlek(olay: WheelEvent): void {
    const { deltaX, deltaY, ctrlKey } = olay
    if (ctrlKey)
      this.#gorunumuDegistir((gorunum, sigan) =>
        yakinlastir(gorunum, Math.exp(-deltaY / 100), ekranYeri(olay), sigan),
      )
    else if (!this.kaydir(deltaX, deltaY) && this.#secenekler.yerlesik) return
    olay.preventDefault()
  }
  tusaBasildi(olay: KeyboardEvent): void {
    const ok = OKLAR[olay.key]
    const carpan = { '+': TUS_CARPANI, '=': TUS_CARPANI, '-': 1 / TUS_CARPANI }[olay.key]
    if (ok) {
      const adim = TUS_ADIMI * devicePixelRatio
      this.#gorunumuDegistir(gorunum => ({
        ...gorunum,
        x: gorunum.x + ok[0] * adim,
        y: gorunum.y + ok[1] * adim,
      }))
    } else if (carpan)
      this.#gorunumuDegistir((gorunum, sigan, { genislik, yukseklik }) =>
        yakinlastir(gorunum, carpan, { x: genislik / 2, y: yukseklik / 2 }, sigan),
      )
    else if (olay.key === '0') this.secilenGorunum = undefined
    else return
    olay.preventDefault()
  }
}

/** Where on the canvas something happened. */
export function ekranYeri({
  currentTarget,
  clientX,
  clientY,
}: {
  currentTarget: EventTarget | null
  clientX: number
  clientY: number
}): Nokta {
  const { left, top } = (currentTarget as Element).getBoundingClientRect()
  return { x: (clientX - left) * devicePixelRatio, y: (clientY - top) * devicePixelRatio }
}
