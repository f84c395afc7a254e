/*
 * Keeps the list of papers in the editor, the position of the one shown, and what has been stored
 * so far. The constructor prepares a reading that gets the service and turns papers, unfinished
 * work or one blank paper into pages. `baslat` has to be called before closing can answer anybody.
 * Storing checks the shown page, hands it to the service, and then replaces, keeps or removes
 * pages; when none is left the editor closes with the stored papers.
 */
import { makeAutoObservable } from 'mobx'
import { Uyari } from '../../common/hatalar'
import { komut } from '../../common/komut'
import { Okuma } from '../../common/Okuma'
import { bildirimler, olumluMesajGoster, uyariGoster } from '../../common/sorular/bildirimler'
import { yazi } from '../../i18n/metinler'
import { ilerlemeMetni } from '../../i18n/rakamlar'
import type { Ogrenci } from '../../model/tablolar'
import { bosKagitOlustur } from '../kagitKaydi/bosKagitOlustur'
import type { KagitServis } from '../kagitKaydi/KagitServis'
import { kagitServisiYukle } from '../kagitKaydi/kagitServisiYukle'
import type { SonucluKagit } from '../sinavVerisi'
import { KagitSayfasi } from './KagitSayfasi'
import type { KagitEditControllerArgument, KaydedilenKagitlar } from './kagitDuzenlemeyeAc'

/** Papers and corrections that weren't stored yet when the page ended. */
export interface YarimKagitlar {
  /**
   * Finds the service again when unfinished work is taken up without one.
   */
  readonly sinavId: number
  readonly ekleme: boolean
  readonly tekKopya: boolean
  /**
   * Both states are kept, so that a restored page can still tell whether it differs from what was
   * read or stored.
   */
  readonly kagitlar: readonly Readonly<Record<'ilk' | 'kagit', SonucluKagit>>[]
}

/** The papers in the editor, of which one is seen. */
export class KagitEditController {
  readonly servis: Okuma<KagitServis>
  /**
   * Observed by reference only: changes must assign a new array, as `with` and `filter` give,
   * since a change in place would go unnoticed.
   */
  sayfalar: readonly KagitSayfasi[] = []
  sira = 0
  /**
   * One value for all papers, so turning to the next one keeps the chosen view.
   */
  resimGorunur = false
  /** That of the paper stored last: of a class there are forty. */
  sonSinif = ''
  /** New papers are entered one after the other. */
  readonly ekleme: boolean
  /**
   * Unstored papers then exist nowhere but here, and count as unfinished even when nobody has
   * changed them.
   */
  readonly #tekKopya: boolean
  /**
   * The key is the page's `kaynak`, which stays the same over several saves: a paper stored twice
   * has one entry, with the later result.
   */
  readonly #kaydedilenler = new Map<SonucluKagit, SonucluKagit>()
  #kapat: (sonuc: KaydedilenKagitlar) => void = () => {}
  readonly #mesaj: string | undefined
  readonly #kaydedilince: KagitEditControllerArgument['kaydedilince']

  constructor({
    servis,
    kagitlar,
    tekKopya = false,
    mesaj,
    kaydedilince,
    yarim,
  }: KagitEditControllerArgument) {
    // Unfinished work decides first. Without it, a missing `kagitlar` means that new papers are
    // entered.
    this.ekleme = yarim?.ekleme ?? !kagitlar
    this.#tekKopya = yarim?.tekKopya ?? tekKopya
    this.#mesaj = mesaj
    this.#kaydedilince = kaydedilince
    // Methods are bound because the screen passes them on bare, such as `c.kapat` and
    // `c.kagidaGit`.
    makeAutoObservable(this, { servis: false, ekleme: false }, { deep: false, autoBind: true })
    this.servis = new Okuma(
      async () => {
        // Needs either a service or unfinished work in the argument; with neither there is no exam
        // to load.
        const hazir = servis ?? (await kagitServisiYukle(yarim!.sinavId))
        const ilkler = kagitlar ?? [bosKagitOlustur(hazir.veri.formSeti)]
        // The pages are set before the service is returned, so whoever sees the reading finished
        // finds them there.
        this.sayfalariKoy(
          yarim
            ? yarim.kagitlar.map(({ ilk, kagit }) => new KagitSayfasi(hazir, ilk, kagit))
            : ilkler.map(kagit => new KagitSayfasi(hazir, kagit)),
        )
        return hazir
      },
      { tazelenir: false },
    )
  }
  /**
   * A method of its own, because after an `await` the state has to be changed in an action.
   */
  sayfalariKoy(sayfalar: readonly KagitSayfasi[]): void {
    this.sayfalar = sayfalar
  }

  /** To be called when the screen stands. */
  baslat(kapat: (sonuc: KaydedilenKagitlar) => void): void {
    this.#kapat = kapat
    if (this.#mesaj) uyariGoster(this.#mesaj)
  }
  /**
   * The map is empty when nothing was stored.
   */
  kapat(): void {
    this.#kapat(this.#kaydedilenler)
  }

  get sayfa(): KagitSayfasi | undefined {
    return this.sayfalar[this.sira]
  }
  get ogrenciler(): readonly Ogrenci[] {
    return this.servis.deger?.veri.ogrenciler ?? []
  }
  get baslik(): string {
    const { sayfa, sayfalar, sira } = this
    if (sayfalar.length > 1) return ilerlemeMetni(sira + 1, sayfalar.length)
    return sayfa?.kayitliMi ? sayfa.ilk.adSoyad : yazi('yeniItem', 'kagit')
  }
  /** That would be lost with the editor. */
  get #okunanlar() {
    return this.#tekKopya ? this.sayfalar.filter(({ kayitliMi }) => !kayitliMi) : []
  }
  get birakmaSorusu(): string {
    const { length } = this.#okunanlar
    return length > 0 ? yazi('adetKagitKaydedilmedi', length) : yazi('yazilanlarKaydedilmedi')
  }
  get yarim(): YarimKagitlar | undefined {
    const okunanlar = this.#okunanlar
    // A page that is both changed and unstored is still listed once.
    const degisenler = this.sayfalar.filter(sayfa => sayfa.degisti || okunanlar.includes(sayfa))
    if (degisenler.length === 0) return undefined
    // The pages share one service, so the first one names the exam for all.
    return {
      sinavId: degisenler[0]!.formSeti.sinav.id,
      ekleme: this.ekleme,
      tekKopya: this.#tekKopya,
      kagitlar: degisenler.map(({ ilk, kagit }) => ({ ilk, kagit })),
    }
  }

  /** The nearest one there is; without any paper left the editor closes. */
  kagidaGit(sira: number): void {
    // With three papers, 5 becomes 2 and -1 becomes 0. With none, the upper bound is -1 and the
    // result still 0.
    this.sira = Math.max(0, Math.min(sira, this.sayfalar.length - 1))
    if (this.sayfalar.length === 0) this.kapat()
  }
  resmiGoster(gorunur: boolean): void {
    this.resimGorunur = gorunur
  }

  kaydet(): Promise<void> {
    return komut('KagitEditController->kaydet', async () => {
      const { sayfa } = this
      if (!sayfa) return
      // Has to come before the check: a typed number can bring the student's name, without which
      // the paper would be refused.
      sayfa.ogrenciyiBul(this.ogrenciler)
      if (!sayfa.denetle()) {
        // The fields aren't drawn beside the picture, so their errors would stay unseen.
        this.resmiGoster(false)
        throw new Uyari(yazi('gerekliAlanlariDoldurunuz'))
      }
      const { kayitliMi } = sayfa
      const servis = await this.servis.bekle()
      const sonuc = await servis.kagidiKaydet({
        kagit: sayfa.kirpilmis,
        kaynak: 'elle',
        ...(kayitliMi && { ilk: sayfa.ilk }),
      })
      if (sonuc.karar !== 'kaydedildi')
        throw new Uyari(yazi(kayitliMi ? 'itemGuncellenemedi' : 'itemEklenemedi', 'kagit'))
      // Such as what there was to correct.
      bildirimler.yeniEkran()
      olumluMesajGoster(yazi(kayitliMi ? 'itemGuncellendi' : 'itemEklendi', 'kagit'))
      this.kaydedildi(servis, sayfa, sonuc.kagit)
    })
  }
  kaydedildi(servis: KagitServis, sayfa: KagitSayfasi, kagit: SonucluKagit): void {
    this.#kaydedilenler.set(sayfa.kaynak, kagit)
    this.sonSinif = kagit.sinif
    this.#kaydedilince?.(new Map([[sayfa.kaynak, kagit]]))
    // A new paper's page is not told of its id, so `kayitliMi` stays false and the filter below
    // takes the page out.
    if (sayfa.kayitliMi) sayfa.kaydedildi(kagit)
    else if (this.ekleme) {
      // The blank page takes the same place in the list, and the editor stays open for the next
      // paper.
      const yeni = new KagitSayfasi(servis, bosKagitOlustur(servis.veri.formSeti))
      this.sayfalar = this.sayfalar.with(this.sira, yeni)
      return
    }
    // The stored paper may have taken the place of another one that stands here too.
    const idler = new Set(servis.veri.kagitlar.map(({ id }) => id))
    this.sayfalar = this.sayfalar.filter(
      kalan =>
        (kalan !== sayfa || sayfa.kayitliMi) && (!kalan.kayitliMi || idler.has(kalan.kagit.id)),
    )
    // If the page was removed, its place now belongs to the next one: after position 1 of three,
    // the former third is shown. After the last, `kagidaGit` steps back.
    const yeri = this.sayfalar.indexOf(sayfa)
    this.kagidaGit(yeri < 0 ? this.sira : yeri)
  }
}
