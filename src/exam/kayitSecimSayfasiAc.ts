import { Uyari } from '../common/hatalar'
import { ekranAc } from '../common/katmanlar/gezgin'
import { ekranlar } from '../ekranlar'
import { yazi } from '../i18n/metinler'
import { kayitSec } from '../lists/kayitSec'
import type { Sinav, SinavGrup } from '../model/tablolar'
import type { SinavListesiControllerArgument } from './sinavListesi/SinavListesiController'

/** Lets the teacher pick an exam. */
export const kayitSecimSayfasiAc = (): Promise<Sinav | undefined> => kayitSec(ekranlar.SinavListesi)

/** The same for what can't go on without one: the teacher is told so. */
export async function sinavSec(): Promise<Sinav> {
  const sinav = await kayitSecimSayfasiAc()
  if (!sinav) throw new Uyari(yazi('itemSecmediniz', 'sinav'))
  return sinav
}

/** Lets the teacher pick several exams: at least `listeModu`. Whoever leaves without any is told so. */
export async function kayitCokluSecimSayfasiAc({
  listeModu = 2,
  seciliSinavlar,
}: Omit<SinavListesiControllerArgument, 'tekSecim' | 'cokluSecim'> = {}): Promise<
  readonly Sinav[]
> {
  const arguman = { cokluSecim: true, listeModu, seciliSinavlar }
  const sinavlar = await ekranAc(ekranlar.SinavListesi, arguman)
  if (!sinavlar?.length) throw new Uyari(yazi('itemSecmediniz', 'sinav'))
  return sinavlar
}

export const sinavGrupSec = (): Promise<SinavGrup | undefined> => kayitSec(ekranlar.SinavGruplari)
