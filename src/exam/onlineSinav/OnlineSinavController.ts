/*
 * Holds what is being changed about an online exam and carries it out on saving. The exam, its
 * school's students and its participants are read through okuma; changes stay apart in degisenler,
 * and the sinav getter lays them over the stored exam, so that fields, checks and saving see the
 * same values. Saving checks the fields, then withdraws the exam, shares its results or publishes
 * it, depending on its state. Unsaved work leaves through yarim and comes back through the
 * constructor.
 */
import { makeAutoObservable, runInAction } from 'mobx'
import { enFazla } from '../../common/alanlar/dogrulama'
import { Uyari } from '../../common/hatalar'
import type { YarimArgumani } from '../../common/katmanlar/yarimIs'
import { type Calisma, komut } from '../../common/komut'
import { Okuma } from '../../common/Okuma'
import { olumluMesajGoster } from '../../common/sorular/bildirimler'
import * as db from '../../db/kayitlar'
import { yazi } from '../../i18n/metinler'
import type { Ogrenci, Sinav } from '../../model/tablolar'
import { OgrenciSecimi } from '../../school/sinifSecimi/OgrenciSecimi'
import { okulSinifGruplari } from '../../school/sinifSecimi/okulSinifGruplari'
import {
  sinavDurumlari,
  sinaviYayinla,
  sonuclariPaylas,
  type YayinBilgisi,
  yayinBilgisi,
  yayindanKaldir,
} from './onlineSinavYayinlayici'

export interface OnlineSinavArgumani
  extends YarimArgumani<{ bilgi: Partial<YayinBilgisi>; secilenler: readonly number[] }> {
  sinav: Sinav
}

/** Outside of it the year is a slip. */
export const sinavZamani = (): readonly [number, number] =>
  [new Date(2021, 0), new Date(new Date().getFullYear() + 3, 0)].map(
    gun => gun.getTime() / 1000,
  ) as [number, number]

/**
 * An id of 0 stands for no account.
 */
const hesabiVarMi = ({ hesapId }: Ogrenci) => hesapId > 0

/** What students are to see of an exam, and who takes part. Nothing of it is stored before it is saved. */
export class OnlineSinavController {
  /**
   * Has only the fields that were touched. Their mere presence matters to hata, even with the
   * stored value.
   */
  degisenler: Partial<YayinBilgisi>
  /**
   * Set by the first try to save; from then on untouched fields show their errors too.
   */
  hepsiDenetlenir = false
  readonly secim = new OgrenciSecimi(hesabiVarMi)
  /** Who took part when the screen was opened, by the ids of students. */
  #ilkSecilenler: readonly number[] = []
  /**
   * Its value is undefined until the first read is done; sinav and siniflar may be used only after
   * that.
   */
  readonly okuma: Okuma<{ sinav: Sinav; ogrenciler: readonly Ogrenci[] }>
  constructor({ sinav, yarim }: OnlineSinavArgumani) {
    this.degisenler = yarim?.bilgi ?? {}
    // autoBind lets methods be passed on bare, as hata is in guncelle. Without deep only a new
    // object is noticed, so yaz replaces degisenler instead of writing into it.
    makeAutoObservable(this, { secim: false, okuma: false }, { deep: false, autoBind: true })
    this.okuma = new Okuma(async () => {
      const [guncel = sinav, ogrenciler, katilimcilar] = await Promise.all([
        db.sinavlar.bul({ id: sinav.id }),
        db.ogrenciler.okulOgrencileriGetir(sinav.okulId),
        db.onlineSinavKatilimcilari.sinavKatilimcilariGetir(sinav.id),
      ])
      // Participants are stored by account but ticked by student, so accounts are turned into
      // student ids here.
      const katilanlar = new Set(katilimcilar.map(({ hesapId }) => hesapId))
      this.#ilkSecilenler = ogrenciler
        .filter(ogrenci => hesabiVarMi(ogrenci) && katilanlar.has(ogrenci.hesapId))
        .map(({ id }) => id)
      // Only the first read sets the ticks. The one after saving must not overwrite what the user
      // has ticked since.
      if (this.okuma.okunma === 0) this.secim.sec(yarim?.secilenler ?? this.#ilkSecilenler)
      return { sinav: guncel, ogrenciler }
    })
  }

  get sinav(): Sinav {
    return { ...this.okuma.deger!.sinav, ...this.degisenler }
  }
  get siniflar() {
    return okulSinifGruplari([], this.okuma.deger!.ogrenciler).flatMap(({ siniflar }) => siniflar)
  }
  get online(): boolean {
    return this.sinav.sinavDurumu === sinavDurumlari.online
  }
  get yarim(): OnlineSinavArgumani['yarim'] {
    const sinav = this.okuma.deger?.sinav
    if (!sinav) return undefined
    const bilgi = this.degisenler
    // Compares values, so a field that was changed and put back doesn't count as unsaved.
    const degisti = (Object.keys(bilgi) as (keyof YayinBilgisi)[]).some(a => bilgi[a] !== sinav[a])
    const { secilenler } = this.secim
    const ilkler = this.#ilkSecilenler
    // With equal sizes one direction is enough: for 1, 2 at first and 1, 3 now, the missing 2
    // shows the difference.
    const ayniSecim = secilenler.size === ilkler.length && ilkler.every(id => secilenler.has(id))
    return degisti || !ayniSecim ? { bilgi, secilenler: [...secilenler] } : undefined
  }
  yaz(degisen: Partial<YayinBilgisi>): void {
    this.degisenler = { ...this.degisenler, ...degisen }
  }

  /** What is wrong with a field; those that aren't shown are never wrong. */
  hata(alan: 'baslangic' | 'bitis' | 'dosyaUrl'): string | undefined {
    if (!this.online || !(this.hepsiDenetlenir || alan in this.degisenler)) return undefined
    const { baslangic, bitis, dosyaUrl } = this.sinav
    if (alan === 'dosyaUrl') return enFazla(100)(dosyaUrl)
    const zaman = this.sinav[alan]
    if (!zaman) return yazi('bosBirakmayiniz')
    // The first bound is allowed, the second isn't: during 2027 the years 2021 to 2029 pass.
    const [ilk, son] = sinavZamani()
    if (zaman < ilk || zaman >= son) return yazi('itemGecersiz', alan)
    return alan === 'bitis' && bitis <= baslangic ? yazi('bitisBaslangictanSonra') : undefined
  }

  guncelle(kapat: () => void): Promise<void> {
    return komut(
      'OnlineSinav->guncelle',
      async calisma => {
        // Must come before the check, or untouched empty fields would pass it.
        runInAction(() => {
          this.hepsiDenetlenir = true
        })
        if ((['baslangic', 'bitis', 'dosyaUrl'] as const).some(this.hata))
          throw new Uyari(yazi('gerekliAlanlariDoldurunuz'))
        // What was stored is no longer asked about when the screen is left after a failed sync.
        await this.#kaydet(this.sinav, calisma).finally(this.okuma.yenile)
        olumluMesajGoster(yazi('itemGuncellendi', 'sinav'))
        kapat()
      },
      { iptalEdilebilir: true },
    )
  }
  /**
   * The ticks count only when the exam is published; the other two states leave them aside.
   */
  #kaydet(sinav: Sinav, calisma: Calisma) {
    if (sinav.sinavDurumu === sinavDurumlari.normal) return yayindanKaldir(sinav, calisma)
    if (sinav.sinavDurumu === sinavDurumlari.paylasilmis)
      return sonuclariPaylas(sinav, calisma, this.degisenler)
    const secilenler = this.siniflar.flatMap(this.secim.seciliOgrenciler)
    return sinaviYayinla(
      sinav,
      yayinBilgisi(sinav),
      calisma,
      secilenler.map(({ hesapId }) => hesapId),
    )
  }
}
