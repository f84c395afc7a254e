import { makeAutoObservable } from 'mobx'
import type { Ogrenci } from '../../model/tablolar'
import type { SinifGrubu } from './okulSinifGruplari'

/** Which students are ticked, and which classes show theirs. */
export class OgrenciSecimi {
  /** Ids of students. */
  secilenler: ReadonlySet<number> = new Set()
  acikSiniflar: ReadonlySet<SinifGrubu> = new Set()
  constructor(readonly secilebilirMi: (ogrenci: Ogrenci) => boolean = () => true) {
    makeAutoObservable(this, { secilebilirMi: false }, { deep: false, autoBind: true })
  }

  sec(idler: readonly number[]): void {
    this.secilenler = new Set(idler)
  }

  seciliOgrenciler({ ogrenciler }: SinifGrubu): readonly Ogrenci[] {
    return ogrenciler.filter(({ id }) => this.secilenler.has(id))
  }
  /** Chooses all of them that can be, or none if all were chosen. */
  secimiDegistir(ogrenciler: readonly Ogrenci[]): void {
    const idler = ogrenciler.filter(this.secilebilirMi).map(({ id }) => id)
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
