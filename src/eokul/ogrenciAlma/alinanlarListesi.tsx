/*
 * Shows what came from e-Okul as one list, in which students and lesson groups stand side by side.
 * Each item is wrapped with an id of its own and turned into a row by satir, which tells the two
 * kinds apart by the field dersAdi. ekle builds a new array and then has the list's reading
 * deliver it.
 */
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { Okuma } from '../../common/Okuma'
import { ProfilResmi } from '../../common/resim/ProfilResmi'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { KayitListe } from '../../lists/KayitListe'
import type { SatirBilgisi } from '../../lists/kayitListeTanimi'
import type { EokulOgrenci } from '../sayfalar/ogrenciler'
import { type DersGrubu, ogrenciAdi, sinifMetni } from './bilgiAlmaSonucu'

export type Alinan = EokulOgrenci | DersGrubu
interface AlinanSatiri {
  readonly id: number
  readonly alinan: Alinan
}

const satir = ({ alinan }: AlinanSatiri): SatirBilgisi =>
  'dersAdi' in alinan
    ? {
        ad: alinan.dersAdi,
        alt: `Öğrenci Sayısı : ${yerelRakamliMetin(alinan.ogrenciler.length)}`,
        altSon: sinifMetni(alinan),
      }
    : {
        ad: ogrenciAdi(alinan),
        alt: alinan.okulNo === undefined ? '' : yerelRakamliMetin(alinan.okulNo),
        altSon: sinifMetni(alinan),
        on: <ProfilResmi resim={alinan.resim} boyut={55} yaricap={21} />,
      }

/** What has come from e-Okul, to be looked at. */
export class AlinanlarListesi {
  #satirlar: readonly AlinanSatiri[]
  readonly liste: KayitListe<AlinanSatiri>
  constructor(alinanlar: readonly Alinan[] = []) {
    this.#satirlar = alinanlar.map((alinan, id) => ({ id, alinan }))
    this.liste = new KayitListe<AlinanSatiri>({
      oge: 'ogrenci',
      baslik: 'ogrenciler',
      sahip: ayarSahipleri.OgrenciListesi,
      kayitlar: new Okuma(async () => this.#satirlar),
      satir,
      secim: 'yok',
      bas: () => {},
    })
  }
  /** The newest stand on top. */
  ekle(gelenler: readonly Alinan[]): void {
    // Rows are not removed here, so the length is the next free id. With rows 0, 1, 2 and two
    // newcomers, the new ids are 3 and 4, and the list then reads 4, 3, 0, 1, 2.
    const ilkId = this.#satirlar.length
    const yeniler = gelenler.map((alinan, i) => ({ id: ilkId + i, alinan }))
    this.#satirlar = [...yeniler.toReversed(), ...this.#satirlar]
    this.liste.okuma.degistir(() => this.#satirlar)
  }
}
