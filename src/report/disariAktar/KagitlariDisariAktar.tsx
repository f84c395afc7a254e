/*
 * Lets the user choose the files, the class and the order in which the papers of an exam leave the
 * app, and then makes those files. The rows store their settings with the exam, while the class is
 * state of this page alone. Pressing an output button gathers both into one description, has the
 * files built from it and hands them to the chosen target.
 */
import { Box } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { SecimAlani } from '../../common/alanlar/SecimAlani'
import { AyarSatiri } from '../../common/ayarlar/AyarSatirlari'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { BaslikliKart } from '../../common/sayfa/BaslikliKart'
import { Sayfa } from '../../common/sayfa/Sayfa'
import { CiktiDugmeleri } from '../../document/CiktiDugmeleri'
import { type Hedef, hedefler } from '../../document/dosyalar'
import type { SinavVerisi } from '../../exam/sinavVerisi'
import { yazi } from '../../i18n/metinler'
import { dogalKarsilastir } from '../../i18n/siralama'
import { dosyaAyarlari, veriAyarlari } from './aktarmaAyarlari'
import { kagitDosyalariOlustur } from './kagitDosyalari'

export interface KagitlariDisariAktarArgumani {
  readonly veri: SinavVerisi
}

/** Makes files of an exam's papers. */
const KagitlariDisariAktar: Ekran<KagitlariDisariAktarArgumani> = observer(
  ({ arguman: { veri }, kapat }) => {
    // Undefined means all classes, here as well as in the first choice of the field and in the
    // filter behind it. A new visit to the page starts with it again.
    const [sinif, setSinif] = useState<string>()
    const { sinav } = veri.formSeti
    // Each class is offered once, and papers without a class add no choice: 9-A, 9-A and an empty
    // class leave just 9-A. Papers without a class can thus be reached only through all classes.
    const siniflar = [...new Set(veri.kagitlar.map(kagit => kagit.sinif))]
      .filter(Boolean)
      .sort(dogalKarsilastir)
    const cikar = (hedef: Hedef) =>
      komut(
        `KagitlariDisariAktar->${hedef}`,
        async calisma => {
          // The settings are read when the command runs, so the files follow what the rows show
          // then. The direction is stored as a number, and 0 is ascending.
          const aktarim = {
            veri,
            sinif,
            siralama: veriAyarlari.siralama.oku(sinav),
            artan: veriAyarlari.siralamaYonu.oku(sinav) === 0,
            ondalik: veriAyarlari.ondalik.oku(sinav),
          }
          const secim = {
            metin: dosyaAyarlari.metin.oku(sinav),
            csv: dosyaAyarlari.csv.oku(sinav),
            resim: dosyaAyarlari.resim.oku(sinav),
          }
          // The inner await ends before the target is called, so a failure while building hands
          // nothing over.
          await hedefler[hedef](await kagitDosyalariOlustur(aktarim, secim, calisma), sinav.ad)
        },
        { iptalEdilebilir: true },
      )
    return (
      <Sayfa
        baslik={yazi('disariAktar')}
        geri={kapat}
        eylemler={<CiktiDugmeleri cikar={cikar} yazdirilmaz />}
      >
        <BaslikliKart baslik={yazi('dokumanTuru')}>
          {Object.values(dosyaAyarlari).map(ayar => (
            <AyarSatiri key={ayar.no} ayar={ayar} sahip={sinav} />
          ))}
        </BaslikliKart>
        <BaslikliKart baslik={yazi('itemAyarlari', 'kagit')}>
          <Box sx={{ padding: '20px 12px 12px' }}>
            <SecimAlani
              etiket={yazi('sinif')}
              secenekler={[
                { deger: undefined, metin: yazi('tumu') },
                ...siniflar.map(deger => ({ deger, metin: deger })),
              ]}
              deger={sinif}
              degisince={setSinif}
            />
          </Box>
        </BaslikliKart>
        <BaslikliKart baslik={yazi('itemAyarlari', 'data')}>
          {Object.values(veriAyarlari).map(ayar => (
            <AyarSatiri key={ayar.no} ayar={ayar} sahip={sinav} />
          ))}
        </BaslikliKart>
      </Sayfa>
    )
  },
)
export default KagitlariDisariAktar
