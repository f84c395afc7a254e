import { makeAutoObservable, runInAction, when } from 'mobx'
import { uyariGoster } from '../../common/bildirimler'
import { hataKaydet, Iptal, Uyari } from '../../common/hatalar'
import { hatayiGoster, komut } from '../../common/komut'
import { onayIste, uyariDialogGoster } from '../../common/onayDialog'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { ekranSistemi } from '../../platform/ekran'
import { girisYoluSec } from '../giris/girisYoluSec'
import { eokul, KESINTI_METINLERI } from '../istemci/eokulIstemcisi'
import type { EokulOgrenci } from '../sayfalar/ogrenciler'
import { type Alinan, AlinanlarListesi } from './alinanlarListesi'
import { type BilgiAlmaSonucu, ogrenciAdi, sinifMetni } from './bilgiAlmaSonucu'
import { type AlmaOrtami, type AlmaSecenekleri, OgrenciAlici } from './OgrenciAlici'

type EokulIslemDurumu = 'oturumKontrolEdiliyor' | 'girisYapilmadi' | 'baslamadi' | 'basladi'

const adVeSinif = (ogrenci: EokulOgrenci) =>
  [ogrenciAdi(ogrenci), sinifMetni(ogrenci)].filter(Boolean).join(' ')

/** The automatic import: signs in, takes student after student, and can go on after anything that stops it. */
export class BilgiAliciController {
  durum: EokulIslemDurumu = 'oturumKontrolEdiliyor'
  /** Why the run stands still, other than for an interruption of `eokul`. */
  hata = ''
  ilerleme = 'İşlem başlatılıyor'
  alinanSayisi = 0
  bitti = false
  readonly alinanlar = new AlinanlarListesi()
  readonly #alici: OgrenciAlici
  #cevapla: (sonuc?: BilgiAlmaSonucu) => void = () => {}
  #soru: Promise<unknown> = Promise.resolve()

  constructor(secenekler: AlmaSecenekleri) {
    makeAutoObservable(this, { alinanlar: false }, { deep: false, autoBind: true })
    const { adim, alindi, ilerledi } = this
    this.#alici = new OgrenciAlici(secenekler, { istemci: eokul, adim, alindi, ilerledi })
  }

  /** To be called when the screen stands. Answers what is to be done when it closes. */
  baslat(cevapla: (sonuc?: BilgiAlmaSonucu) => void): () => void {
    this.#cevapla = cevapla
    const uyut = ekranSistemi.uyanikTut()
    void this.#girisKontrolu()
    return () => {
      uyut()
      runInAction(() => {
        this.bitti = true
      })
      eokul.devamEt()
    }
  }
  async #girisKontrolu() {
    const girisli = await komut('BilgiAlici->girisKontrolu', eokul.oturumKontrolEt)
    if (this.bitti) return
    this.#durumaGec(girisli ? 'baslamadi' : 'girisYapilmadi')
    if (!girisli) await this.girisYap()
  }
  #durumaGec(durum: EokulIslemDurumu) {
    runInAction(() => {
      this.durum = durum
    })
  }
  async girisYap(): Promise<void> {
    await komut('BilgiAlici->girisYap', girisYoluSec)
    if (this.durum === 'girisYapilmadi' && eokul.seviyeler.length > 0) this.#durumaGec('baslamadi')
  }
  oturumuKapat(): Promise<void> {
    return komut('BilgiAlici->oturumuKapat', async () => {
      await eokul.oturumuKapat()
      if (this.durum === 'baslamadi') this.#durumaGec('girisYapilmadi')
    })
  }

  /** What the teacher has to know while the run stands still. */
  get duraklama(): string {
    return (
      this.hata ||
      (eokul.kesinti && this.durum === 'basladi' ? KESINTI_METINLERI[eokul.kesinti] : '')
    )
  }
  /** Whether it takes a new sign-in, or a tap on the bookmark, to go on. */
  get girisGerekir(): boolean {
    return !this.hata && eokul.kesinti !== undefined && eokul.kesinti !== 'ag'
  }
  devamEt(): void {
    this.hata = ''
    eokul.devamEt()
  }

  async adim<T>(is: () => Promise<T>): Promise<T> {
    for (;;)
      try {
        return await eokul.adim(is, () => this.bitti)
      } catch (hata) {
        if (hata instanceof Iptal) throw hata
        // What a page can't be read for may name children: the log gets the kind alone.
        if (!(hata instanceof Uyari)) hataKaydet((hata as Error)?.name, 'BilgiAlici')
        runInAction(() => {
          this.hata = hata instanceof Uyari ? hata.message : yazi('islemGerceklestirilemedi')
        })
        await when(() => !this.hata || this.bitti)
      }
  }
  alindi(gelenler: readonly Alinan[]): void {
    this.alinanSayisi += gelenler.length
    this.alinanlar.ekle(gelenler)
  }
  ilerledi(...[okul, biten, toplam, birim]: Parameters<AlmaOrtami['ilerledi']>): void {
    this.ilerleme = `${okul}\n${yerelRakamliMetin(biten)} / ${yerelRakamliMetin(toplam)} ${birim}`
  }

  async ogrencileriAl(): Promise<void> {
    if (this.durum !== 'baslamadi') return
    this.#durumaGec('basladi')
    try {
      await this.#alici.al()
      await this.#soru
      const { bilgisizSayisi, numarasizlar } = this.#alici
      const eksikler = [
        ...(bilgisizSayisi > 0
          ? [
              `${yerelRakamliMetin(bilgisizSayisi)} öğrencinin istenen bilgileri alınamadı. Kayıtlı bilgileri değişmeyecek`,
            ]
          : []),
        ...(numarasizlar.length > 0
          ? [
              `E-okulda numarası olmadığı için alınmayanlar: ${numarasizlar.map(adVeSinif).join(', ')}`,
            ]
          : []),
      ]
      if (eksikler.length > 0 && !this.bitti) await uyariDialogGoster(eksikler.join('\n\n'))
      if (!this.bitti) this.#cevapla(this.#alici.sonuc)
    } catch (hata) {
      hatayiGoster(hata, 'BilgiAlici->ogrencileriAl')
    }
  }
  /** Keeps what has come until now, as an incomplete list. */
  alinanlarlaBitir(): void {
    this.#cevapla(this.#alici.sonuc)
  }
  bitir(): void {
    this.#cevapla()
    uyariGoster('İşlem bitirildi')
  }
  /** The arrow and the back key. What has come is only dropped after a yes. */
  async cik(): Promise<void> {
    if (this.durum !== 'basladi') return this.#cevapla([])
    const soru = onayIste({
      mesaj: 'E-okul ekranından çıkmak mı istiyorsunuz. Alınan öğrenciler kaydedilmeyecek',
      onayMetni: 'Evet',
      iptalMetni: 'Hayır',
    })
    this.#soru = soru
    if ((await soru) && !this.bitti) this.bitir()
  }
}
