import { makeAutoObservable } from 'mobx'
import { Okuma } from '../../common/Okuma'
import * as db from '../../db/kayitlar'
import type { Ogrenci, OptikForm } from '../../model/tablolar'
import type { OgrenciGrubu } from '../output/formCiktisi'
import { type OkulSinifGrubu, okulSinifGruplari, type SinifGrubu } from './okulSinifGruplari'

async function okullariOku() {
  const [okullar, ogrenciler] = await Promise.all([db.okullar.sorgula(), db.ogrenciler.sorgula()])
  return okulSinifGruplari(okullar, ogrenciler)
}

/** Which students get a sheet with their details. */
export class OgrencileriFormaYazController {
  /** Ids of students. */
  secilenler: ReadonlySet<number> = new Set()
  acikSiniflar: ReadonlySet<SinifGrubu> = new Set()
  constructor(
    readonly form: OptikForm,
    readonly okullar = new Okuma<readonly OkulSinifGrubu[]>(okullariOku),
  ) {
    makeAutoObservable(this, { form: false, okullar: false }, { deep: false, autoBind: true })
  }

  seciliOgrenciler({ ogrenciler }: SinifGrubu): readonly Ogrenci[] {
    return ogrenciler.filter(({ id }) => this.secilenler.has(id))
  }
  /** The chosen students by class. Of two schools, both may have an 8-A. */
  get gruplar(): readonly OgrenciGrubu[] {
    const siniflar = (this.okullar.deger ?? [])
      .flatMap(okul => okul.siniflar)
      .map(sinif => ({ ...sinif, ogrenciler: this.seciliOgrenciler(sinif) }))
      .filter(({ ogrenciler }) => ogrenciler.length > 0)
    const tekOkul = new Set(siniflar.map(({ okul }) => okul)).size === 1
    return siniflar.map(({ okul, ad, ogrenciler }) => ({
      ad: tekOkul ? ad : `${okul} ${ad}`,
      ogrenciler,
    }))
  }

  /** Chooses all of them, or none if all were chosen. */
  secimiDegistir(ogrenciler: readonly Ogrenci[]): void {
    const idler = ogrenciler.map(({ id }) => id)
    const kalanlar = [...this.secilenler].filter(id => !idler.includes(id))
    const hepsiSecili = idler.every(id => this.secilenler.has(id))
    this.secilenler = new Set(hepsiSecili ? kalanlar : [...kalanlar, ...idler])
  }
  sinifiAcKapat(sinif: SinifGrubu): void {
    const acik = new Set(this.acikSiniflar)
    if (!acik.delete(sinif)) acik.add(sinif)
    this.acikSiniflar = acik
  }
}
