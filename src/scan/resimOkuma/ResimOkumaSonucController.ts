import { compareStructural, makeAutoObservable } from 'mobx'
import { Uyari } from '../../common/hatalar'
import type { YarimArgumani } from '../../common/katmanlar/yarimIs'
import { komut } from '../../common/komut'
import { Okuma } from '../../common/Okuma'
import { silindiMesajiGoster } from '../../common/sorular/bildirimler'
import {
  type KaydedilenKagitlar,
  kagitEkleDuzenle,
} from '../../exam/kagitDuzenleme/kagitDuzenlemeyeAc'
import type { KagitServis } from '../../exam/kagitKaydi/KagitServis'
import { okunanResmiSil } from '../../exam/kagitKaydi/kagitResimleri'
import { kagitServisiYukle } from '../../exam/kagitKaydi/kagitServisiYukle'
import { kagitlarSilinsinMi } from '../../exam/kagitKaydi/kagitSorulari'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import { yazi } from '../../i18n/metinler'
import { formHatirlatmasi } from './formHatirlatmasi'
import { okumaYok, type ResimOkumalari } from './resimleriOku'

/** What a batch has left to do when the page ended. */
interface YarimOkumalar {
  readonly sinavId: number
  readonly okumalar: ResimOkumalari
}
export interface TopluOkumaControllerArgument extends YarimArgumani<YarimOkumalar> {
  /** After a reload there is none. */
  readonly servis?: KagitServis
  readonly okumalar?: ResimOkumalari
}

/** Sections of papers that weren't stored. */
export const EKLENMEYENLER = [
  'eklenemeyen',
  'kitapcikBos',
  'zatenVar',
  'eksik',
  'sahibiBelirsiz',
  'cokluSecenekIsaretlenen',
  'optikFormKirisik',
] as const
type Eklenmeyen = (typeof EKLENMEYENLER)[number]

/** What became of a batch of pictures. Papers that are stored from here count as added. */
export class ResimOkumaSonucController {
  readonly servis: Okuma<KagitServis>
  okumalar: ResimOkumalari
  /** Which unreadable picture is seen. */
  sira = 0
  constructor({ servis, okumalar, yarim, ustCevap }: TopluOkumaControllerArgument) {
    // An update of the app may have brought new sections.
    this.okumalar = { ...okumaYok, ...(yarim?.okumalar ?? okumalar) }
    makeAutoObservable(this, { servis: false }, { deep: false, autoBind: true })
    this.servis = new Okuma(async () => servis ?? kagitServisiYukle(yarim!.sinavId), {
      tazelenir: false,
    })
    // From the editor that lay on top.
    if (ustCevap) this.eklendi(ustCevap as KaydedilenKagitlar)
  }

  /** As they are stored now. Another paper may have taken the place of one. */
  get eklenenler(): readonly SonucluKagit[] {
    const idler = new Set(this.okumalar.eklenen.map(({ id }) => id))
    return this.servis.deger?.veri.kagitlar.filter(({ id }) => idler.has(id)) ?? []
  }
  get #kaydedilmeyenler() {
    return EKLENMEYENLER.flatMap(bolum => this.okumalar[bolum])
  }
  get birakmaSorusu(): string {
    return yazi('adetKagitKaydedilmedi', this.#kaydedilmeyenler.length)
  }
  /** Pictures that couldn't be read don't come back: they lie where they were picked. */
  get yarim(): YarimOkumalar | undefined {
    const [kagit] = this.#kaydedilmeyenler
    return kagit && { sinavId: kagit.sinavId, okumalar: { ...this.okumalar, okunamayan: [] } }
  }

  /** To be called when the screen stands. Answers what is to be done when it closes. */
  baslat(): () => void {
    const { eklenen, okunamayan } = this.okumalar
    if (eklenen.length < 2 && this.#kaydedilmeyenler.length < 2 && okunamayan.length > 1)
      void this.formuHatirlat()
    return () => {
      for (const { geciciResimYolu } of this.#kaydedilmeyenler) void okunanResmiSil(geciciResimYolu)
    }
  }
  /** Hardly any picture was read: they may show another form. */
  async formuHatirlat(): Promise<void> {
    await formHatirlatmasi((await this.servis.bekle()).veri.formSeti.optikForm)
  }

  eklenenleriDuzenle(): Promise<void> {
    return komut('ResimOkuma->eklenenleriDuzenle', async () => {
      await kagitEkleDuzenle(await this.servis.bekle(), this.eklenenler)
    })
  }
  duzenle(bolum: Eklenmeyen): Promise<void> {
    return komut('ResimOkuma->duzenle', async () => {
      // The editor shows the first booklet, as if it were marked.
      const mesaj = bolum === 'kitapcikBos' ? yazi('itemBosBirakildi', 'kitapcikTuru') : undefined
      const servis = await this.servis.bekle()
      const kaydedilince = this.eklendi
      await kagitEkleDuzenle(servis, this.okumalar[bolum], { mesaj, kaydedilince })
    })
  }
  eklendi(kaydedilenler: KaydedilenKagitlar): void {
    // After a reload the editor had copies.
    const ilkler = [...kaydedilenler.keys()]
    const bekliyorMu = (kagit: SonucluKagit) => !ilkler.some(ilk => compareStructural(ilk, kagit))
    const kalanlar = EKLENMEYENLER.map(bolum => [bolum, this.okumalar[bolum].filter(bekliyorMu)])
    this.okumalar = {
      ...this.okumalar,
      ...Object.fromEntries(kalanlar),
      eklenen: [...this.okumalar.eklenen, ...kaydedilenler.values()],
    }
  }
  eklenenleriSil(): Promise<void> {
    return komut('ResimOkuma->eklenenleriSil', async () => {
      const { eklenenler } = this
      if (eklenenler.length === 0) throw new Uyari(yazi('itemBulunamadi', 'kagit'))
      if (!(await kagitlarSilinsinMi(eklenenler))) return
      await (await this.servis.bekle()).kagidiSil(...eklenenler)
      silindiMesajiGoster()
    })
  }

  resmeGit(sira: number): void {
    this.sira = sira
  }
}
