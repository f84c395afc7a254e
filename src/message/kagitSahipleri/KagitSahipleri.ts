import { Uyari } from '../../common/hatalar'
import { secenekSecDialogGoster } from '../../common/sorular/secenekDialog'
import { Toplu } from '../../db/dbTablo'
import * as db from '../../db/kayitlar'
import { sahibineYaz, sahipBulucu } from '../../exam/kagitSahibi'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { siniflariKoru } from '../../i18n/yerel'
import type { Kagit, Ogrenci } from '../../model/tablolar'
import { ogrenciSecimSayfasiAc } from '../../school/ogrenciSecimSayfasiAc'

type Kisi = Pick<Kagit, 'adSoyad' | 'sinif'> & { readonly numara: string | number }
export const kisiMetni = ({ numara, adSoyad, sinif }: Kisi) =>
  siniflariKoru([yerelRakamliMetin(numara || ''), adSoyad, sinif].filter(Boolean).join(' '))

/** To whom an exam's papers belong, and the question where that is in doubt. */
export class KagitSahipleri {
  readonly #okulId
  readonly #bul
  constructor(ogrenciler: readonly Ogrenci[], okulId: number) {
    this.#okulId = okulId
    this.#bul = sahipBulucu(ogrenciler)
  }
  /** Nobody while that is in doubt. */
  bul(kagit: Kagit): Ogrenci | undefined {
    return this.#bul(kagit).ogrenci
  }
  /** Those who it may be. */
  adaylar(kagit: Kagit): readonly Ogrenci[] {
    return this.#bul(kagit).adaylar
  }
  /** What the teacher answers stands on the paper from then on. Asked again, he can take it back. */
  async sor(kagit: Kagit): Promise<Ogrenci | undefined> {
    const ogrenci = await this.#sec(kagit)
    if (ogrenci) await this.yaz([[kagit, ogrenci]])
    return ogrenci
  }
  /** Papers bear the name of the student whom the teacher has chosen, wherever they are shown from then on. */
  async yaz(secilenler: readonly (readonly [Kagit, Ogrenci])[]): Promise<void> {
    const toplu = new Toplu()
    for (const [kagit, ogrenci] of secilenler) {
      const { numara, adSoyad, sinif } = sahibineYaz(kagit, ogrenci, this.#bul)
      await db.kagitlar.degistir(kagit.id, { numara, adSoyad, sinif }, toplu)
    }
    await toplu.uygula()
  }
  async #sec(kagit: Kagit): Promise<Ogrenci | undefined> {
    const numaradakiler = this.adaylar({ ...kagit, adSoyad: '' })
    const adaylar = [...new Set([...this.adaylar(kagit), ...numaradakiler])]
    const secim = await secenekSecDialogGoster<Ogrenci | 'baskasi'>({
      baslik: `${kisiMetni(kagit)}: ${yazi('kagitHangiOgrenciyeAit')}`,
      secenekler: [
        ...adaylar.map(deger => ({ deger, metin: kisiMetni(deger) })),
        { deger: 'baskasi', metin: yazi('tumOgrenciler') },
      ],
    })
    if (secim?.deger !== 'baskasi') return secim?.deger
    const secilen = await ogrenciSecimSayfasiAc(this.#okulId)
    if (secilen && secilen.okulId !== this.#okulId)
      throw new Uyari(yazi('itemBulunamadi', 'ogrenci'))
    return secilen
  }
}
