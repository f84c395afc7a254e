import CompareOutlined from '@mui/icons-material/CompareOutlined'
import DescriptionOutlined from '@mui/icons-material/DescriptionOutlined'
import PersonOutlined from '@mui/icons-material/PersonOutlined'
import { observer } from 'mobx-react-lite'
import { Satir } from '../../common/ayarlar/AyarSatirlari'
import { BaslikliKart } from '../../common/BaslikliKart'
import { type Ekran, ekranAc, henuzYok } from '../../common/gezgin'
import { Sayfa } from '../../common/Sayfa'
import { ekranlar } from '../../ekranlar'
import { kayitSecimSayfasiAc } from '../../exam/kayitSecimSayfasiAc'
import { yazi } from '../../i18n/metinler'

const ACIKLAMALAR = [
  ['sinav', 'sinavRaporlariAciklama', DescriptionOutlined],
  ['karsilastirma', 'sinavlarRaporlariAciklama', CompareOutlined],
  ['ogrenci', 'ogrenciRaporlariAciklama', PersonOutlined],
] as const

/** What the teacher wants reports of. */
const RaporMenusu: Ekran = observer(({ kapat }) => {
  const ac = async (konu: (typeof ACIKLAMALAR)[number][0]) => {
    if (konu !== 'sinav') return henuzYok()
    const sinav = await kayitSecimSayfasiAc()
    if (sinav) await ekranAc(ekranlar.SinavRaporlari, { sinav })
  }
  return (
    <Sayfa baslik={yazi('itemSec', 'rapor')} geri={kapat}>
      <BaslikliKart baslik={yazi('raporlar')}>
        {ACIKLAMALAR.map(([konu, aciklama, Ikon]) => (
          <Satir
            key={konu}
            baslik={yazi('itemRaporlari', konu)}
            altBaslik={yazi(aciklama)}
            Ikon={Ikon}
            bas={() => ac(konu)}
          />
        ))}
      </BaslikliKart>
    </Sayfa>
  )
})
export default RaporMenusu
