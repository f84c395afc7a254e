/*
 * Lets the user choose which documents a report becomes, how its pages look and what stands in
 * them, and answers true once that can be carried out. The rows read and write the settings
 * directly under the sahip of the kind, so the page keeps no choices of its own. Confirming
 * therefore counts what the settings hold at that moment. The answer carries no choices either:
 * whoever opened the page learns only that it may go on.
 */
import { observer } from 'mobx-react-lite'
import { AyarSatiri } from '../../common/ayarlar/AyarSatirlari'
import type { AnahtarAyari, SecenekAyari } from '../../common/ayarlar/katalog'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { BaslikliKart } from '../../common/sayfa/BaslikliKart'
import { OnaySayfasi } from '../../common/sayfa/OnaySayfasi'
import { uyariGoster } from '../../common/sorular/bildirimler'
import type { Hedef } from '../../document/dosyalar'
import { yazi } from '../../i18n/metinler'
import type { RaporTuru } from '../kinds/raporTuru'
import { raporCiktiAyarlari as a, raporAyarlari } from '../raporAyarlari'
import { raporFontuKontrol } from '../raporFontu/raporFontuSec'
import { GorunumSatirlari, veriSecenekleri } from './GorunumSatirlari'
import { RaporSecenekSatirlari } from './RaporSecenekSatirlari'

export interface RaporAyarArgumani {
  readonly tur: RaporTuru<unknown>
  readonly veri: unknown
  /** What comes next. */
  readonly hedef: Hedef
}

type Ayar = AnahtarAyari<[number]> | SecenekAyari<[number]>

/** How a report is printed or written to files. Answers whether to go on. */
const RaporAyarSayfasi: Ekran<RaporAyarArgumani, true> = observer(
  ({ arguman: { tur, veri, hedef }, cevapla, kapat }) => {
    // Printed, it is one document, and there is nothing to choose about files.
    const sadeMod = hedef === 'yazdir'
    const { sahip, tablolar, grafikler, ciktiSecenekleri } = tur
    const secenekler = veriSecenekleri(tur)
    // Both the rows and the count in tamam come from this list, so a setting left on but not
    // offered here doesn't count. With excel and pdf both on, printing sees only pdf, which is one
    // document and may go on.
    const belgeler = [
      a.pdf,
      ...(tablolar && !sadeMod ? [a.excel, a.metin, a.csv] : []),
      ...(grafikler ? [a.grafik] : []),
    ]
    const tamam = () => {
      const secilen = belgeler.filter(belge => belge.oku(sahip)).length
      if (secilen === 0) uyariGoster(yazi('itemSecmediniz', 'dokumanTuru'))
      else if (sadeMod && secilen > 1) uyariGoster(yazi('yazdirmakIcinBirtaneDosyaSecin'))
      else
        void komut('RaporAyarSayfasi->tamam', async () => {
          // The font check has to end before the answer is given. If it rejects, cevapla isn't
          // reached and the page gives no answer.
          await raporFontuKontrol()
          cevapla(true)
        })
    }
    const satir = (ayar: Ayar) => <AyarSatiri key={ayar.no} ayar={ayar} sahip={sahip} />
    return (
      <OnaySayfasi baslik={yazi('ayarlar')} kapat={kapat} onayMetni={yazi(hedef)} onayla={tamam}>
        <BaslikliKart baslik={yazi('dokumanTuru')}>
          {belgeler.map(satir)}
          {grafikler && satir(raporAyarlari.grafikTuru)}
          {!sadeMod && [a.zip, a.ayrintiliAd, a.grupDosyalari].map(satir)}
        </BaslikliKart>
        <BaslikliKart baslik={yazi('gorunum')}>
          <GorunumSatirlari sahip={sahip} />
        </BaslikliKart>
        {ciktiSecenekleri && (
          <BaslikliKart baslik={yazi('ozel')}>
            <RaporSecenekSatirlari tur={tur} veri={veri} liste={ciktiSecenekleri} />
          </BaslikliKart>
        )}
        {Object.keys(secenekler).length > 0 && (
          <BaslikliKart baslik={yazi('data')}>
            <RaporSecenekSatirlari tur={tur} veri={veri} liste={secenekler} />
          </BaslikliKart>
        )}
      </OnaySayfasi>
    )
  },
)
export default RaporAyarSayfasi
