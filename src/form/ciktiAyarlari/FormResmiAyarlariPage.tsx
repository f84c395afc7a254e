import CloseOutlined from '@mui/icons-material/CloseOutlined'
import { Box, Button, List } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { AyarSatiri } from '../../common/ayarlar/AyarSatirlari'
import type { AnahtarAyari, SecenekAyari } from '../../common/ayarlar/katalog'
import { BaslikliKart } from '../../common/BaslikliKart'
import { uyariGoster } from '../../common/bildirimler'
import type { Ekran } from '../../common/gezgin'
import { CubukDugmesi, Sayfa } from '../../common/Sayfa'
import { yazi } from '../../i18n/metinler'
import { formCiktiAyarlari as a } from './formCiktiAyarlari'
import { GorunumSatirlari } from './GorunumSatirlari'
import { KopyaSayisiSatiri } from './KopyaSayisiSatiri'

export interface FormResmiAyarlariArgumani {
  /** The forms carry the details of students. */
  ogrencili: boolean
  /** Files are made, not only a print. */
  dosyaCiktisi: boolean
}

const Satirlar = ({ ayarlar }: { ayarlar: readonly (SecenekAyari | AnahtarAyari)[] }) =>
  ayarlar.map(ayar => <AyarSatiri key={ayar.no} ayar={ayar} />)

/** How forms are printed or written to files. Answers whether to go on. */
const FormResmiAyarlariPage: Ekran<FormResmiAyarlariArgumani, true> = observer(
  ({ arguman: { ogrencili, dosyaCiktisi }, cevapla, kapat }) => {
    const acik = (ayar: AnahtarAyari) => ayar.oku()
    const tamam = () => {
      const dosyaVar = [a.pdf, a.resim, ...(ogrencili ? [a.tekilResim] : [])].some(acik)
      if (dosyaCiktisi && !dosyaVar) uyariGoster(yazi('itemSecmediniz', 'dosya'))
      else cevapla(true)
    }
    return (
      <Sayfa
        baslik={yazi('ayarlar')}
        on={<CubukDugmesi metin={yazi('kapat')} Ikon={CloseOutlined} bas={kapat} />}
        eylemler={
          <Button color="inherit" onClick={tamam}>
            {yazi('tamam')}
          </Button>
        }
      >
        {dosyaCiktisi && (
          <BaslikliKart baslik={yazi('itemAyarlari', 'dosya')}>
            <List component="div" disablePadding>
              <Satirlar ayarlar={[a.pdf, a.resim, ...(ogrencili ? [a.tekilResim] : []), a.zip]} />
            </List>
          </BaslikliKart>
        )}
        <BaslikliKart baslik={yazi('itemAyarlari', 'gorunum')}>
          <List component="div" disablePadding>
            <GorunumSatirlari />
            <Satirlar ayarlar={[a.goruntuKalitesi]} />
          </List>
        </BaslikliKart>
        <BaslikliKart baslik={yazi('birlestirmeAyarlari')}>
          <List component="div" disablePadding>
            <Satirlar
              ayarlar={[
                a.formlariBirlestir,
                ...(acik(a.formlariBirlestir) ? [] : [a.formKonumu, a.yerlesim]),
                a.kenarBosluk,
                a.boyut,
                ...(ogrencili ? [a.siralamaTuru] : []),
              ]}
            />
            {ogrencili && <KopyaSayisiSatiri />}
          </List>
        </BaslikliKart>
        <Box sx={{ height: 20 }} />
      </Sayfa>
    )
  },
)
export default FormResmiAyarlariPage
