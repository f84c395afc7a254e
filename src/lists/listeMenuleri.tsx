import DeleteRounded from '@mui/icons-material/DeleteRounded'
import DoneAllOutlined from '@mui/icons-material/DoneAllOutlined'
import EditOutlined from '@mui/icons-material/EditOutlined'
import SettingsOutlined from '@mui/icons-material/SettingsOutlined'
import { List } from '@mui/material'
import { Fragment } from 'react'
import { AyarSatiri } from '../common/ayarlar/AyarSatirlari'
import type { SecenekAyari } from '../common/ayarlar/katalog'
import { listeAyarlari } from '../common/ayarlar/listeAyarlari'
import { type SecimMenuOgesi, secimMenusuGoster } from '../common/menuler'
import { yazi } from '../i18n/metinler'
import type { KayitListe } from './KayitListe'
import type { ListeKaydi, SatirMenuOgesi } from './kayitListeTanimi'

function listeAyarlariniGoster<K extends ListeKaydi>({ tanim, siralamaTuruAyari }: KayitListe<K>) {
  const ortak: readonly SecenekAyari[] = [
    listeAyarlari.kayitSayisi,
    siralamaTuruAyari,
    listeAyarlari.siralamaYonu,
  ]
  return secimMenusuGoster(yazi('ayarlar'), {
    icerik: (
      <List>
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
  const ortak: SecimMenuOgesi[] = [
    {
      metin: yazi('ayarlar'),
      Ikon: SettingsOutlined,
      bas: () => listeAyarlariniGoster(liste),
    },
  ]
  if (!liste.tekSecim)
    ortak.push({
      metin: yazi('hepsiniSec'),
      Ikon: DoneAllOutlined,
      bas: () => liste.tumunuSec(true),
    })
  return liste.tanim.menu?.(ortak, liste) ?? ortak
}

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
      bas: () => liste.sil([kayit]),
    })
  return tanim.satirMenusu?.(kayit, ortak, liste) ?? ortak
}

export const satirMenusunuGoster = <K extends ListeKaydi>(
  liste: KayitListe<K>,
  kayit: K,
): Promise<void> =>
  secimMenusuGoster(liste.tanim.satir(kayit).ad, { ogeler: satirMenusu(liste, kayit) })
