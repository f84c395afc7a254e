/*
 * Offers the three subjects that reports can be about and hands over to the matching function of
 * raporlariAc, which asks for what is still needed and opens the page.
 */
import CompareOutlined from '@mui/icons-material/CompareOutlined'
import DescriptionOutlined from '@mui/icons-material/DescriptionOutlined'
import PersonOutlined from '@mui/icons-material/PersonOutlined'
import { observer } from 'mobx-react-lite'
import { Satir } from '../../common/ayarlar/AyarSatirlari'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { BaslikliKart } from '../../common/sayfa/BaslikliKart'
import { Sayfa } from '../../common/sayfa/Sayfa'
import { yazi } from '../../i18n/metinler'
import { karsilastirmaRaporlariniAc, ogrenciRaporlariniAc, sinavRaporlariniAc } from './raporlariAc'

/**
 * Each row holds the subject, its explanation, its icon and what a tap does. The subject is the
 * key of the row and also fills its title, so it must be unique.
 */
const KONULAR = [
  ['sinav', 'sinavRaporlariAciklama', DescriptionOutlined, () => sinavRaporlariniAc()],
  [
    'karsilastirma',
    'sinavlarRaporlariAciklama',
    CompareOutlined,
    () => karsilastirmaRaporlariniAc(),
  ],
  ['ogrenci', 'ogrenciRaporlariAciklama', PersonOutlined, () => ogrenciRaporlariniAc()],
] as const

/** What the teacher wants reports of. It gives its place to them: back leads to where it was opened. */
const RaporMenusu: Ekran = observer(({ kapat }) => {
  return (
    <Sayfa baslik={yazi('itemSec', 'rapor')} geri={kapat}>
      <BaslikliKart baslik={yazi('raporlar')}>
        {KONULAR.map(([konu, aciklama, Ikon, ac]) => (
          <Satir
            key={konu}
            baslik={yazi('itemRaporlari', konu)}
            altBaslik={yazi(aciklama)}
            Ikon={Ikon}
            bas={() => {
              // The menu closes before the next page is opened, so that it isn't left underneath.
              // Nothing waits for ac, as the menu has no use for its result.
              kapat()
              void ac()
            }}
          />
        ))}
      </BaslikliKart>
    </Sayfa>
  )
})
export default RaporMenusu
