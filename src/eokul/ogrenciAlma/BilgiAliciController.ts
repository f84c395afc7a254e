import { makeAutoObservable, reaction, runInAction } from 'mobx'
import type { YarimArgumani } from '../../common/katmanlar/yarimIs'
import { hatayiGoster, komut } from '../../common/komut'
import { uyariGoster } from '../../common/sorular/bildirimler'
import { onayIste, uyariDialogGoster } from '../../common/sorular/onayDialog'
import { ilerlemeMetni, yerelRakamliMetin } from '../../i18n/rakamlar'
import { ekranSistemi } from '../../platform/ekran'
import { girisYoluSec } from '../giris/girisYoluSec'
import { eokulSonucunuKaydet } from '../iceAktarma/eokulSonucunuKaydet'
import { eokul } from '../istemci/eokulIstemcisi'
import type { EokulOgrenci } from '../sayfalar/ogrenciler'
import { type Alinan, AlinanlarListesi } from './alinanlarListesi'
import { type BilgiAlmaSonucu, ogrenciAdi, sinifMetni } from './bilgiAlmaSonucu'
import { type AlmaOrtami, type AlmaSecenekleri, OgrenciAlici } from './OgrenciAlici'

type EokulIslemDurumu =
  | 'oturumKontrolEdiliyor'
  | 'girisYapilmadi'
  | 'baslamadi'
  | 'basladi'
  /** Nothing more comes, but it isn't stored yet. */
  | 'alindi'

interface YarimAlma {
  readonly sonuc: BilgiAlmaSonucu
  /** The page ended in the middle of the run. */
  readonly eksik: boolean
}
export type BilgiAliciArgumani = AlmaSecenekleri & YarimArgumani<YarimAlma>

const SAKLAMA_ARALIGI = 3000
/** In bytes. The page's own store holds a few million letters, on iPhones the fewest. */
const SAKLANAN_RESIMLER = 1_000_000

/** With as many photos as there is room for until the next start. Whose is missing keeps the stored one. */
function saklanacak(sonuc: BilgiAlmaSonucu): BilgiAlmaSonucu {
  let yer = SAKLANAN_RESIMLER
  return sonuc.map(okul => ({
    ...okul,
    ogrenciler: okul.ogrenciler.map(({ resim, ...ogrenci }) => {
      yer -= resim?.length ?? 0
      return resim && yer > 0 ? { ...ogrenci, resim } : ogrenci
    }),
  }))
}

const adVeSinif = (ogrenci: EokulOgrenci) =>
  [ogrenciAdi(ogrenci), sinifMetni(ogrenci)].filter(Boolean).join(' ')

/** The automatic import: signs in, takes student after student, and can go on after anything that stops it. */
export class BilgiAliciController {
  durum: EokulIslemDurumu = 'oturumKontrolEdiliyor'
  ilerleme = 'İşlem başlatılıyor'
  alinanSayisi = 0
  bitti = false
  /** What comes back after a reload. */
  yarim: YarimAlma | undefined
  readonly alinanlar: AlinanlarListesi
  readonly #alici: OgrenciAlici
  #cevapla: (cevap?: 'bos') => void = () => {}
  #soru: Promise<unknown> = Promise.resolve()

  constructor({ yarim, ...secenekler }: BilgiAliciArgumani) {
    const gelenler = yarim?.sonuc.flatMap(({ ogrenciler }) => ogrenciler) ?? []
    this.alinanlar = new AlinanlarListesi(gelenler)
    makeAutoObservable(this, { alinanlar: false }, { deep: false, autoBind: true })
    const { adim, alindi, ilerledi } = this
    this.#alici = new OgrenciAlici(secenekler, { istemci: eokul, adim, alindi, ilerledi })
    if (!yarim) return
    this.yarim = yarim
    this.#alici.sonuc = yarim.sonuc
    this.alinanSayisi = gelenler.length
    this.durum = 'alindi'
  }

  /** To be called when the screen stands. Answers what is to be done when it closes. */
  baslat(cevapla: (cevap?: 'bos') => void): () => void {
    this.#cevapla = cevapla
    const uyut = ekranSistemi.uyanikTut()
    if (this.durum !== 'alindi') void this.#girisKontrolu()
    // It is written whole each time.
    const birak = reaction(() => this.alinanSayisi, this.#sakla, { delay: SAKLAMA_ARALIGI })
    return () => {
      uyut()
      birak()
      runInAction(() => {
        this.bitti = true
      })
      eokul.devamEt()
    }
  }
  #kapat(cevap?: 'bos') {
    // Before the screen is gone: a run that ends meanwhile must not store once more.
    runInAction(() => {
      this.bitti = true
    })
    this.#cevapla(cevap)
  }
  readonly #sakla = () => {
    const sonuc = saklanacak(this.#alici.sonuc)
    runInAction(() => {
      this.yarim = { sonuc, eksik: this.durum !== 'alindi' }
    })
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
    return (this.durum === 'basladi' && eokul.duraklama?.message) || ''
  }
  /** Whether it takes a new sign-in, or a tap on the bookmark, to go on. */
  get girisGerekir(): boolean {
    return eokul.kesinti !== undefined && eokul.kesinti !== 'ag'
  }
  adim<T>(is: () => Promise<T>): Promise<T> {
    return eokul.adim(is, () => this.bitti)
  }
  alindi(gelenler: readonly Alinan[]): void {
    this.alinanSayisi += gelenler.length
    this.alinanlar.ekle(gelenler)
  }
  ilerledi(...[okul, biten, toplam, birim]: Parameters<AlmaOrtami['ilerledi']>): void {
    this.ilerleme = `${okul}\n${ilerlemeMetni(biten, toplam)} ${birim}`
  }

  async ogrencileriAl(): Promise<void> {
    if (this.durum !== 'baslamadi') return
    this.#durumaGec('basladi')
    try {
      await this.#alici.al()
      await this.#soru
      if (this.bitti) return
      const { bilgisizSayisi, numarasizlar } = this.#alici
      const eksikler = [
        ...(bilgisizSayisi > 0
          ? [
              `${yerelRakamliMetin(bilgisizSayisi)} öğrencinin istenen bilgileri alınamadı. Kayıtlı bilgileri değişmeyecek`,
            ]
          : []),
        ...(numarasizlar.length > 0
          ? [
              `e-Okul’da numarası olmadığı için alınmayanlar: ${numarasizlar.map(adVeSinif).join(', ')}`,
            ]
          : []),
      ]
      if (eksikler.length > 0 && !this.bitti) await uyariDialogGoster(eksikler.join('\n\n'))
      if (this.bitti) return
      if (this.alinanSayisi === 0) return this.#kapat('bos')
      this.#durumaGec('alindi')
      this.#sakla()
      await this.kaydet()
    } catch (hata) {
      hatayiGoster(hata, 'BilgiAlici->ogrencileriAl')
      if (this.bitti) return
      this.#sakla()
      this.#durumaGec(this.alinanSayisi > 0 ? 'alindi' : 'baslamadi')
    }
  }
  /** Who leaves one of its questions still has all of it here. */
  kaydet(): Promise<void> {
    const is = komut(
      'BilgiAlici->kaydet',
      async calisma => {
        await eokulSonucunuKaydet(this.#alici.sonuc, calisma)
        this.#kapat()
      },
      { iptalEdilebilir: true },
    )
    this.#soru = is
    return is
  }
  /** What has come is only dropped after a yes. */
  async cik(): Promise<void> {
    if (this.durum !== 'basladi' && this.durum !== 'alindi') return this.#kapat('bos')
    if (this.alinanSayisi > 0) {
      const soru = onayIste({
        mesaj: 'e-Okul ekranından çıkmak mı istiyorsunuz. Alınan öğrenciler kaydedilmeyecek',
        onayMetni: 'Evet',
        iptalMetni: 'Hayır',
      })
      this.#soru = soru
      if (!(await soru) || this.bitti) return
    }
    this.#kapat()
    uyariGoster('İşlem bitirildi')
  }
}
