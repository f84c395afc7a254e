/*
 * Keeps the number of students per school next to the school list and words the questions before
 * deleting and merging. Reading the list refreshes the counts, and rows, sorting and the question
 * before deleting use them.
 */
import { makeAutoObservable, runInAction } from 'mobx'
import { grupla } from '../../common/grupla'
import { ogrenciler, okullar } from '../../db/kayitlar'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { KayitListe } from '../../lists/KayitListe'
import type { Okul } from '../../model/tablolar'
import { okulListesiTanimi } from './okulListesiTanimi'

/** What the school list knows beyond its records. */
export class OkulListesiController {
  ogrenciSayilari: ReadonlyMap<number, number> = new Map()
  readonly liste: KayitListe<Okul>
  constructor() {
    // `autoBind` is needed because methods are passed on bare, as in `some(this.ogrenciSayisi)`.
    // It has to run before the list definition picks them up.
    makeAutoObservable(this, { liste: false }, { deep: false, autoBind: true })
    this.liste = new KayitListe(okulListesiTanimi(this))
  }

  ogrenciSayisi({ id }: Okul): number {
    // A school without students may be missing from the counts.
    return this.ogrenciSayilari.get(id) ?? 0
  }

  async okullariOku(): Promise<readonly Okul[]> {
    const [kayitlar, sayilar] = await Promise.all([okullar.sorgula(), ogrenciler.sayilar('okulId')])
    // After an `await` the action is over, so the change needs its own.
    runInAction(() => {
      this.ogrenciSayilari = sayilar
    })
    return kayitlar
  }

  async silmeSorusu(silinecekler: readonly Okul[]): Promise<string | undefined> {
    return silinecekler.some(this.ogrenciSayisi)
      ? yazi('itemAltindaOgrencilerVar', this.liste.oge)
      : undefined
  }

  /** Of two students with one number, a scanned paper fits both. */
  async birlestirmeSorusu(birlesecekler: readonly Okul[]): Promise<string> {
    const okulId = birlesecekler.map(({ id }) => id)
    const numaralar = grupla(await ogrenciler.sorgula({ okulId }), ({ numara }) => numara)
    // Counts numbers, not students, and skips 0: 7, 7, 0, 0 gives 1.
    const tekrarlar = [...numaralar].filter(([numara, { length }]) => numara && length > 1).length
    return [
      yazi('okullariBirlestirUyari'),
      ...(tekrarlar > 0 ? [`${yazi('ayniNumaralar')}: ${yerelRakamliMetin(tekrarlar)}`] : []),
    ].join('\n\n')
  }
}
