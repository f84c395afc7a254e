/*
 * Keeps the outcome of a batch while its screen is open and lets the user correct it. Papers move
 * one way: duzenle hands a section to the editor, and eklendi takes what was stored out of that
 * section and puts it into eklenen. okumalar is replaced whole at such a move, since only its
 * reference is observed. baslat has to be called once the screen stands, and the function it
 * returns at closing, which deletes the temporary pictures of papers still waiting.
 */
import { Button } from '@mui/material'
import { makeAutoObservable } from 'mobx'
import { silindiMesajiGoster } from '../../common/bildirimler'
import { ekranAc } from '../../common/gezgin'
import { Uyari } from '../../common/hatalar'
import { komut } from '../../common/komut'
import { eminMisiniz, onayDialogGoster, silmeOnayiIste } from '../../common/onayDialog'
import { ekranlar } from '../../ekranlar'
import { kagitEkleDuzenle } from '../../exam/kagitDuzenleme/kagitDuzenlemeyeAc'
import type { KagitServis } from '../../exam/kagitKaydi/KagitServis'
import { okunanResmiSil } from '../../exam/kagitKaydi/kagitResimleri'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import { yazi } from '../../i18n/metinler'
import type { ResimOkumalari } from './resimleriOku'

export interface TopluOkumaControllerArgument {
  readonly servis: KagitServis
  readonly okumalar: ResimOkumalari
}

/** Sections of papers that weren't stored. */
export const EKLENMEYENLER = [
  'eklenemeyen',
  'kitapcikBos',
  'cokluSecenekIsaretlenen',
  'optikFormKirisik',
] as const
type Eklenmeyen = (typeof EKLENMEYENLER)[number]

/** What became of a batch of pictures. Papers that are stored from here count as added. */
export class ResimOkumaSonucController {
  readonly servis: KagitServis
  okumalar: ResimOkumalari
  /** Which unreadable picture is seen. */
  sira = 0
  constructor({ servis, okumalar }: TopluOkumaControllerArgument) {
    this.servis = servis
    this.okumalar = okumalar
    // With deep: false the papers stay the very objects handed in, which eklendi needs to find
    // them again. autoBind lets a method be passed on as a click handler without losing this.
    makeAutoObservable(this, { servis: false }, { deep: false, autoBind: true })
  }

  /** As they are stored now. Another paper may have taken the place of one. */
  get eklenenler(): readonly SonucluKagit[] {
    const idler = new Set(this.okumalar.eklenen.map(({ id }) => id))
    return this.servis.veri.kagitlar.filter(({ id }) => idler.has(id))
  }

  /** To be called when the screen stands. Answers what is to be done when it closes. */
  baslat(): () => void {
    const { eklenen, eklenemeyen, okunamayan } = this.okumalar
    // One added paper, none failed and two unreadable pictures bring the reminder; a second added
    // paper holds it back.
    if (eklenen.length < 2 && eklenemeyen.length < 2 && okunamayan.length > 1)
      void this.formuHatirlat()
    // The sections are looked up at closing, not at the start, so a paper that eklendi has moved
    // to eklenen meanwhile is spared.
    return () => {
      for (const bolum of EKLENMEYENLER)
        for (const { geciciResimYolu } of this.okumalar[bolum]) void okunanResmiSil(geciciResimYolu)
    }
  }
  /** Hardly any picture was read: they may show another form. */
  async formuHatirlat(): Promise<void> {
    const { optikForm } = this.servis.veri.formSeti
    await onayDialogGoster({
      baslik: yazi('uyari'),
      mesaj: yazi('hataliOptikFormOkutuluyorOgretici'),
      icerik: (
        <Button onClick={() => ekranAc(ekranlar.OptikFormOnizlemePage, { form: optikForm })}>
          {optikForm.ad} {yazi('onizleme')}
        </Button>
      ),
      onayMetni: yazi('tamam'),
    })
  }

  eklenenleriDuzenle(): Promise<void> {
    return komut('ResimOkuma->eklenenleriDuzenle', async () => {
      await kagitEkleDuzenle(this.servis, this.eklenenler)
    })
  }
  duzenle(bolum: Eklenmeyen): Promise<void> {
    return komut('ResimOkuma->duzenle', async () => {
      // The editor shows the first booklet, as if it were marked.
      const mesaj = bolum === 'kitapcikBos' ? yazi('itemBosBirakildi', 'kitapcikTuru') : undefined
      const kaydedilenler = await kagitEkleDuzenle(this.servis, this.okumalar[bolum], mesaj)
      this.eklendi(bolum, kaydedilenler)
    })
  }
  eklendi(bolum: Eklenmeyen, kaydedilenler: ReadonlyMap<SonucluKagit, SonucluKagit>): void {
    // The Map finds its keys by identity, so a copy of a paper would stay in its section. With
    // three waiting and two saved, one stays and eklenen grows by two.
    this.okumalar = {
      ...this.okumalar,
      [bolum]: this.okumalar[bolum].filter(kagit => !kaydedilenler.has(kagit)),
      eklenen: [...this.okumalar.eklenen, ...kaydedilenler.values()],
    }
  }
  eklenenleriSil(): Promise<void> {
    return komut('ResimOkuma->eklenenleriSil', async () => {
      // Read once, before the question, so the papers counted there are the ones deleted, even if
      // the list changes while the dialog is open.
      const { eklenenler } = this
      if (eklenenler.length === 0) throw new Uyari(yazi('itemBulunamadi', 'kagit'))
      const soru =
        eklenenler.length === 1
          ? yazi('itemSilinecek', 'kagit')
          : yazi('adetItemSilinecek', eklenenler.length, 'kagit')
      if (!(await silmeOnayiIste({ mesaj: eminMisiniz(soru) }))) return
      await this.servis.kagidiSil(...eklenenler)
      silindiMesajiGoster()
    })
  }

  resmeGit(adim: 1 | -1): void {
    // Of three pictures the last index is 2: a step of 1 from there gives 3 and is brought back to
    // 2.
    const sonuncu = this.okumalar.okunamayan.length - 1
    this.sira = Math.min(Math.max(this.sira + adim, 0), sonuncu)
  }
}
