/*
 * Holds the links between an exam's questions and outcomes and shows them for one lesson at a
 * time. okuma loads the form set, the links and the outcomes, and publishes formSeti last; the
 * lessons, questions and names are computed from these. Picking or deleting an outcome writes to
 * the database first and then reads baglar again, which is what brings the change to the screen.
 */
import { makeAutoObservable, runInAction } from 'mobx'
import { Uyari } from '../../common/hatalar'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { Okuma } from '../../common/Okuma'
import { eminMisiniz, silmeOnayiIste } from '../../common/sorular/onayDialog'
import { Toplu } from '../../db/dbTablo'
import * as db from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { dersVeKitapcikSorulari } from '../../exam/grading/cevapAnahtari'
import type { SinavFormSeti } from '../../exam/sinavFormSeti'
import { sinavVerileriniYukle } from '../../exam/sinavVerileriniYukle'
import { yazi } from '../../i18n/metinler'
import { kayitSec } from '../../lists/kayitSec'
import type { Sinav, SoruKazanim } from '../../model/tablolar'
import { soruKazanimlariniExceldenAl, soruKazanimlariniExceleAktar } from './soruKazanimDosyalari'
import { sorununBaglari, soruyaBagla } from './soruyaBagla'

/** Which outcome each question of an exam measures. It belongs to the first booklet; the others find it by their matches. */
export class SoruKazanimController {
  /**
   * Undefined until okuma is done; the methods that write formSeti! must not be called before
   * that.
   */
  formSeti: SinavFormSeti | undefined
  /**
   * Undefined until a lesson is picked, which dersId then answers with the first one.
   */
  secilenDers: number | undefined
  readonly baglar: Okuma<readonly SoruKazanim[]>
  readonly kazanimlar = new Okuma(() => db.kazanimlar.sorgula())
  readonly okuma: Okuma<void>
  constructor(sinav: Sinav, kapat: () => void) {
    makeAutoObservable(
      this,
      { baglar: false, kazanimlar: false, okuma: false },
      { deep: false, autoBind: true },
    )
    this.baglar = new Okuma(() => db.soruKazanimlari.sinavSoruKazanimlariGetir(sinav.id))
    this.okuma = new Okuma(async () => {
      const formSeti = await sinavVerileriniYukle(sinav)
      // Without a form set there is nothing to show, so the page closes and formSeti stays
      // undefined.
      if (!formSeti) return kapat()
      await Promise.all([this.baglar.bekle(), this.kazanimlar.bekle()])
      // After an await the code no longer runs inside a MobX action, so the change needs one of
      // its own.
      runInAction(() => {
        this.formSeti = formSeti
      })
    })
  }

  get dersler(): SinavFormSeti['dersler'] {
    return this.formSeti?.dersler ?? []
  }
  /** On a form for a single lesson it is 0, as in the key. */
  get dersId(): number {
    // With lessons 2000 and 1 and none picked this is 2000; with no lessons it is 0. The ?? keeps
    // a picked 0, which || would skip.
    return this.secilenDers ?? this.dersler[0]?.id ?? 0
  }
  dersSec(dersId: number): void {
    this.secilenDers = dersId
  }
  get sorular(): readonly number[] {
    // The last argument, 0, is the first booklet, whose numbering the links follow.
    return dersVeKitapcikSorulari(this.formSeti?.anahtar ?? [], this.dersId, 0).map(
      ({ soruNo }) => soruNo,
    )
  }
  #baglari(soruNo: number) {
    return sorununBaglari(this.baglar.deger ?? [], { dersId: this.dersId, soruNo })
  }
  get adlar(): ReadonlyMap<number, string> {
    return new Map(this.kazanimlar.deger?.map(({ id, kazanim }) => [id, kazanim]))
  }
  kazanimi(soruNo: number): string | undefined {
    // Takes the question's first link. No link leads to id 0, which is expected to belong to no
    // outcome, and a link to a deleted outcome finds no name either; both give undefined.
    return this.adlar.get(this.#baglari(soruNo)[0]?.kazanimId ?? 0)
  }

  kazanimSec(soruNo: number): Promise<void> {
    return komut('SoruKazanimlari->kazanimSec', async () => {
      const secilen = await kayitSec(ekranlar.Kazanimlar)
      // Others may have been changed or deleted there.
      await this.baglar.tazele()
      // Leaving the list without a choice changes nothing, but the links have been read again by
      // then.
      if (!secilen) return
      // soruyaBagla puts its changes into this batch, and nothing is written until uygula; the
      // second refresh must therefore come after it.
      const toplu = new Toplu()
      const bag = { sinavId: this.formSeti!.sinav.id, dersId: this.dersId, soruNo }
      await soruyaBagla({ ...bag, kazanimId: secilen.id }, this.baglar.deger ?? [], toplu)
      await toplu.uygula()
      await this.baglar.tazele()
    })
  }
  kazanimSil(soruNo: number): Promise<void> {
    return komut('SoruKazanimlari->kazanimSil', () => this.#sil(this.#baglari(soruNo)))
  }
  hepsiniSil(): Promise<void> {
    return komut('SoruKazanimlari->hepsiniSil', async () => {
      // Taken once, before the question is asked, so that the links deleted are those of the
      // lesson that was counted.
      const { dersId } = this
      const silinecekler = (this.baglar.deger ?? []).filter(bag => bag.dersId === dersId)
      // Thrown before the confirmation, so nobody is asked about deleting 0 outcomes.
      if (silinecekler.length === 0) throw new Uyari(yazi('itemBulunmuyor', 'kazanim'))
      const soru = yazi('adetItemSilinecek', silinecekler.length, 'kazanim')
      if (await silmeOnayiIste({ mesaj: eminMisiniz(soru) })) await this.#sil(silinecekler)
    })
  }
  /**
   * Shared by deleting one question's links and a whole lesson's; the refresh must wait for the
   * deletion, or the old links would be read back.
   */
  async #sil(baglar: readonly SoruKazanim[]) {
    await db.soruKazanimlari.silListe(baglar)
    await this.baglar.tazele()
  }
  exceleAktar(): Promise<void> {
    return komut(
      'SoruKazanimlari->exceleAktar',
      calisma => soruKazanimlariniExceleAktar(this.formSeti!, calisma),
      { iptalEdilebilir: true },
    )
  }
  /**
   * The lesson shown goes along for a file whose lone sheet names no lesson.
   */
  exceldenAl(): Promise<void> {
    return komut(
      'SoruKazanimlari->exceldenAl',
      calisma => soruKazanimlariniExceldenAl(this.formSeti!, this.dersId, calisma),
      { iptalEdilebilir: true },
    )
  }
  /** How they were answered. */
  async analiziAc(): Promise<void> {
    const { sinav } = this.formSeti!
    await ekranAc(ekranlar.SinavRaporu, { sinav, baslik: 'kazanimAnaliz' })
  }
  kazanimlariAc(): Promise<unknown> {
    return komut('SoruKazanimlari->kazanimlariAc', () => ekranAc(ekranlar.Kazanimlar))
  }
}
