import { makeAutoObservable } from 'mobx'
import {
  bosBirakilamazDogrula,
  type Dogrulama,
  enFazla,
  ilkHata,
} from '../../common/alanlar/dogrulama'
import { latinRakamlaraCevir } from '../../i18n/rakamlar'
import type { CevapAnahtariSoru, Ogrenci } from '../../model/tablolar'
import { dersVeKitapcikSorulari, secenekHarfleri, tekDersliMi } from '../grading/cevapAnahtari'
import {
  cevapMetni,
  kagidiDegerlendir,
  sonuclarinSorulari,
  soruListeleriniHazirla,
} from '../grading/degerlendirme'
import { bosKagitOlustur } from '../kagitKaydi/bosKagitOlustur'
import type { KagitServis } from '../kagitKaydi/KagitServis'
import { ogrenciyeYaz, sahipBulucu } from '../kagitSahibi'
import type { SinavFormSeti } from '../sinavFormSeti'
import type { SonucluKagit } from '../sinavVerisi'

/** What is typed on a paper's page. */
export type KagitAlani = 'numara' | 'sinif' | 'adSoyad'

const DOGRULAMALAR: Readonly<Record<KagitAlani, Dogrulama>> = {
  numara: ilkHata(bosBirakilamazDogrula, enFazla(11)),
  sinif: enFazla(50),
  adSoyad: ilkHata(bosBirakilamazDogrula, enFazla(100)),
}
const ALANLAR = Object.keys(DOGRULAMALAR) as KagitAlani[]

/** A student's mark on one question. */
export interface SoruIsareti {
  /** In which of the paper's results it stands, and where there. */
  readonly sonucNo: number
  readonly sira: number
  /** The option, from 0; -1: none. */
  readonly yanit: number
  /** The reader couldn't tell it. */
  readonly belirsiz: boolean
}

/** Also a paper that was stored before a lesson came onto its form has a result for each. */
function eksikSonuclariTamamla(formSeti: SinavFormSeti, kagit: SonucluKagit): SonucluKagit {
  const eksikler = bosKagitOlustur(formSeti).sonuclar.filter(({ dersId }) =>
    tekDersliMi(formSeti.optikForm)
      ? kagit.sonuclar.length === 0
      : !kagit.sonuclar.some(sonuc => sonuc.dersId === dersId),
  )
  return eksikler.length > 0 ? { ...kagit, sonuclar: [...kagit.sonuclar, ...eksikler] } : kagit
}

const ozeti = ({ numara, sinif, adSoyad, kitapcikType, sonuclar }: SonucluKagit) =>
  [numara, sinif, adSoyad, kitapcikType, ...sonuclar.map(({ cevaplar }) => cevaplar)].join('\n')

let sonNo = 0

/** One paper in the editor: a copy that is graded with each tap, and anew when the key changes. */
export class KagitSayfasi {
  /** Papers that aren't stored yet have no id, and their places change: by either, one would show another's picture. */
  readonly no = ++sonNo
  /** What the editor was opened with. */
  readonly kaynak: SonucluKagit
  /** As it stands on the page, whatever its grade. */
  taslak: SonucluKagit
  dersId: number
  /** Fields say what is wrong with them once they were changed, all of them after a refused save. */
  denetlenenler: ReadonlySet<KagitAlani> = new Set()
  /** Refused saves: after each the first wrong field is gone to, which may be scrolled out of sight. */
  redSayisi = 0
  readonly #servis: KagitServis
  constructor(
    servis: KagitServis,
    /** As it was read or stored. */
    public ilk: SonucluKagit,
    kagit = ilk,
  ) {
    this.#servis = servis
    this.kaynak = ilk
    this.taslak = eksikSonuclariTamamla(this.formSeti, kagit)
    if (kagit === ilk) this.ilk = this.taslak
    this.dersId = this.#ilkDers()
    makeAutoObservable(this, { no: false, kaynak: false }, { deep: false, autoBind: true })
  }

  get formSeti(): SinavFormSeti {
    return this.#servis.veri.formSeti
  }
  /** The first one with a mark that the reader couldn't tell, else the first of all. */
  #ilkDers() {
    const { dersler, sinav, optikForm } = this.formSeti
    const dersIdleri = sonuclarinSorulari(sinav, optikForm, this.taslak.sonuclar)
      .map(({ dersId }, sonucNo) => ({ dersId, sonucNo }))
      .filter(({ dersId }) => dersler.some(({ id }) => id === dersId))
    const belirsiz = dersIdleri.find(({ sonucNo }) => this.taslak.belirsizler?.[sonucNo]?.length)
    return (belirsiz ?? dersIdleri[0])?.dersId ?? 0
  }

  get kagit(): SonucluKagit {
    return kagidiDegerlendir(this.formSeti, this.taslak)
  }
  get kayitliMi(): boolean {
    return this.taslak.id > 0
  }
  get degisti(): boolean {
    return this.taslak !== this.ilk && ozeti(this.taslak) !== ozeti(this.ilk)
  }

  // Apart from the paper, which is another one after each tapped answer: the fields aren't drawn anew.
  get numara(): string {
    return this.taslak.numara
  }
  get sinif(): string {
    return this.taslak.sinif
  }
  get adSoyad(): string {
    return this.taslak.adSoyad
  }
  get kitapcikType(): number {
    return this.taslak.kitapcikType
  }

  get sorular(): readonly CevapAnahtariSoru[] {
    return dersVeKitapcikSorulari(this.formSeti.anahtar, this.dersId, this.kitapcikType)
  }
  get harfler(): readonly string[] {
    return secenekHarfleri(this.formSeti.optikForm, this.dersId)
  }
  /** Those of the lesson that is shown, by question number. */
  get isaretler(): ReadonlyMap<number, SoruIsareti> {
    const { sinav, optikForm } = this.formSeti
    const { sonuclar, belirsizler } = this.taslak
    const araliklar = sonuclarinSorulari(sinav, optikForm, sonuclar)
    return new Map(
      soruListeleriniHazirla(sinav, optikForm, sonuclar).flatMap((sorular, sonucNo) =>
        araliklar[sonucNo]!.dersId === this.dersId
          ? sorular.map(({ soruNo, sira, yanit }) => {
              const belirsiz = belirsizler?.[sonucNo]?.includes(sira) ?? false
              return [soruNo, { sonucNo, sira, yanit, belirsiz }] as const
            })
          : [],
      ),
    )
  }

  dersSec(dersId: number): void {
    this.dersId = dersId
  }
  kitapcikSec(kitapcikType: number): void {
    this.taslak = { ...this.taslak, kitapcikType }
  }
  /** A tap on an option: it is the student's answer, or no longer. */
  harfeBas({ soruNo }: CevapAnahtariSoru, secenek: number): void {
    const isaret = this.isaretler.get(soruNo)
    if (!isaret) return
    const { sinav, optikForm } = this.formSeti
    const { sonuclar, belirsizler } = this.taslak
    const sorular = soruListeleriniHazirla(sinav, optikForm, sonuclar)[isaret.sonucNo]!
    const cevaplar = cevapMetni(
      sorular.with(isaret.sira, {
        ...sorular[isaret.sira]!,
        yanit: isaret.yanit === secenek ? -1 : secenek,
      }),
    )
    this.taslak = {
      ...this.taslak,
      sonuclar: sonuclar.with(isaret.sonucNo, { ...sonuclar[isaret.sonucNo]!, cevaplar }),
      ...(belirsizler && {
        belirsizler: belirsizler.map((siralar, sonucNo) =>
          sonucNo === isaret.sonucNo ? siralar.filter(sira => sira !== isaret.sira) : siralar,
        ),
      }),
    }
  }

  yaz(alan: KagitAlani, yazilan: string): void {
    const metin = alan === 'numara' ? latinRakamlaraCevir(yazilan).replace(/\D/g, '') : yazilan
    this.taslak = { ...this.taslak, [alan]: metin }
    this.denetlenenler = new Set([...this.denetlenenler, alan])
  }
  ogrenciSec({ numara, sinif, adSoyad }: Ogrenci): void {
    // 0 stands for a student without a number.
    this.taslak = { ...this.taslak, numara: numara ? `${numara}` : '', sinif, adSoyad }
    this.denetlenenler = new Set()
  }

  /** Who types a number means the student that has it: his name and class stand on the paper, not those of its form. */
  ogrenciyiBul(ogrenciler: readonly Ogrenci[]): void {
    if (this.numara === this.ilk.numara && this.adSoyad.trim()) return
    const bul = sahipBulucu(ogrenciler)
    const { ogrenci } = bul(this.taslak)
    const numaradakiler = bul({ ...this.taslak, adSoyad: '' }).adaylar
    if (ogrenci && numaradakiler.includes(ogrenci)) this.taslak = ogrenciyeYaz(this.taslak, ogrenci)
  }

  hata(alan: KagitAlani): string | undefined {
    return this.denetlenenler.has(alan) ? this.#denetle(alan) : undefined
  }
  #denetle(alan: KagitAlani) {
    // A paper that was stored without it, such as that of a child who has no number, can be corrected.
    if (this.kayitliMi && !this[alan].trim() && !this.ilk[alan].trim()) return undefined
    return DOGRULAMALAR[alan](this[alan].trim())
  }
  /** Whether it can be stored. Else its fields tell what they lack. */
  denetle(): boolean {
    this.denetlenenler = new Set(ALANLAR)
    const eksik = ALANLAR.some(alan => this.#denetle(alan))
    if (eksik) this.redSayisi++
    return !eksik
  }
  /** Phone keyboards leave a blank after a word they have completed. */
  get kirpilmis(): SonucluKagit {
    const { numara, sinif, adSoyad } = this.taslak
    return { ...this.taslak, numara: numara.trim(), sinif: sinif.trim(), adSoyad: adSoyad.trim() }
  }
  kaydedildi(kagit: SonucluKagit): void {
    this.ilk = kagit
    this.taslak = kagit
    this.denetlenenler = new Set()
  }
}
