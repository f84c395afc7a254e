import { autorun, computedStruct, makeAutoObservable, when } from 'mobx'
import type { FocusEvent, KeyboardEvent, MouseEvent, PointerEvent } from 'react'
import { hataKaydet } from '../../../common/hatalar'
import { uyariGoster } from '../../../common/sorular/bildirimler'
import { cizimiGoster } from '../../../document/belge'
import { type Boyut, type Kutu, kutuMerkezi, type Nokta } from '../../../document/kutu'
import { yazi } from '../../../i18n/metinler'
import type { OptikForm } from '../../../model/tablolar'
import { ciktiSecenekleriOku } from '../../ciktiAyarlari/formCiktiAyarlari'
import {
  type FormOgesi,
  formKusurlari,
  formOgeleri,
  izgaraBoyutu,
  ogeAdi,
  ogeKutusu,
} from '../../formKusurlari'
import { kusurMetni } from '../../kusurMetni'
import { ekranYeri, FormYapragiController } from '../../onizleme/FormYapragiController'
import { bosFormCizimi } from '../../output/formCiktisi'
import { birakilanYer, gorunenKutu, ogeyiYaz, yakalananOge } from '../yerlesim'

/** What the board tells of. */
export interface TahtaIslemleri {
  /** The form without what isn't drawn on its grid: it is drawn anew whenever another one comes. */
  readonly form: () => OptikForm
  readonly tasi: (oge: FormOgesi, yer: Nokta) => void
  readonly sec: (oge: FormOgesi) => void
}

/** Something lifted from the sheet, or let go but not drawn in its new place yet. */
interface Tasinan {
  readonly oge: FormOgesi
  /** Its corner, and where the finger holds it. */
  readonly yer: Nokta
  readonly tutulan: Nokta
  readonly birakildi?: true
}

/** How long a finger rests before it lifts, in milliseconds, and how far it may tremble, in points. */
const KALDIRMA_SURESI = 300
const TITREME = 10
/** Near the edge of the screen the page moves along: from here on, and so much a frame. */
const KENAR = 56
const KENAR_HIZI = 8
const OKLAR: Readonly<Record<string, Nokta>> = {
  ArrowLeft: { x: -1, y: 0 },
  ArrowRight: { x: 1, y: 0 },
  ArrowUp: { x: 0, y: -1 },
  ArrowDown: { x: 0, y: 1 },
}

/** Moves what stands on a form, by finger, mouse and keys. Lengths are in cells of its grid. */
export class TahtaController {
  readonly yaprak: FormYapragiController
  tasinan: Tasinan | undefined
  #basilan: { oge: FormOgesi; no: number; x: number; y: number; fare: boolean } | undefined
  #sayac: ReturnType<typeof setTimeout> | undefined
  /** Where the finger is. */
  #parmak: Parameters<typeof ekranYeri>[0] | undefined
  #parmaklar = new Set<number>()
  #oynadi = false
  #kayar = false
  constructor(readonly islemler: TahtaIslemleri) {
    this.yaprak = new FormYapragiController(islemler.form, {
      parca: yerlesim => yerlesim.isaretBolgesi,
      yerlesik: true,
    })
    makeAutoObservable(
      this,
      { yaprak: false, islemler: false, hedef: computedStruct, kusurMetinleri: computedStruct },
      { deep: false, autoBind: true },
    )
  }

  get izgara(): Boyut {
    return izgaraBoyutu(this.islemler.form())
  }
  get kaldirilan(): FormOgesi | undefined {
    return this.tasinan?.oge
  }
  get havadaMi(): boolean {
    return this.tasinan !== undefined && !this.tasinan.birakildi
  }
  /** The cells that it would take now. */
  get hedef(): Nokta | undefined {
    const { tasinan } = this
    return tasinan && birakilanYer(this.islemler.form(), ogeKutusu(tasinan.oge), tasinan.yer)
  }
  get ogeler(): readonly FormOgesi[] {
    return formOgeleri(this.islemler.form())
  }
  /** What is wrong with each, by its id, as if what is lifted were let go now. */
  get kusurMetinleri(): ReadonlyMap<number, string> {
    const { kaldirilan, hedef } = this
    const form = this.islemler.form()
    const kusurlar = formKusurlari(
      kaldirilan && hedef ? ogeyiYaz(form, { ...kaldirilan, ...hedef }) : form,
    )
    const metinler = new Map<number, string>()
    for (const kusur of kusurlar)
      for (const { id } of kusur.ogeler)
        metinler.set(id, [metinler.get(id), kusurMetni(kusur)].filter(Boolean).join('. '))
    return metinler
  }
  /** Where a box is seen on the board, in shares of its size. */
  ekranda({ x, y, genislik, yukseklik }: Kutu): Kutu {
    const { gorunum, ekran } = this.yaprak
    if (!gorunum || !ekran) return { x: 0, y: 0, genislik: 0, yukseklik: 0 }
    return {
      x: (gorunum.x + x * gorunum.olcek) / ekran.genislik,
      y: (gorunum.y + y * gorunum.olcek) / ekran.yukseklik,
      genislik: (genislik * gorunum.olcek) / ekran.genislik,
      yukseklik: (yukseklik * gorunum.olcek) / ekran.yukseklik,
    }
  }
  kutusu(oge: FormOgesi): Kutu {
    return gorunenKutu(this.islemler.form(), ogeKutusu(oge))
  }
  /** To be called from the ref of the canvas that shows what is lifted. */
  tasinaniGoster(tuval: HTMLCanvasElement): () => void {
    this.#kopyala(tuval)
    return this.#yerineTasi(tuval, () => this.tasinan?.yer)
  }
  /** The same for what outlines the cells that it will take. */
  hedefiGoster(cerceve: HTMLElement | null): (() => void) | undefined {
    return cerceve ? this.#yerineTasi(cerceve, () => this.hedef) : undefined
  }
  /** Past React, which takes half of a frame's time on a cheap phone. */
  #yerineTasi({ style }: HTMLElement, yerBul: () => Nokta | undefined) {
    const birak = autorun(() => {
      const yer = yerBul()
      if (!this.kaldirilan || !yer) return
      const { x, y, genislik, yukseklik } = this.ekranda({
        ...this.kutusu(this.kaldirilan),
        ...yer,
      })
      style.transform = `translate(${(x / genislik) * 100}%, ${(y / yukseklik) * 100}%)`
    })
    return () => {
      birak()
      style.transform = ''
    }
  }
  /** Cuts what is lifted out of the sheet, no larger than the screen. */
  #kopyala(tuval: HTMLCanvasElement) {
    const { tasinan, yaprak } = this
    const { gorunum, ekran } = yaprak
    if (!tasinan || !gorunum || !ekran) return
    const { x, y, genislik, yukseklik } = this.kutusu(tasinan.oge)
    const sigan = Math.min(ekran.genislik / genislik, ekran.yukseklik / yukseklik)
    const olcek = Math.min(gorunum.olcek, sigan)
    const boyut = {
      genislik: Math.round(genislik * olcek),
      yukseklik: Math.round(yukseklik * olcek),
    }
    yaprak.resmet(tuval, { olcek, x: -x * olcek, y: -y * olcek }, boyut)
    if (this.kusurMetinleri.has(tasinan.oge.id))
      this.#ustundekiniSil(tuval, tasinan.oge, olcek).catch(hata => hataKaydet(hata, 'Tahta'))
  }
  /** What lies over it would seem to be lifted too. */
  async #ustundekiniSil(tuval: HTMLCanvasElement, oge: FormOgesi, olcek: number) {
    const bos = { ...this.islemler.form(), alanlar: [], bilgilendirmeAlanlari: [] }
    const { parca } = this.yaprak
    const kutu = this.kutusu(oge)
    const yeri = { ...kutu, x: parca.x + kutu.x, y: parca.y + kutu.y }
    const cizim = bosFormCizimi(ogeyiYaz(bos, oge), ciktiSecenekleriOku())
    const resim = await cizimiGoster(cizim, olcek, yeri)
    tuval.getContext('2d')!.drawImage(resim, 0, 0)
    resim.close()
  }

  /** To be called from the board's ref. */
  baslat(tahta: HTMLElement | null): (() => void) | undefined {
    if (!tahta) return undefined
    const birakan = new AbortController()
    const dinle = { signal: birakan.signal, passive: false }
    // Once the page has begun to scroll nothing can hold it back: it has to be told before.
    tahta.addEventListener(
      'touchmove',
      olay => (this.tasinan || olay.touches.length > 1) && olay.preventDefault(),
      dinle,
    )
    tahta.addEventListener('wheel', this.yaprak.tekerlek, dinle)
    // A long press has its own meaning here.
    tahta.addEventListener('contextmenu', olay => olay.preventDefault(), dinle)
    // As when a call comes in.
    for (const ad of ['blur', 'visibilitychange']) window.addEventListener(ad, this.vazgec, dinle)
    document.addEventListener('keydown', this.vazgecTusu, { ...dinle, capture: true })
    return () => {
      birakan.abort()
      clearTimeout(this.#sayac)
    }
  }

  #hucre(olay: Parameters<typeof ekranYeri>[0]): Nokta {
    const { x, y, olcek } = this.yaprak.gorunum!
    const yer = ekranYeri(olay)
    return { x: (yer.x - x) / olcek, y: (yer.y - y) / olcek }
  }
  #bul(olay: Parameters<typeof ekranYeri>[0]): FormOgesi | undefined {
    const { gorunum } = this.yaprak
    if (!gorunum) return undefined
    const kutular = this.ogeler.map(oge => ({ oge, kutu: this.kutusu(oge) }))
    return yakalananOge(kutular, this.#hucre(olay), gorunum.olcek / devicePixelRatio)
  }

  basildi(olay: PointerEvent<HTMLElement>): void {
    const { pointerId: no, clientX: x, clientY: y, pointerType } = olay
    this.#parmaklar.add(no)
    this.#oynadi = false
    this.yaprak.parmakBasti(olay)
    // Also what was let go and isn't drawn yet, and by a second finger what is held.
    this.vazgec()
    const oge = this.#parmaklar.size === 1 && olay.button === 0 ? this.#bul(olay) : undefined
    if (!oge) return
    this.#parmak = yeriniTut(olay)
    this.#basilan = { oge, no, x, y, fare: pointerType === 'mouse' }
    if (pointerType !== 'mouse') this.#sayac = setTimeout(this.kaldir, KALDIRMA_SURESI)
  }
  kaldir(): void {
    if (!this.#basilan || !this.#parmak || !this.yaprak.gorunum) return
    const { oge } = this.#basilan
    const { x, y } = this.#hucre(this.#parmak)
    const kutu = this.kutusu(oge)
    this.tasinan = { oge, yer: kutu, tutulan: { x: x - kutu.x, y: y - kutu.y } }
  }
  oynadi(olay: PointerEvent<HTMLElement>): void {
    const basilan = this.#basilan
    if (this.havadaMi) {
      if (basilan?.no !== olay.pointerId) return
      this.yaprak.parmagiIzle(olay)
      this.#parmak = yeriniTut(olay)
      this.#oynadi = true
      this.#izle()
      if (!this.#kayar) this.kenardaKaydir()
      return
    }
    const uzaklik = basilan ? Math.hypot(olay.clientX - basilan.x, olay.clientY - basilan.y) : 0
    if (basilan?.fare && uzaklik > 2) {
      this.kaldir()
      return
    }
    if (uzaklik > TITREME) this.#birak()
    if (!basilan?.fare) this.yaprak.parmakOynadi(olay)
  }
  #izle() {
    if (!this.tasinan || !this.#parmak) return
    const { x, y } = this.#hucre(this.#parmak)
    const { tutulan } = this.tasinan
    this.tasinan = { ...this.tasinan, yer: { x: x - tutulan.x, y: y - tutulan.y } }
  }
  kalkti(olay: PointerEvent<HTMLElement>): void {
    this.#parmaklar.delete(olay.pointerId)
    this.yaprak.parmakKalkti(olay)
    const { tasinan, hedef } = this
    this.#birak()
    if (!tasinan || !hedef || tasinan.birakildi) return
    if (olay.type === 'pointercancel') {
      this.vazgec()
      return
    }
    this.yerlestir(tasinan.oge, hedef)
    // Its picture stays where it was let go until the sheet has been drawn with it.
    this.tasinan = { ...tasinan, yer: hedef, birakildi: true }
    when(() => this.yaprak.guncel || !!this.yaprak.cizilemeyen, this.cizildi)
  }
  cizildi(): void {
    if (this.tasinan?.birakildi) this.tasinan = undefined
  }
  yerlestir(oge: FormOgesi, yer: Nokta): void {
    const { genislik, yukseklik } = ogeKutusu(oge)
    if (genislik > this.izgara.genislik || yukseklik > this.izgara.yukseklik)
      uyariGoster(yazi('itemAlanaSigmiyor', ogeAdi(oge)))
    if (yer.x !== oge.x || yer.y !== oge.y) this.islemler.tasi(oge, yer)
  }
  #birak() {
    clearTimeout(this.#sayac)
    this.#basilan = undefined
  }
  /** Puts back what is lifted. */
  vazgec(): void {
    this.#birak()
    this.tasinan = undefined
  }
  vazgecTusu(olay: globalThis.KeyboardEvent): void {
    if (olay.key !== 'Escape' || !this.tasinan) return
    olay.stopPropagation()
    olay.preventDefault()
    this.vazgec()
  }
  kenardaKaydir(): void {
    const parmak = this.#parmak
    this.#kayar = false
    if (!this.havadaMi || !parmak) return
    const tahta = parmak.currentTarget as Element
    const sayfa = tahta.closest('main')
    if (!sayfa) return
    const t = tahta.getBoundingClientRect()
    const s = sayfa.getBoundingClientRect()
    const itme = (yer: number, bas: number, son: number) =>
      KENAR_HIZI * (Number(yer > son - KENAR) - Number(yer < bas + KENAR))
    const x = itme(parmak.clientX, Math.max(t.left, s.left), Math.min(t.right, s.right))
    const y = itme(parmak.clientY, Math.max(t.top, s.top), Math.min(t.bottom, s.bottom))
    const sayfaninki = itme(parmak.clientY, s.top, s.bottom)
    if (!x && !y && !sayfaninki) return
    if (!this.yaprak.kaydir(x * devicePixelRatio, y * devicePixelRatio))
      sayfa.scrollTop += sayfaninki
    this.#izle()
    this.#kayar = true
    requestAnimationFrame(this.kenardaKaydir)
  }

  dokunuldu(olay: MouseEvent<HTMLElement>): void {
    // After a move the browser tells of a tap all the same.
    const parmakla = olay.detail > 0
    if (parmakla && this.#oynadi) return
    const oge = parmakla ? this.#bul(olay) : this.#odaktaki(olay)
    if (oge) this.islemler.sec(oge)
  }
  #odaktaki({ target }: { target: EventTarget }): FormOgesi | undefined {
    const sira = (target as HTMLElement).dataset.sira
    return sira === undefined ? undefined : this.ogeler[Number(sira)]
  }
  /** Enlarged, the sheet follows the keyboard. */
  odaklandi(olay: FocusEvent<HTMLElement>): void {
    const oge = this.#odaktaki(olay)
    const { ekran } = this.yaprak
    if (!oge || !ekran || !olay.target.matches(':focus-visible')) return
    const { x, y } = kutuMerkezi(this.ekranda(this.kutusu(oge)))
    const gorunur = x > 0 && x < 1 && y > 0 && y < 1
    if (!gorunur) this.yaprak.kaydir((x - 0.5) * ekran.genislik, (y - 0.5) * ekran.yukseklik)
  }
  tuslandi(olay: KeyboardEvent<HTMLElement>): void {
    const ok = OKLAR[olay.key]
    const oge = this.#odaktaki(olay)
    if (!ok || !oge) {
      if (!ok) this.yaprak.tusaBasildi(olay)
      return
    }
    olay.preventDefault()
    const yer = { x: oge.x + ok.x, y: oge.y + ok.y }
    this.yerlestir(oge, birakilanYer(this.islemler.form(), ogeKutusu(oge), yer))
  }
}

/** React's event has lost its element by the time a timer asks for it. */
const yeriniTut = ({ currentTarget, clientX, clientY }: PointerEvent<HTMLElement>) => ({
  currentTarget,
  clientX,
  clientY,
})
