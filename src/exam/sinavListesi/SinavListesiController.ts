/*
 * Holds the state of the exam list and carries out what is done there: adding, copying, editing,
 * archiving, grouping and deleting. One reading brings the exams together with their groups, forms
 * and paper counts, and the rows look these up by id. KayitListe keeps rows and selection, while
 * this class decides which half, archive or not, is in view. Changes run inside `komut`, are
 * stored first and are then passed on to the list.
 */
import { makeAutoObservable, runInAction } from 'mobx'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { Okuma } from '../../common/Okuma'
import {
  olumluMesajGoster,
  silindiMesajiGoster,
  uyariGoster,
} from '../../common/sorular/bildirimler'
import { eminMisiniz, onayIste, silmeOnayiIste } from '../../common/sorular/onayDialog'
import { type KayitOzeti, Toplu } from '../../db/dbTablo'
import * as db from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { formlariBekle, varsayilanFormlariKur } from '../../form/builtIn/hazirFormMenuleri'
import { optikFormlariYukle, standartFormlar, standartMi } from '../../form/builtIn/standartVeriler'
import { yazi } from '../../i18n/metinler'
import { KayitListe } from '../../lists/KayitListe'
import type { OptikForm, Sinav, SinavGrup } from '../../model/tablolar'
import { sinavKlasorleriniSil, sinavResimleriniSil } from '../kagitKaydi/kagitResimleri'
import { sinavGrupSec } from '../kayitSecimSayfasiAc'
import { anahtariKopyala } from '../notlar'
import { sinavListesiTanimi } from './sinavListesiTanimi'

export interface SinavListesiControllerArgument {
  /** Opened to pick one exam, or several: at least `listeModu`. */
  tekSecim?: boolean
  cokluSecim?: boolean
  listeModu?: number
  /** Those that are picked already. */
  seciliSinavlar?: readonly Sinav[]
}

export interface GrupSecimi {
  /** Takes the group that is tapped, where one may be picked in place of an exam. */
  readonly grupSec?: (grup: SinavGrup) => void
}

const adlari = (formlar: readonly OptikForm[]) => new Map(formlar.map(({ id, ad }) => [id, ad]))

/**
 * Shared by all exams without papers, so it must not be changed.
 */
const BOS: KayitOzeti = { sayi: 0, sonId: 0 }

/** The exam list with its groups, its archive and what it tells of papers. */
export class SinavListesiController {
  /**
   * True at the start only if every exam that is picked already is archived; a mixed choice opens
   * the main view. The check of the length is needed because `every` is true for an empty list,
   * which would open each plain list in the archive.
   */
  arsivde: boolean
  /** By exam. */
  kagitOzetleri: ReadonlyMap<number, KayitOzeti> = new Map()
  readonly gruplar = new Okuma<readonly SinavGrup[]>(() => db.sinavGruplari.sorgula())
  readonly formlar = new Okuma<readonly OptikForm[]>(optikFormlariYukle)
  readonly liste: KayitListe<Sinav>
  constructor(arguman: SinavListesiControllerArgument & GrupSecimi = {}) {
    const { seciliSinavlar = [] } = arguman
    // What is picked already is in sight.
    this.arsivde = seciliSinavlar.length > 0 && seciliSinavlar.every(s => s.arsivlendi === 1)
    // Has to come before the list is built, which gets `this`: autoBind is what lets methods be
    // passed bare, as hepsiGrupluMu does with `grubu`.
    makeAutoObservable(
      this,
      { gruplar: false, formlar: false, liste: false },
      { deep: false, autoBind: true },
    )
    this.liste = new KayitListe(sinavListesiTanimi(this, arguman))
  }

  /**
   * The condition is false only when the forms were read and there are none. While they are
   * unread, undefined !== 0 holds.
   */
  sinavlariOku(goster: (sinavlar: readonly Sinav[]) => void): Promise<readonly Sinav[]> {
    return formlariBekle(this.#sinavlariOku, () => this.formlar.deger?.length !== 0, goster)
  }
  /**
   * Reads everything at once, but gives the exams back only when groups and forms are there too.
   * Otherwise a new exam could show for a moment without its group, or with its form named as
   * deleted.
   */
  #sinavlariOku = async (): Promise<readonly Sinav[]> => {
    const [sinavlar, ozetler] = await Promise.all([
      db.sinavlar.sorgula(),
      db.kagitlar.ozetler('sinavId'),
      ...[this.gruplar, this.formlar].map(async okuma => {
        await okuma.tazele()
        await okuma.bekle()
      }),
    ])
    // After an await the code is outside any action, so MobX needs a new one. The counts are set
    // before the exams are returned, so that the rows find them.
    runInAction(() => {
      this.kagitOzetleri = ozetler
    })
    return sinavlar
  }
  /** A newcomer has no forms, and without one there is no exam. */
  async formlariSor(): Promise<void> {
    // No question while a reading goes on: forms may still come with it.
    if (this.liste.okuma.suruyor) return
    if (this.formlar.deger?.length === 0 && (await varsayilanFormlariKur()))
      await this.formlar.yenile()
  }

  kagitOzeti({ id }: Sinav): KayitOzeti {
    return this.kagitOzetleri.get(id) ?? BOS
  }
  /**
   * Computed by MobX, so while a row watches it the map is built again only when the forms change.
   */
  get formAdlari(): ReadonlyMap<number, string> {
    return adlari(this.formlar.deger ?? [])
  }
  /** Read only where an exam has one that is switched off: it keeps it. */
  get hazirFormAdlari(): ReadonlyMap<number, string> {
    return adlari(standartFormlar.hazirlar([]))
  }
  /**
   * Looks among the teacher's forms first, then among the ready-made ones, which finds one that is
   * switched off. What is in neither is named as deleted.
   */
  formAdi({ optikFormId: id }: Sinav): string {
    return (
      this.formAdlari.get(id) ??
      (standartMi({ id }) ? this.hazirFormAdlari.get(id) : undefined) ??
      yazi('itemSilindi', 'optikForm')
    )
  }
  /**
   * Undefined for an exam with sinavGrupId 0, for a group that is gone, and until the groups are
   * read.
   */
  grubu({ sinavGrupId }: Sinav): SinavGrup | undefined {
    return this.gruplar.deger?.find(({ id }) => id === sinavGrupId)
  }
  /**
   * An empty list gives false, so nothing selected doesn't count as grouped. An exam whose group
   * was deleted counts as a single one.
   */
  hepsiGrupluMu(sinavlar: readonly Sinav[]): boolean {
    return sinavlar.length > 0 && sinavlar.every(this.grubu)
  }
  get arsivVar(): boolean {
    return this.liste.kayitlar?.some(({ arsivlendi }) => arsivlendi === 1) ?? false
  }
  /**
   * An ordinary list drops its selection, so that no action hits exams that are out of sight. With
   * `enAz` set it stays, and exams of both views can be picked together.
   */
  arsiviAcKapat(): void {
    if (this.liste.enAz === undefined) this.liste.secimleriKaldir()
    this.liste.listeyiDiz()
    this.arsivde = !this.arsivde
  }

  /**
   * `kaynak` is given when an exam is copied. Then the first saved exam is taken as the copy, and
   * its key is offered once the form has closed. The forms are refreshed because the exam form can
   * add one.
   */
  async ekle(taslak: Partial<Sinav>, kaynak?: Sinav): Promise<readonly Sinav[] | undefined> {
    const { gruplar } = this
    await this.formlariSor()
    const eklenenler = await ekranAc(ekranlar.SinavFormu, { taslak, gruplar, tekKayit: !!kaynak })
    await this.formlar.tazele()
    const [eklenen] = eklenenler ?? []
    if (kaynak && eklenen) await this.#anahtariKlonla(kaynak, eklenen)
    return eklenenler
  }
  /**
   * The groups are handed over so that the form needn't read them again.
   */
  async duzenle(kayit: Sinav): Promise<readonly Sinav[] | undefined> {
    const kaydedilenler = await ekranAc(ekranlar.SinavFormu, { kayit, gruplar: this.gruplar })
    await this.formlar.tazele()
    return kaydedilenler
  }
  /** A command of its own: when it fails, the new exam stays. */
  #anahtariKlonla(kaynak: Sinav, hedef: Sinav) {
    return komut('SinavListesi->anahtariKlonla', async () => {
      const klonlanir = await onayIste({
        mesaj: yazi('cevapAnahtariniKlonlamakIstermisiniz'),
        onayMetni: yazi('klonla'),
        iptalMetni: yazi('hayir'),
      })
      if (klonlanir) await anahtariKopyala(kaynak.id, hedef.id)
    })
  }

  /**
   * The view decides the direction, not the state of each exam: in the archive all get 0, outside
   * it all get 1.
   */
  arsivle(sinavlar: readonly Sinav[]): Promise<void> {
    const arsivlendi = this.arsivde ? 0 : 1
    return this.#guncelle('arsivle', sinavlar, async () => ({ arsivlendi }))
  }
  /** Into a group that is asked for; out of theirs when all have one. */
  klasoreAktar(sinavlar: readonly Sinav[]): Promise<void> {
    return this.#guncelle('klasoreAktar', sinavlar, async () => {
      if (this.hepsiGrupluMu(sinavlar)) return { sinavGrupId: 0 }
      const grup = await sinavGrupSec()
      // A group may have been made while picking, so the groups are read again before the exams
      // point to it.
      await this.gruplar.tazele()
      return grup && { sinavGrupId: grup.id }
    })
  }
  /**
   * The common path of archiving and moving. `degisiklik` gives the one field to store, or
   * undefined when the user backs out, and then the selection stays too. Only ids and that field
   * go to the database: the exams in hand may be old, and storing them whole would undo what was
   * changed since.
   */
  #guncelle(
    ad: string,
    sinavlar: readonly Sinav[],
    degisiklik: () => Promise<Pick<Sinav, 'arsivlendi'> | Pick<Sinav, 'sinavGrupId'> | undefined>,
  ) {
    return komut(`SinavListesi->${ad}`, async () => {
      if (sinavlar.length === 0) return uyariGoster(yazi('itemSecmediniz', 'sinav'))
      const degisen = await degisiklik()
      if (!degisen) return
      const guncellenenler = await db.sinavlar.degistir(
        sinavlar.map(({ id }) => id),
        degisen,
      )
      this.liste.secimleriKaldir()
      this.liste.animasyonluListeyeEkle(guncellenenler)
    })
  }

  /**
   * Puts the saved group in the place of the old one, without reading again. Closing the form
   * without saving gives no group and changes nothing.
   */
  async grubuDuzenle(kayit: SinavGrup): Promise<void> {
    const [grup] = (await ekranAc(ekranlar.SinavGrubuFormu, { kayit })) ?? []
    if (grup)
      this.gruplar.degistir(gruplar => gruplar.map(eski => (eski.id === grup.id ? grup : eski)))
  }
  /** All exams of a group that stand in this view: a search may hide some of them. */
  grubunSinavlari({ id }: SinavGrup): readonly Sinav[] {
    const arsivlendi = this.arsivde ? 1 : 0
    return (this.liste.kayitlar ?? []).filter(
      sinav => sinav.sinavGrupId === id && sinav.arsivlendi === arsivlendi,
    )
  }
  /**
   * Deletes the group and its exams in this view; those in the other view stay, as single ones.
   */
  grubuSil(grup: SinavGrup): Promise<void> {
    return komut('SinavListesi->grubuSil', async () => {
      const sinavlar = this.grubunSinavlari(grup)
      const onaylandi = await silmeOnayiIste({
        mesaj: eminMisiniz(yazi('grupVeAltindakiAdetSinavSilinecek', sinavlar.length)),
        kayitlar: sinavlar.map(this.liste.ozet),
        tekrarSayisi: 3,
      })
      if (!onaylandi) return
      // Group and exams go in one step, so a failure can't leave half of them.
      const toplu = new Toplu()
      await db.sinavGruplari.sil(grup, toplu)
      await db.sinavlar.silListe(sinavlar, toplu)
      await toplu.uygula()
      // Only after the deletion is stored: if that throws, the list still shows what exists. The
      // pictures come last for the same reason, as they must not vanish from exams that remain.
      this.liste.silinenleriCikar(new Set(sinavlar.map(({ id }) => id)))
      this.gruplar.degistir(gruplar => gruplar.filter(({ id }) => id !== grup.id))
      await sinavResimleriniSil(sinavlar)
      silindiMesajiGoster()
    })
  }

  /**
   * Removes the pictures alone; the exams stay in the list. The selection is dropped only when it
   * is done, so after a refusal it can be used again.
   */
  kagitResimleriniSil(sinavlar: readonly Sinav[]): Promise<void> {
    return komut('SinavListesi->kagitResimleriniSil', async () => {
      if (sinavlar.length === 0) return uyariGoster(yazi('itemSecmediniz', 'sinav'))
      const onaylandi = await silmeOnayiIste({
        mesaj: yazi('kagitResimleriniSilAciklama'),
        kayitlar: sinavlar.map(this.liste.ozet),
      })
      if (!onaylandi) return
      await sinavKlasorleriniSil(sinavlar)
      this.liste.secimleriKaldir()
      olumluMesajGoster(yazi('islemTamamlandi'))
    })
  }
}
