/*
 * Runs the outcome list in two modes: one for managing outcomes, with a menu for groups and Excel
 * files, and one for picking an outcome, with a filter bar. Groups are read apart from the
 * outcomes and joined to them by id when a row is made. The group chosen last is kept in a box of
 * the module, so all controllers share it and it outlasts any one screen.
 */
import CreateNewFolderOutlined from '@mui/icons-material/CreateNewFolderOutlined'
import FileDownloadOutlined from '@mui/icons-material/FileDownloadOutlined'
import FileUploadOutlined from '@mui/icons-material/FileUploadOutlined'
import NoteAddOutlined from '@mui/icons-material/NoteAddOutlined'
import TableChartOutlined from '@mui/icons-material/TableChartOutlined'
import { makeAutoObservable, observable } from 'mobx'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { ekranAc } from '../../common/gezgin'
import { type Calisma, komut } from '../../common/komut'
import { Okuma } from '../../common/Okuma'
import { kazanimGruplari, kazanimlar, soruKazanimlari } from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { KayitListe } from '../../lists/KayitListe'
import type { Kazanim } from '../../model/tablolar'
import {
  bosKazanimSablonuOlustur,
  kazanimlariExceldenAl,
  kazanimlariExceleAktar,
} from '../kazanimDosyalari/kazanimDosyalari'
import { KazanimFiltresi } from './KazanimFiltresi'

/** The group whose outcomes were picked last: of one exam's questions most come from the same. */
const sonGrup = observable.box(0)

/** The outcomes with the names of their groups; to pick one, also a filter. */
export class KazanimListesiController {
  readonly gruplar = new Okuma(() => kazanimGruplari.sorgula())
  readonly liste: KayitListe<Kazanim>
  constructor(readonly tekSecim = false) {
    // Must come before the list is made: autoBind binds the methods here, and silmeSorusu and
    // gruplariAc are handed over below as bare functions that would otherwise lose their this.
    makeAutoObservable(
      this,
      { gruplar: false, liste: false, tekSecim: false },
      { deep: false, autoBind: true },
    )
    this.liste = new KayitListe<Kazanim>({
      oge: 'kazanim',
      baslik: 'kazanimlar',
      sahip: ayarSahipleri.Kazanimlar,
      kayitlar: () => kazanimlar.sorgula(),
      // The group's name is looked up when the row is made. With groups {3: 'Algebra'}, an outcome
      // of group 3 shows Algebra, while one of group 0 or of a deleted group 9 shows the text for
      // no group.
      satir: ({ kazanim, kazanimGrupId }) => ({
        ad: kazanim,
        alt: this.grupAdlari.get(kazanimGrupId) ?? yazi('grupYok'),
      }),
      siralamaTurleri: ['ad', 'tarih'],
      ekle: taslak => this.formuAc({ taslak }),
      duzenle: kayit => this.formuAc({ kayit }),
      silmeSorusu: this.silmeSorusu,
      sil: (kazanim, toplu) => kazanimlar.sil(kazanim, toplu),
      ...(tekSecim
        ? {
            secim: 'tek',
            aramaFiltrede: true,
            // For 0 the condition is left out altogether; { kazanimGrupId: 0 } would ask for the
            // outcomes that have no group instead of all.
            filtre: () => (this.grupId ? { kazanimGrupId: this.grupId } : {}),
            filtreCubugu: <KazanimFiltresi c={this} />,
          }
        : {
            menu: ortak => [
              ...ortak,
              {
                metin: yazi('kazanimGruplar'),
                Ikon: CreateNewFolderOutlined,
                bas: this.gruplariAc,
              },
              {
                metin: yazi('itemIslemleri', 'excel'),
                Ikon: TableChartOutlined,
                altOgeler: [
                  {
                    metin: yazi('exceleAktar'),
                    Ikon: FileUploadOutlined,
                    bas: () => this.dosyaIsi(kazanimlariExceleAktar),
                  },
                  {
                    metin: yazi('bosSablon'),
                    Ikon: NoteAddOutlined,
                    bas: () => this.dosyaIsi(bosKazanimSablonuOlustur),
                  },
                  {
                    metin: yazi('exceldenAl'),
                    Ikon: FileDownloadOutlined,
                    bas: () => this.dosyaIsi(kazanimlariExceldenAl),
                  },
                ],
              },
            ],
          }),
    })
  }

  get grupAdlari(): ReadonlyMap<number, string> {
    // Until the groups are read, deger is undefined and the map is empty.
    return new Map(this.gruplar.deger?.map(({ id, ad }) => [id, ad]))
  }
  /** The group whose outcomes are shown; 0 stands for all. It may be gone since it was chosen. */
  get grupId(): number {
    // If group 5 was chosen and then deleted, this gives 0 though the box still holds 5. The same
    // happens while the groups are being read, and the choice returns once they are there.
    return this.grupAdlari.has(sonGrup.get()) ? sonGrup.get() : 0
  }
  grupSec(id: number): void {
    // Set before the list is arranged again, since its filter reads the group from here.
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
    // Waits until the form is closed; the saved outcomes are handed back to the list, or undefined
    // if there are none to give.
    const kaydedilenler = await ekranAc(ekranlar.KazanimFormu, arguman)
    // A group may have been added there.
    await this.gruplar.tazele()
    return kaydedilenler
  }
  /** What is told before outcomes are deleted that exams ask for; nothing when none does. */
  async silmeSorusu(silinecekler: readonly Kazanim[]): Promise<string | undefined> {
    const baglar = await soruKazanimlari.sorgula({ kazanimId: silinecekler.map(({ id }) => id) })
    // Links are one for each question, so exams are counted by distinct id: links of exams 4, 4
    // and 9 make 2.
    const sinavSayisi = new Set(baglar.map(({ sinavId }) => sinavId)).size
    return sinavSayisi > 0
      ? yazi('itemAdetParentIcindeKullaniliyor', 'kazanim', sinavSayisi, 'sinav')
      : undefined
  }
}
