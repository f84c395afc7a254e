import { makeAutoObservable } from 'mobx'
import { ekranAc } from '../../common/gezgin'
import { komut } from '../../common/komut'
import * as db from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { dogalKarsilastir } from '../../i18n/siralama'
import type { KayitListeController } from '../../lists/KayitListeController'
import type { Ogrenci, Okul } from '../../model/tablolar'
import { sinifAdlariniGuncelle, sinifAdlariniKontrolEt, siniflariBul } from '../sinifAdlari'
import { OgrenciResimleri } from './OgrenciResimleri'

/** What the student list knows beyond its records: the schools, the filter, the photos. */
export class OgrenciListesiController {
  okullar: readonly Okul[] = []
  /** As it was chosen. The school may be gone since, the class may be empty. */
  secilen: { readonly okulId: number; readonly sinif?: string } = { okulId: 0 }
  readonly resimler = new OgrenciResimleri()
  constructor(
    readonly liste: KayitListeController<Ogrenci>,
    readonly tytVerileriGoster: boolean,
  ) {
    makeAutoObservable(
      this,
      { liste: false, resimler: false, tytVerileriGoster: false },
      { deep: false, autoBind: true },
    )
  }

  async yukle(): Promise<readonly Ogrenci[]> {
    const [okullar, ogrenciler] = await Promise.all([db.okullar.sorgula(), db.ogrenciler.sorgula()])
    this.okullariGoster(okullar)
    this.resimler.unut()
    return ogrenciler
  }
  async okullariYukle(): Promise<void> {
    this.okullariGoster(await db.okullar.sorgula())
  }
  okullariGoster(okullar: readonly Okul[]): void {
    this.okullar = okullar.toSorted((a, b) => dogalKarsilastir(a.ad, b.ad))
  }

  /** The school whose students are shown; 0 stands for all. */
  get okulId(): number {
    return this.okullar.find(({ id }) => id === this.secilen.okulId)?.id ?? 0
  }
  get siniflar(): readonly string[] {
    const { okulId } = this
    return okulId
      ? siniflariBul(this.liste.kayitlar?.filter(ogrenci => ogrenci.okulId === okulId) ?? [])
      : []
  }
  /** The class whose students are shown; undefined stands for all. */
  get sinif(): string | undefined {
    return this.siniflar.find(sinif => sinif === this.secilen.sinif)
  }
  /** Whether a student is shown; undefined while all are. */
  get suz(): ((ogrenci: Ogrenci) => boolean) | undefined {
    const { okulId, sinif } = this
    if (!okulId) return undefined
    return ogrenci => ogrenci.okulId === okulId && (sinif === undefined || ogrenci.sinif === sinif)
  }
  okulSec(okulId: number): void {
    this.secilen = { okulId }
    this.liste.dizmedenGoster()
  }
  sinifSec(sinif: string | undefined): void {
    this.secilen = { okulId: this.okulId, sinif }
    this.liste.listeyiDiz()
  }

  async ogrenciFormuAc(kayit?: Ogrenci): Promise<readonly Ogrenci[] | undefined> {
    const { tytVerileriGoster } = this
    const kaydedilenler = await ekranAc(ekranlar.OgrenciDuzenlemeEkrani, {
      kayit,
      tytVerileriGoster,
    })
    // Schools are added from within the form.
    await this.okullariYukle()
    return kaydedilenler
  }
  async okulEkle(): Promise<void> {
    await ekranAc(ekranlar.OkulFormSayfasi)
    await this.okullariYukle()
  }
  async okullariAc(): Promise<void> {
    await ekranAc(ekranlar.OkulListesi)
    await komut('OgrenciListesi->listele', this.liste.listele)
  }

  siniflariGuncelle(): Promise<void> {
    return komut('OgrenciListesi->siniflariGuncelle', () => this.#degistir(sinifAdlariniGuncelle))
  }
  siniflariKontrolEt(): Promise<void> {
    return this.#degistir(sinifAdlariniKontrolEt)
  }
  async #degistir(siniflariDegistir: typeof sinifAdlariniGuncelle) {
    const degisenler = await siniflariDegistir(this.liste.kayitlar ?? [])
    if (degisenler.length === 0) return
    this.liste.animasyonluListeyeEkle(degisenler)
    this.liste.veriDegisti()
  }
}
