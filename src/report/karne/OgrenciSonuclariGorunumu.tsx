/*
 * Shows the results of one student at a time, picked by class and then by name. The choice is kept
 * as a class name and a paper id, and the student behind them is looked up again on every render,
 * so new results or options show up without resetting anything. From the student found, one helper
 * makes the line of totals and another describes the table of lessons, which the shared table view
 * draws. Both pickers write to the same state.
 */
import { Box, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { SecimAlani } from '../../common/alanlar/SecimAlani'
import { BosDurumGorunumu } from '../../common/sayfa/BosDurumGorunumu'
import { yazi } from '../../i18n/metinler'
import { yerelRakamlaraCevir } from '../../i18n/rakamlar'
import type { OzelGorunum } from '../kinds/raporTuru'
import { TabloGorunumu } from '../rapor/TabloGorunumu'
import type { RaporSecenekleri } from '../raporSecenekleri'
import { dersAdiKisalt, raporSayiMetni } from '../tables/metinler'
import type { TabloTanimi } from '../tables/raporTablosuYaz'
import type { DersSatiri, KarneSinifi, OgrenciKarnesi } from './karneler'
import { ogrenciAdi } from './ogrenciAdi'

/** The lessons of one student. */
const dersTablosu = (
  { satirlar }: OgrenciKarnesi,
  { dersHarfSayisi }: RaporSecenekleri,
): TabloTanimi<DersSatiri> => ({
  basliklar: {},
  satirlar,
  sutunlar: [
    // Before a single row it would read as the student's rank.
    ...(satirlar.length > 1
      ? [
          {
            baslik: 'sira',
            // Here `sira` is the row's index, counted from 0, and not the rank that the last
            // column takes from the row itself.
            deger: (_: DersSatiri, sira: number) => sira + 1,
            basamak: 0,
            dar: true,
          } as const,
        ]
      : []),
    {
      baslik: 'ders',
      deger: ({ ad }) =>
        dersAdiKisalt(
          ad,
          dersHarfSayisi,
          satirlar.map(ders => ders.ad),
        ),
    },
    ...(['dogru', 'yanlis', 'bos', 'net'] as const).map(ad => ({
      baslik: ad,
      // The same four words are column titles and keys of `toplam`, so a name added to the list
      // has to exist as both.
      deger: ({ sonuc }: DersSatiri) => sonuc.toplam[ad],
      eksiKalir: true,
    })),
    { baslik: 'siralama', deger: ({ sira }) => yerelRakamlaraCevir(sira) },
  ],
})

interface GenelSonucOzellikleri {
  karne: OgrenciKarnesi
  secenekler: RaporSecenekleri
}

/** What the student has reached in the whole exam. A national one has scores of its own. */
const GenelSonuc = ({ karne, secenekler }: GenelSonucOzellikleri) => {
  const { net, puan } = karne.sonuc.toplam
  const ulusalPuanlar = [...karne.puanlar, ...karne.yerlestirmePuanlari]
  // The plain score stands in when there are neither national nor placement scores. With two of
  // the former and one of the latter, five boxes appear: net, three scores and the rank; with none
  // there are three.
  const puanlar = ulusalPuanlar.length > 0 ? ulusalPuanlar : [{ ad: yazi('puan'), deger: puan }]
  // A number whose text comes out empty is shown as a dash. The labels also serve as React keys
  // below, so no two entries may share one.
  const degerler = [
    ...[{ ad: yazi('net'), deger: net }, ...puanlar].map(({ ad, deger }) => ({
      ad,
      metin: raporSayiMetni(deger, secenekler, { eksiKalir: true }) || '-',
    })),
    { ad: karne.siraBasligi, metin: yerelRakamlaraCevir(karne.sira) },
  ]
  return (
    <Box
      component="dl"
      sx={{ flex: 'none', display: 'flex', flexWrap: 'wrap', gap: 1, margin: 0, padding: 1 }}
    >
      {degerler.map(({ ad, metin }) => (
        <Box key={ad} sx={{ flex: '1 0 4.5rem', textAlign: 'center' }}>
          <Box component="dt" sx={{ fontSize: '0.75rem', color: 'text.secondary' }}>
            {ad}
          </Box>
          <Box component="dd" sx={{ margin: 0, fontWeight: 500 }}>
            {metin}
          </Box>
        </Box>
      ))}
    </Box>
  )
}

/** One student at a time, found by class and name. */
const OgrenciSonuclariGorunumu = observer(
  ({ sonuclar: siniflar, secenekler }: OzelGorunum<readonly KarneSinifi[]>) => {
    // Picking a class replaces the whole object and so drops the paper id, which makes the new
    // class open at its first student.
    const [secim, setSecim] = useState<{ sinif?: string; kagitId?: number }>({})
    // Before the first choice, or when the chosen class is no longer among the results, the first
    // class is shown.
    const sinif = siniflar.find(({ sinifAdi }) => sinifAdi === secim.sinif) ?? siniflar[0]
    // This return has to stay below `useState`, as hooks must run in the same order on every
    // render.
    if (!sinif) return <BosDurumGorunumu mesaj={yazi('itemBulunmuyor', 'kayit')} />
    const { karneler } = sinif
    // The paper is searched for in the current class alone. The fallback relies on a class having
    // at least one student.
    const karne = karneler.find(({ kagit }) => kagit.id === secim.kagitId) ?? karneler[0]!
    // The class is blanked because the first picker shows it already.
    const ad = (karne: OgrenciKarnesi) => ogrenciAdi({ ...karne, sinif: '' }, secenekler)
    return (
      <>
        <Box sx={{ display: 'flex', gap: 1, padding: '12px 8px 8px' }}>
          <Box sx={{ flex: 1, minWidth: 0 }}>
            <SecimAlani
              etiket={yazi('sinif')}
              secenekler={siniflar.map(({ sinifAdi }) => ({
                deger: sinifAdi,
                metin: sinifAdi || yazi('yok'),
              }))}
              deger={sinif.sinifAdi}
              degisince={sinif => setSecim({ sinif })}
            />
          </Box>
          <Box sx={{ flex: 2, minWidth: 0 }}>
            <SecimAlani
              etiket={yazi('ogrenci')}
              secenekler={karneler.map(karne => ({
                deger: karne.kagit.id,
                metin: ad(karne) || yazi('ogrenci'),
              }))}
              deger={karne.kagit.id}
              degisince={kagitId => setSecim({ sinif: sinif.sinifAdi, kagitId })}
            />
          </Box>
        </Box>
        {/* The picker has no room for a long name. */}
        <Typography
          component="h2"
          sx={{ flex: 'none', paddingInline: 1, textAlign: 'center', overflowWrap: 'anywhere' }}
        >
          {ad(karne)}
        </Typography>
        <GenelSonuc karne={karne} secenekler={secenekler} />
        <TabloGorunumu
          tablo={dersTablosu(karne, secenekler)}
          secenekler={secenekler}
          sigdir={false}
          ad={ad(karne)}
        />
      </>
    )
  },
)
export default OgrenciSonuclariGorunumu
