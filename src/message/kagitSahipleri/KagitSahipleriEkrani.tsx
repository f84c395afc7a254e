/*
 * Lists the papers whose owner is in doubt under a warning. `sahipleriSor` opens it with the rows
 * ready made and reads from its answer which ones were ticked.
 */
import { Alert } from '@mui/material'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { yazi } from '../../i18n/metinler'
import { kayitListesi } from '../../lists/KayitListesi'
import type { KayitListeTanimi } from '../../lists/kayitListeTanimi'
import type { SupheliKagit } from './sahipleriSor'

export interface KagitSahipleriArgumani {
  readonly kagitlar: readonly SupheliKagit[]
}

const Aciklama = () => (
  <Alert severity="warning" sx={{ margin: 1 }}>
    {yazi('sahibiBelirsizKagitlar')}
  </Alert>
)

const kagitSahipleriTanimi = ({
  kagitlar,
}: KagitSahipleriArgumani): KayitListeTanimi<SupheliKagit> => ({
  oge: 'kagit',
  baslik: 'kagitlar',
  sahip: ayarSahipleri.SonucMesajlari,
  kayitlar: async () => kagitlar,
  // A row without `ogrenci` has no candidate or several; when it is ticked, `sahipleriSor` asks
  // for its student afterwards.
  satir: ({ kagit, ogrenci }) => ({
    ad: `${yazi('kagitta')}: ${kagit}`,
    alt: ogrenci ? `${yazi('ogrenci')}: ${ogrenci}` : yazi('ogrenciSonraSecilir'),
  }),
  arananMetinler: ({ kagit, ogrenci }) => [kagit, ogrenci],
  // Depends on the order of the shared entries: the first one is left out.
  menu: ortak => ortak.slice(1),
  filtreCubugu: <Aciklama />,
  secim: { enAz: 0 },
})
export default kayitListesi(kagitSahipleriTanimi)
