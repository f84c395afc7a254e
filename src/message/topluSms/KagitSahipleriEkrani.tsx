/*
 * Lists papers of uncertain owner beside the student each seems to belong to, and lets the teacher
 * mark the right ones. Marking none is a valid answer too, hence the minimum of 0.
 */
import { Alert } from '@mui/material'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { kayitListesi } from '../../lists/KayitListesi'
import type { KayitListeTanimi } from '../../lists/kayitListeTanimi'
import type { SupheliKagit } from './sahipleriSor'

export interface KagitSahipleriArgumani {
  readonly kagitlar: readonly SupheliKagit[]
}

const Aciklama = () => (
  <Alert severity="warning" sx={{ margin: 1 }}>
    Bu kağıtların kimin olduğu kesin değil. Altında doğru öğrenci yazanları işaretleyin.
    İşaretlemediklerinize mesaj gitmez.
  </Alert>
)

const kagitSahipleriTanimi = ({
  kagitlar,
}: KagitSahipleriArgumani): KayitListeTanimi<SupheliKagit> => ({
  oge: 'kagit',
  baslik: 'kagitlar',
  sahip: ayarSahipleri.SonucMesajlari,
  // The papers come with the argument; nothing is read from the store.
  kayitlar: async () => kagitlar,
  // Where no student is suggested, the row says that he is chosen later.
  satir: ({ kagit, ogrenci }) => ({
    ad: `Kağıtta: ${kagit}`,
    alt: ogrenci ? `Öğrenci: ${ogrenci}` : 'Öğrenciyi sonra siz seçersiniz',
  }),
  arananMetinler: ({ kagit, ogrenci }) => [kagit, ogrenci],
  // Leaves out the first of the common entries.
  menu: ortak => ortak.slice(1),
  filtreCubugu: <Aciklama />,
  secim: { enAz: 0 },
})
export default kayitListesi(kagitSahipleriTanimi)
