/*
 * Builds the menus of a record list out of its definition: the settings sheet, the title bar's
 * entries and those of a row or a group. For the list and its rows the common entries are gathered
 * first, and the definition may then answer with an array of its own made from them. The entries
 * keep the list in their closures and act on it only when pressed.
 */
import AddCircleOutlined from '@mui/icons-material/AddCircleOutlined'
import ContentCopyOutlined from '@mui/icons-material/ContentCopyOutlined'
import DeleteRounded from '@mui/icons-material/DeleteRounded'
import DoneAllOutlined from '@mui/icons-material/DoneAllOutlined'
import EditOutlined from '@mui/icons-material/EditOutlined'
import SettingsOutlined from '@mui/icons-material/SettingsOutlined'
import ViewStreamOutlined from '@mui/icons-material/ViewStreamOutlined'
import { List } from '@mui/material'
import { Fragment } from 'react'
import { AyarSatiri } from '../common/ayarlar/AyarSatirlari'
import { metinOku } from '../common/ayarlar/katalog'
import { komut } from '../common/komut'
import { type SecimMenuOgesi, secimMenusuGoster } from '../common/sorular/menuler'
import { yazi } from '../i18n/metinler'
import type { GrupSatiri, KayitListe } from './KayitListe'
import type { ListeKaydi, SatirMenuOgesi } from './kayitListeTanimi'
import { kayitlariBirlestir } from './kayitlariBirlestir'
import { type ListeAyari, listeAyarlari } from './listeAyarlari'

/** The sheet with the settings of a list. */
export function listeAyarlariniGoster<K extends ListeKaydi>({
  tanim,
  siralamaTuruAyari,
  listeyiDiz,
}: KayitListe<K>): Promise<void> {
  // Also the same choice again: rows that stand as they were stored are put in order by it.
  const ortak: readonly ListeAyari[] = [
    listeAyarlari.kayitSayisi,
    { ...siralamaTuruAyari, degisince: listeyiDiz },
    { ...listeAyarlari.siralamaYonu, degisince: listeyiDiz },
  ]
  // The definition may mix settings with elements that are already drawn. Only a setting has `no`,
  // so that is what tells them apart: settings become rows bound to `tanim.sahip`, the rest is
  // shown as it is.
  return secimMenusuGoster(yazi('ayarlar'), {
    icerik: (
      <List component="div">
        {(tanim.ayarlar?.(ortak) ?? ortak).map((ayar, sira) => (
          <Fragment key={sira}>
            {'no' in ayar ? <AyarSatiri ayar={ayar} sahip={tanim.sahip} /> : ayar}
          </Fragment>
        ))}
      </List>
    ),
  })
}

/** The entries behind the menu button of the title bar. */
export function listeMenusu<K extends ListeKaydi>(liste: KayitListe<K>): readonly SecimMenuOgesi[] {
  // The settings come first for each list; the entries below are pushed after them, so the order
  // of these blocks is the order in the menu.
  const ortak: SecimMenuOgesi[] = [
    {
      metin: yazi('ayarlar'),
      Ikon: SettingsOutlined,
      bas: () => listeAyarlariniGoster(liste),
    },
  ]
  const { menu, hazirlar, birlestir } = liste.tanim
  // A list opened to pick one record, as `kayitSec` does with `tekSecim`, must not offer to select
  // them all.
  if (liste.secilebilir && !liste.tekSecim)
    ortak.push({
      metin: yazi('hepsiniSec'),
      Ikon: DoneAllOutlined,
      bas: () => liste.tumunuSec(true),
    })
  // Ready-made records without a `metin` get no entry, since there would be no words for it.
  if (hazirlar?.metin)
    ortak.push({
      metin: yazi('itemOlustur', ['standartItem', hazirlar.metin]),
      Ikon: AddCircleOutlined,
      bas: () => komut('KayitListe->hazirlariAc', hazirlar.hepsiniAc),
    })
  if (birlestir)
    ortak.push({
      metin: metinOku(birlestir.metin),
      Ikon: ViewStreamOutlined,
      bas: () => kayitlariBirlestir(liste, birlestir),
    })
  // What `menu` returns replaces the array whole: a definition that does not pass on `ortak` drops
  // the settings as well. Returning undefined keeps the common entries.
  return menu?.(ortak, liste) ?? ortak
}

/**
 * Each entry depends on what the definition can do: with `duzenle` and `klonla` but no `sil`, a
 * row gets update and clone. With none of the three the array is empty, unless the definition's
 * own `satirMenusu` fills it.
 */
export function satirMenusu<K extends ListeKaydi>(
  liste: KayitListe<K>,
  kayit: K,
): readonly SatirMenuOgesi[] {
  const { tanim } = liste
  const ortak: SatirMenuOgesi[] = []
  if (tanim.duzenle)
    ortak.push({
      metin: yazi('guncelle'),
      Ikon: EditOutlined,
      taraf: 'bas',
      bas: () => liste.duzenleSayfasiAc(kayit),
    })
  if (tanim.sil)
    ortak.push({
      metin: yazi('sil'),
      Ikon: DeleteRounded,
      taraf: 'son',
      // `liste.sil` takes several records, so the one of this row is wrapped in an array.
      bas: () => liste.sil([kayit]),
    })
  if (tanim.klonla)
    ortak.push({ metin: yazi('klonla'), Ikon: ContentCopyOutlined, bas: () => liste.klonla(kayit) })
  return tanim.satirMenusu?.(kayit, ortak, liste) ?? ortak
}

/**
 * Shows nothing for a row without entries, so that no empty sheet opens. The title is the row's
 * name unless the definition gives `satirMenusuBasligi`.
 */
export async function satirMenusunuGoster<K extends ListeKaydi>(
  liste: KayitListe<K>,
  kayit: K,
): Promise<void> {
  const ogeler = satirMenusu(liste, kayit)
  const { satir, satirMenusuBasligi = () => satir(kayit).ad } = liste.tanim
  if (ogeler.length > 0) await secimMenusuGoster(satirMenusuBasligi(kayit), { ogeler })
}
/**
 * Both the title and the entries of a group are worked out from its records at the moment the menu
 * opens, so they fit the rows it has then.
 */
export const grupMenusunuGoster = <K,>({ grup, kayitlar }: GrupSatiri<K>): Promise<void> =>
  secimMenusuGoster(grup.satir(kayitlar).ad, { ogeler: grup.menu?.(kayitlar) })
