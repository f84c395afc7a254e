/*
 * Turns a choice of students into the named groups that the output code takes. Schools and
 * students are read together through an `Okuma`, while `secim` holds who is chosen; `gruplar` is
 * computed from both, so it follows a finished reading as well as each change of the choice.
 */
import { makeAutoObservable } from 'mobx'
import { Okuma } from '../../common/Okuma'
import * as db from '../../db/kayitlar'
import type { OptikForm } from '../../model/tablolar'
import { OgrenciSecimi } from '../../school/sinifSecimi/OgrenciSecimi'
import { type OkulSinifGrubu, okulSinifGruplari } from '../../school/sinifSecimi/okulSinifGruplari'
import type { OgrenciGrubu } from '../output/formCiktisi'

async function okullariOku() {
  const [okullar, ogrenciler] = await Promise.all([db.okullar.sorgula(), db.ogrenciler.sorgula()])
  return okulSinifGruplari(okullar, ogrenciler)
}

/** Which students get a sheet with their details. */
export class OgrencileriFormaYazController {
  readonly secim = new OgrenciSecimi()
  constructor(
    readonly form: OptikForm,
    readonly okullar = new Okuma<readonly OkulSinifGrubu[]>(okullariOku),
  ) {
    makeAutoObservable(
      this,
      { form: false, okullar: false, secim: false },
      { deep: false, autoBind: true },
    )
  }

  /** The chosen students by class. Of two schools, both may have an 8-A. */
  get gruplar(): readonly OgrenciGrubu[] {
    // Until the reading has a value there are no schools, hence no groups.
    const siniflar = (this.okullar.deger ?? [])
      .flatMap(okul => okul.siniflar)
      .map(sinif => ({ ...sinif, ogrenciler: this.secim.seciliOgrenciler(sinif) }))
      .filter(({ ogrenciler }) => ogrenciler.length > 0)
    // Only schools with a chosen student count: 8-A chosen in just one of two schools stays "8-A".
    const tekOkul = new Set(siniflar.map(({ okul }) => okul)).size === 1
    return siniflar.map(({ okul, ad, ogrenciler }) => ({
      ad: tekOkul ? ad : `${okul} ${ad}`,
      ogrenciler,
    }))
  }
}
