import { makeAutoObservable, observable } from 'mobx'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { type Calisma, komut } from '../../common/komut'
import { Okuma } from '../../common/Okuma'
import { kazanimGruplari, soruKazanimlari } from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { KayitListe } from '../../lists/KayitListe'
import type { Kazanim } from '../../model/tablolar'
import { kazanimListesiTanimi } from './kazanimListesiTanimi'

/** The group whose outcomes were picked last: of one exam's questions most come from the same. */
const sonGrup = observable.box(0)

/** The outcomes with the names of their groups; to pick one, also a filter. */
export class KazanimListesiController {
  readonly gruplar = new Okuma(() => kazanimGruplari.sorgula())
  readonly liste: KayitListe<Kazanim>
  constructor(readonly tekSecim = false) {
    makeAutoObservable(
      this,
      { gruplar: false, liste: false, tekSecim: false },
      { deep: false, autoBind: true },
    )
    this.liste = new KayitListe(kazanimListesiTanimi(this))
  }

  get grupAdlari(): ReadonlyMap<number, string> {
    return new Map(this.gruplar.deger?.map(({ id, ad }) => [id, ad]))
  }
  /** The group whose outcomes are shown; 0 stands for all. It may be gone since it was chosen. */
  get grupId(): number {
    return this.grupAdlari.has(sonGrup.get()) ? sonGrup.get() : 0
  }
  grupSec(id: number): void {
    sonGrup.set(id)
    this.liste.listeyiDiz()
  }
  dosyaIsi(is: (calisma: Calisma) => Promise<void>): Promise<void> {
    return komut('KazanimListesi->dosyaIsi', is, { iptalEdilebilir: true })
  }
  gruplariAc(): Promise<unknown> {
    return komut('KazanimListesi->gruplariAc', () => ekranAc(ekranlar.KazanimGruplari))
  }
  async formuAc(arguman: {
    kayit?: Kazanim
    taslak?: Partial<Kazanim>
  }): Promise<readonly Kazanim[] | undefined> {
    const kaydedilenler = await ekranAc(ekranlar.KazanimFormu, arguman)
    // A group may have been added there.
    await this.gruplar.tazele()
    return kaydedilenler
  }
  /** What is told before outcomes are deleted that exams ask for; nothing when none does. */
  async silmeSorusu(silinecekler: readonly Kazanim[]): Promise<string | undefined> {
    const baglar = await soruKazanimlari.sorgula({ kazanimId: silinecekler.map(({ id }) => id) })
    const sinavSayisi = new Set(baglar.map(({ sinavId }) => sinavId)).size
    return sinavSayisi > 0
      ? yazi('itemAdetParentIcindeKullaniliyor', 'kazanim', sinavSayisi, 'sinav')
      : undefined
  }
}
