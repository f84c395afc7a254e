import { seslendir } from '../../common/konusma'
import type { DuzenlemeNedeni } from '../../exam/kagitKaydi/kagitKarari'
import { kagitToplamiYaz, sonucuVarMi } from '../../exam/kagitToplami'
import { type SinavFormSeti, ulusalSinavMi } from '../../exam/sinavFormSeti'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import { yazi } from '../../i18n/metinler'
import type { Sinav } from '../../model/tablolar'
import { taramaAyarlari } from '../taramaAyarlari'

/** Says whose paper was stored and what it scored, as far as the teacher wants to hear it. */
export function kagidiSoyle(kagit: SonucluKagit, formSeti: SinavFormSeti): void {
  const { sinav, optikForm } = formSeti
  const puanSoylensin =
    taramaAyarlari.puaniSeslendir.oku(sinav) && !ulusalSinavMi(optikForm) && sonucuVarMi(kagit)
  const metin = [
    taramaAyarlari.adSoyadSeslendir.oku(sinav) && kagit.adSoyad,
    puanSoylensin && kagitToplamiYaz(kagit, 'puan', 0),
  ]
    .filter(Boolean)
    .join(' ')
  if (metin) seslendir(metin)
}

const MESAJLAR: Readonly<Record<DuzenlemeNedeni, () => string | undefined>> = {
  ciftIsaretlilerEkleUyari: () => yazi('ciftIsaretlilerEkleUyari'),
  kitapcikBos: () => yazi('itemBosBirakildi', 'kitapcikTuru'),
  cevaplanmayanSorularVar: () => yazi('cevaplanmayanSorularVar'),
  ogrencininEksikBilgileriniTamamlayin: () => yazi('ogrencininEksikBilgileriniTamamlayin'),
  otomatikKaydetKapali: () => undefined,
}

/** Why a paper opens in the editor, which it also says aloud: the teacher looks at the paper. */
export function duzenlemeNedeniniSoyle(neden: DuzenlemeNedeni, sinav: Sinav): string | undefined {
  const mesaj = MESAJLAR[neden]()
  // What was asked before was said then.
  const soylendi = neden === 'ciftIsaretlilerEkleUyari'
  if (mesaj && !soylendi && taramaAyarlari.uyariSeslendir.oku(sinav)) seslendir(mesaj)
  return mesaj
}
