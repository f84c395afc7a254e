import { ekranAc } from '../../common/gezgin'
import type { YarimArgumani } from '../../common/yarimIs'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import type { KagitServis } from '../kagitKaydi/KagitServis'
import type { DuzenlemeNedeni } from '../kagitKaydi/kagitKarari'
import { okunanResmiSil } from '../kagitKaydi/kagitResimleri'
import type { SonucluKagit } from '../sinavVerisi'

export interface DuzenlenecekKagit {
  readonly kagit: SonucluKagit
  /** The places of questions whose mark the reader couldn't tell, in each of the paper's results. */
  readonly belirsizler?: readonly (readonly number[])[]
}

/** What wasn't stored yet when the page ended. */
export interface YarimKagitlar {
  readonly sinavId: number
  readonly ekleme: boolean
  readonly sayfalar: readonly (DuzenlenecekKagit & { readonly ilk: SonucluKagit })[]
}

export interface KagitEditControllerArgument extends YarimArgumani<YarimKagitlar> {
  /** The run by which papers are graded and stored. After a reload there is none. */
  readonly servis?: KagitServis
  /** Without any, new papers are entered one after the other. */
  readonly kagitlar?: readonly DuzenlenecekKagit[]
  /** Shown at the start. */
  readonly mesaj?: string | undefined
}

const NEDEN_METINLERI: Readonly<Record<DuzenlemeNedeni, () => string | undefined>> = {
  ciftIsaretlilerEkleUyari: () => yazi('ciftIsaretlilerEkleUyari'),
  kitapcikBos: () => yazi('itemBosBirakildi', 'kitapcikTuru'),
  cevaplanmayanSorularVar: () => yazi('cevaplanmayanSorularVar'),
  ogrencininEksikBilgileriniTamamlayin: () => yazi('ogrencininEksikBilgileriniTamamlayin'),
  otomatikKaydetKapali: () => undefined,
}

/** Opens the editor for a paper that was just read, and tells why. Answers the paper if it was stored there. */
export async function kagidiDuzenlemeyeAc(
  servis: KagitServis,
  { neden, ...duzenlenecek }: DuzenlenecekKagit & { readonly neden: DuzenlemeNedeni },
): Promise<SonucluKagit | undefined> {
  const mesaj = NEDEN_METINLERI[neden]()
  const kaydedilenler = await ekranAc<KagitEditControllerArgument, readonly SonucluKagit[]>(
    ekranlar.KagitDuzenlemeEkrani,
    {
      servis,
      kagitlar: [duzenlenecek],
      mesaj,
    },
  )
  await okunanResmiSil(duzenlenecek.kagit.geciciResimYolu)
  return kaydedilenler?.at(-1)
}

/** Opens the editor for these papers, or to enter new ones. Answers those that were stored there. */
export const kagitEkleDuzenle = async (
  servis: KagitServis,
  kagitlar?: readonly DuzenlenecekKagit[],
): Promise<readonly SonucluKagit[]> =>
  (await ekranAc<KagitEditControllerArgument, readonly SonucluKagit[]>(
    ekranlar.KagitDuzenlemeEkrani,
    { servis, kagitlar },
  )) ?? []
