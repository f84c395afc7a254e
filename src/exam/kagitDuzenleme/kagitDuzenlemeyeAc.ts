import { ekranAc } from '../../common/katmanlar/gezgin'
import type { YarimArgumani } from '../../common/katmanlar/yarimIs'
import { ekranlar } from '../../ekranlar'
import type { KagitServis } from '../kagitKaydi/KagitServis'
import { okunanResmiSil } from '../kagitKaydi/kagitResimleri'
import type { SonucluKagit } from '../sinavVerisi'
import type { YarimKagitlar } from './KagitEditController'

export interface KagitEditControllerArgument extends YarimArgumani<YarimKagitlar> {
  /** The run by which papers are graded and stored. After a reload there is none. */
  readonly servis?: KagitServis
  /** Without any, new papers are entered one after the other. */
  readonly kagitlar?: readonly SonucluKagit[] | undefined
  /** They were just read and stand nowhere else: what isn't stored here is lost. */
  readonly tekKopya?: boolean
  /** Shown at the start. */
  readonly mesaj?: string | undefined
  /** Told at once of each, for whoever keeps a list of them: the page may end while the editor is open. */
  readonly kaydedilince?: (kaydedilenler: KaydedilenKagitlar) => void
}

/** Papers as they were stored in the editor, by what it was opened with. */
export type KaydedilenKagitlar = ReadonlyMap<SonucluKagit, SonucluKagit>

/** Opens the editor for these papers, or to enter new ones. */
export const kagitEkleDuzenle = async (
  servis: KagitServis,
  kagitlar?: readonly SonucluKagit[],
  secenekler: Pick<KagitEditControllerArgument, 'mesaj' | 'tekKopya' | 'kaydedilince'> = {},
): Promise<KaydedilenKagitlar> =>
  (await ekranAc(ekranlar.KagitDuzenlemeEkrani, { servis, kagitlar, ...secenekler })) ?? new Map()

/** Opens the editor for one paper, and tells why. Answers it when it was stored there; else its picture goes. */
export async function kagidiDuzenlemeyeAc(
  servis: KagitServis,
  kagit: SonucluKagit,
  mesaj?: string,
): Promise<SonucluKagit | undefined> {
  const kaydedilenler = await kagitEkleDuzenle(servis, [kagit], { mesaj, tekKopya: true })
  await okunanResmiSil(kagit.geciciResimYolu)
  return kaydedilenler.get(kagit)
}
