/*
 * Finds the student a paper belongs to. A choice the teacher made, kept under the paper's id,
 * comes before what `sahipBulucu` finds among the students. `sor` opens a dialog only if neither
 * gives an answer, and keeps the reply through `sec`, so `bul` knows it from then on.
 */
import { makeAutoObservable } from 'mobx'
import { secenekSecDialogGoster } from '../common/secenekDialog'
import { sahipBulucu } from '../exam/kagitSahibi'
import { yazi } from '../i18n/metinler'
import { yerelRakamliMetin } from '../i18n/rakamlar'
import type { Kagit, Ogrenci } from '../model/tablolar'
import { ogrenciSecimSayfasiAc } from '../school/ogrenciSecimSayfasiAc'

type Kisi = Pick<Kagit, 'adSoyad' | 'sinif'> & { readonly numara: string | number }
/**
 * Empty parts are left out before joining, so a paper without a name shows its number and class
 * with a single blank between them.
 */
export const kisiMetni = ({ numara, adSoyad, sinif }: Kisi) =>
  [yerelRakamliMetin(numara), adSoyad, sinif].filter(Boolean).join(' ')

/** To whom papers belong. What the teacher has decided holds as long as the screen is open. */
export class KagitSahipleri {
  secilenler: ReadonlyMap<number, Ogrenci> = new Map()
  readonly #bul
  constructor(ogrenciler: readonly Ogrenci[]) {
    this.#bul = sahipBulucu(ogrenciler)
    makeAutoObservable(this, {}, { deep: false, autoBind: true })
  }
  /** Nobody while that is in doubt. */
  bul(kagit: Kagit): Ogrenci | undefined {
    return this.secilenler.get(kagit.id) ?? this.#bul(kagit).ogrenci
  }
  /** Those with the paper's number. */
  adaylar(kagit: Kagit): readonly Ogrenci[] {
    return this.#bul(kagit).adaylar
  }
  /** The same, after the teacher was asked. */
  async sor(kagit: Kagit): Promise<Ogrenci | undefined> {
    const bilinen = this.bul(kagit)
    if (bilinen) return bilinen
    const secim = await secenekSecDialogGoster<Ogrenci | 'baskasi'>({
      baslik: `${kisiMetni(kagit)}: ${yazi('kagitHangiOgrenciyeAit')}`,
      secenekler: [
        ...this.adaylar(kagit).map(deger => ({ deger, metin: kisiMetni(deger) })),
        { deger: 'baskasi', metin: yazi('tumOgrenciler') },
      ],
    })
    // The last choice leads on to the page with all students. Closing the dialog or that page
    // gives undefined; nothing is kept then, and the next call asks again.
    const secilen = secim?.deger === 'baskasi' ? await ogrenciSecimSayfasiAc() : secim?.deger
    if (secilen) this.sec(kagit, secilen)
    return secilen
  }
  sec({ id }: Kagit, ogrenci: Ogrenci): void {
    // A new map each time, since MobX watches only the reference here. A second choice for the
    // same paper replaces the first, because the later entry of an id wins.
    this.secilenler = new Map([...this.secilenler, [id, ogrenci]])
  }
}
