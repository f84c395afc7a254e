/*
 * Shows the output settings before forms are printed or written to files, and answers `true` when
 * the user may go on. The answer carries no settings: the rows work on the shared catalogue, which
 * other code reads for itself. Which rows appear depends on the target, on whether the forms
 * belong to students and on the settings themselves.
 */
import { observer } from 'mobx-react-lite'
import { AyarSatiri } from '../../common/ayarlar/AyarSatirlari'
import type { AnahtarAyari, KaydiriciAyari, SecenekAyari } from '../../common/ayarlar/katalog'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { BaslikliKart } from '../../common/sayfa/BaslikliKart'
import { OnaySayfasi } from '../../common/sayfa/OnaySayfasi'
import { uyariGoster } from '../../common/sorular/bildirimler'
import type { Hedef } from '../../document/dosyalar'
import { yazi } from '../../i18n/metinler'
import { formCiktiAyarlari as a } from './formCiktiAyarlari'
import { GorunumSatirlari } from './GorunumSatirlari'

export interface FormResmiAyarlariArgumani {
  /** The forms carry the details of students. */
  ogrencili: boolean
  /** What comes next. */
  hedef: Hedef
}

type Ayar = SecenekAyari | AnahtarAyari | KaydiriciAyari
const Satirlar = ({ ayarlar }: { ayarlar: readonly Ayar[] }) =>
  ayarlar.map(ayar => <AyarSatiri key={ayar.no} ayar={ayar} />)

/** How forms are printed or written to files. Answers whether to go on. */
const FormResmiAyarlariPage: Ekran<FormResmiAyarlariArgumani, true> = observer(
  ({ arguman: { ogrencili, hedef }, cevapla, kapat }) => {
    // Every target but printing makes files, and so needs the card with the file types.
    const dosyaCiktisi = hedef !== 'yazdir'
    const acik = (ayar: AnahtarAyari) => ayar.oku()
    const tamam = () => {
      // At least one kind of file has to be on. Zip doesn't count, and a picture for each student
      // counts only where its switch is shown; left on from earlier, it can't satisfy the check
      // unseen.
      const dosyaVar = [a.pdf, a.resim, ...(ogrencili ? [a.tekilResim] : [])].some(acik)
      if (dosyaCiktisi && !dosyaVar) uyariGoster(yazi('itemSecmediniz', 'dosya'))
      else cevapla(true)
    }
    // Position and layout are offered only while forms aren't combined on a page. Reading that
    // switch during drawing makes the two rows come and go with it.
    return (
      <OnaySayfasi baslik={yazi('ayarlar')} kapat={kapat} onayMetni={yazi(hedef)} onayla={tamam}>
        {dosyaCiktisi && (
          <BaslikliKart baslik={yazi('itemAyarlari', 'dosya')}>
            <Satirlar ayarlar={[a.pdf, a.resim, ...(ogrencili ? [a.tekilResim] : []), a.zip]} />
          </BaslikliKart>
        )}
        <BaslikliKart baslik={yazi('itemAyarlari', 'gorunum')}>
          <GorunumSatirlari />
          <Satirlar ayarlar={[a.goruntuKalitesi]} />
        </BaslikliKart>
        <BaslikliKart baslik={yazi('birlestirmeAyarlari')}>
          <Satirlar
            ayarlar={[
              a.formlariBirlestir,
              ...(acik(a.formlariBirlestir) ? [] : [a.formKonumu, a.yerlesim]),
              a.kenarBosluk,
              a.boyut,
              ...(ogrencili ? [a.siralamaTuru, a.kopyaSayisi] : []),
            ]}
          />
        </BaslikliKart>
      </OnaySayfasi>
    )
  },
)
export default FormResmiAyarlariPage
