/*
 * Keeps what is typed and ticked on the points page and writes it into the exam's answer key.
 * Texts are stored as typed and read as numbers on demand, and errors and calculations build on
 * those numbers. Each edit puts a new object into yazilan; comparing it with the one last stored
 * tells whether work is unfinished. An update checks the input first, then changes the key, and
 * only then marks the input as stored.
 */
import { makeAutoObservable } from 'mobx'
import { ondalikOku, tamSayiOku } from '../../common/alanlar/dogrulama'
import { Uyari } from '../../common/hatalar'
import type { YarimArgumani } from '../../common/katmanlar/yarimIs'
import { komut } from '../../common/komut'
import { olumluMesajGoster } from '../../common/sorular/bildirimler'
import { yazi } from '../../i18n/metinler'
import { latinRakamlaraCevir } from '../../i18n/rakamlar'
import { araligaPuanVer, araliktakiler, tekSoruPuani, toplamPuan } from '../anahtarDegisiklikleri'
import { anahtariDegistir } from '../notlar'
import type { SinavFormSeti } from '../sinavFormSeti'

/** The fields in their order. Question numbers are whole, points may have decimals. */
export const PUAN_ALANLARI = [
  { alan: 'ilkSoru', oku: tamSayiOku },
  { alan: 'sonSoru', oku: tamSayiOku },
  { alan: 'tekSoruPuani', oku: ondalikOku },
  { alan: 'toplamPuan', oku: ondalikOku },
] as const
export type PuanAlani = (typeof PUAN_ALANLARI)[number]['alan']

/**
 * Never changed in place: yarim compares by identity, so an edit has to make a new object to be
 * noticed.
 */
interface Yazilan {
  readonly metinler: Readonly<Partial<Record<PuanAlani, string>>>
  readonly dersler: readonly number[]
  readonly kitapciklar: readonly number[]
}
/**
 * The same object serves as the first yazilan and the first kaydedilen, which is why a page just
 * opened has nothing unfinished.
 */
const BOS: Yazilan = { metinler: {}, dersler: [], kitapciklar: [] }

export interface PuanGuncelleArgumani
  extends Pick<SinavFormSeti, 'sinav' | 'dersler' | 'kitapciklar'>,
    YarimArgumani<Yazilan> {}

/** Gives a range of questions the same points, in the lessons and booklets that are ticked. */
export class PuanGuncelleController {
  yazilan: Yazilan
  /**
   * Stays empty even when unfinished input is restored, so that input still counts as unsaved.
   */
  kaydedilen = BOS
  /** Fields say what is wrong with them once they were typed into, all of them after a refused update. */
  hepsiDenetlenir = false
  constructor(readonly arguman: PuanGuncelleArgumani) {
    this.yazilan = arguman.yarim ?? BOS
    // With deep observation MobX would wrap these objects in copies of its own and the identity
    // check in yarim would fail. autoBind lets the page pass methods on without their object.
    makeAutoObservable(this, { arguman: false }, { deep: false, autoBind: true })
  }

  /** What would be lost if the page ended now. */
  get yarim(): Yazilan | undefined {
    return this.yazilan === this.kaydedilen ? undefined : this.yazilan
  }
  get degerler(): Partial<Record<PuanAlani, number>> {
    return Object.fromEntries(
      PUAN_ALANLARI.map(({ alan, oku }) => [alan, oku(this.yazilan.metinler[alan] ?? '')]),
    )
  }
  hata(alan: PuanAlani): string | undefined {
    // Tested with "in" and not by content, so a field that was filled and then emptied still shows
    // its error.
    const denetlenir = this.hepsiDenetlenir || alan in this.yazilan.metinler
    return denetlenir && this.degerler[alan] === undefined ? yazi('sayisalDegerGiriniz') : undefined
  }

  yaz(alan: PuanAlani, metin: string): void {
    const metinler = { ...this.yazilan.metinler, [alan]: latinRakamlaraCevir(metin) }
    this.yazilan = { ...this.yazilan, metinler }
  }
  isaretle(liste: 'dersler' | 'kitapciklar', deger: number): void {
    const onceki = this.yazilan[liste]
    const yeni = onceki.includes(deger) ? onceki.filter(d => d !== deger) : [...onceki, deger]
    this.yazilan = { ...this.yazilan, [liste]: yeni }
  }

  /** Works out a field from the others; leaves it as it is where that makes no sense. */
  hesapla(alan: 'tekSoruPuani' | 'toplamPuan'): void {
    // A missing number becomes NaN, for which the calculation is to give undefined. For questions
    // 2 to 3 and a total of 15 the result is 7.5.
    const { ilkSoru = Number.NaN, sonSoru = Number.NaN, ...puanlar } = this.degerler
    const sonuc =
      alan === 'toplamPuan'
        ? toplamPuan(ilkSoru, sonSoru, puanlar.tekSoruPuani ?? Number.NaN)
        : tekSoruPuani(ilkSoru, sonSoru, puanlar.toplamPuan ?? Number.NaN)
    // Passing through yaz makes the result count as typed: it is unfinished work until stored.
    if (sonuc !== undefined) this.yaz(alan, `${sonuc}`)
  }

  guncelle(): Promise<void> {
    return komut('PuanGuncelleController->guncelle', async () => {
      const { sinav, dersler, kitapciklar } = this.arguman
      // Taken before anything is awaited: what is typed while the key is being stored makes
      // another object and so remains unfinished.
      const { yazilan } = this
      const { ilkSoru, sonSoru, tekSoruPuani: puan, toplamPuan: toplam } = this.degerler
      // All four fields are required, though the total isn't handed on below; it only has to be
      // readable.
      if ([ilkSoru, sonSoru, puan, toplam].includes(undefined)) {
        this.eksikleriGoster()
        throw new Uyari(yazi('gerekliAlanlariDoldurunuz'))
      }
      // An exam without lessons or booklets to choose from uses 0, the number its questions then
      // carry. Otherwise the ticks count, and none ticked is refused below.
      const aralik = {
        dersler: dersler.length > 0 ? yazilan.dersler : [0],
        kitapciklar: kitapciklar.length > 0 ? yazilan.kitapciklar : [0],
        ilkSoru: ilkSoru!,
        sonSoru: sonSoru!,
        puan: puan!,
      }
      if (aralik.dersler.length === 0) throw new Uyari(yazi('itemSecmediniz', 'ders'))
      if (aralik.kitapciklar.length === 0) throw new Uyari(yazi('itemSecmediniz', 'kitapcik'))
      // Counted inside the callback, because only there is the current key at hand.
      let adet = 0
      await anahtariDegistir(sinav.id, anahtar => {
        adet = araliktakiler(anahtar, aralik).length
        return araligaPuanVer(aralik)(anahtar)
      })
      if (adet === 0) throw new Uyari(yazi('itemBulunmuyor', 'soru'))
      this.kaydedildi(yazilan)
      olumluMesajGoster(yazi('itemGuncellendi', 'puan'))
    })
  }
  eksikleriGoster(): void {
    this.hepsiDenetlenir = true
  }
  /**
   * A method of its own so that the change runs as a MobX action; after an await, guncelle is no
   * longer inside one.
   */
  kaydedildi(yazilan: Yazilan): void {
    this.kaydedilen = yazilan
  }
}
