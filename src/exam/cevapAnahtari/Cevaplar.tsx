import MoreVertOutlined from '@mui/icons-material/MoreVertOutlined'
import PhotoCameraOutlined from '@mui/icons-material/PhotoCameraOutlined'
import { Box } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import { BosDurumGorunumu } from '../../common/BosDurumGorunumu'
import type { Ekran } from '../../common/gezgin'
import { useGeri } from '../../common/Katmanlar'
import { acilirMenuGoster } from '../../common/menuler'
import { CubukDugmesi, Sayfa } from '../../common/Sayfa'
import { SecimAlani } from '../../common/SecimAlani'
import { yazi } from '../../i18n/metinler'
import { type SinavFormSeti, ulusalSinavMi } from '../sinavFormSeti'
import { SoruListesi, SoruSatiri } from '../soruSatiri/SoruSatiri'
import { CevapAnahtariController, type CevaplarArgumani } from './CevapAnahtariController'
import { cevapAnahtariMenusu } from './cevapAnahtariMenusu'

interface AnahtarOzellikleri {
  c: CevapAnahtariController
  formSeti: SinavFormSeti
}

/** Lesson, booklet, and whether that is matched to the first one. */
const Secimler = observer(
  ({ c, formSeti: { dersler, kitapciklar } }: AnahtarOzellikleri) =>
    dersler.length + kitapciklar.length > 0 && (
      <Box
        sx={{
          display: 'flex',
          flexWrap: 'wrap',
          gap: 1.5,
          padding: '16px 12px 8px',
          // In very large letters two fields need the whole width each.
          '& > *': { flex: '1 1 8rem' },
          '& > .ders': { flexBasis: '100%' },
        }}
      >
        {dersler.length > 0 && (
          <div className="ders">
            <SecimAlani
              etiket={yazi('ders')}
              secenekler={dersler.map(({ id, ad }) => ({ deger: id, metin: ad }))}
              deger={c.yer.dersId}
              degisince={c.dersSecildi}
            />
          </div>
        )}
        {kitapciklar.length > 0 && (
          <>
            <div>
              <SecimAlani
                etiket={yazi('kitapcikTuru')}
                secenekler={kitapciklar.map((metin, deger) => ({ deger, metin }))}
                deger={c.yer.kitapcikType}
                degisince={c.kitapcikSecildi}
              />
            </div>
            <div>
              <SecimAlani
                etiket={yazi('eslesecegi')}
                secenekler={[
                  { deger: false, metin: yazi('yok') },
                  { deger: true, metin: kitapciklar[0]! },
                ]}
                deger={c.eslesir}
                degisince={c.eslesmeSecildi}
              />
            </div>
          </>
        )}
      </Box>
    ),
)

const Sorular = observer(({ c, formSeti }: AnahtarOzellikleri) => {
  const kaydirici = useRef<HTMLDivElement>(null)
  const { dersId } = c.yer
  const { id } = formSeti.sinav
  // biome-ignore lint/correctness/useExhaustiveDependencies: another lesson begins with its first question
  useLayoutEffect(() => {
    kaydirici.current!.scrollTop = 0
  }, [dersId, id])
  const puanli = !ulusalSinavMi(formSeti.optikForm)
  return (
    <Box
      ref={kaydirici}
      sx={{
        flex: 1,
        minHeight: 0,
        overflow: 'auto',
        borderTop: 1,
        borderColor: 'divider',
        bgcolor: 'background.paper',
      }}
    >
      {c.sorular.length === 0 && <BosDurumGorunumu mesaj={yazi('itemBulunmuyor', 'cevap')} />}
      <SoruListesi>
        {c.sorular.map(soru => (
          <SoruSatiri
            key={soru.soruNo}
            soru={soru}
            harfler={c.harfler}
            puanli={puanli}
            eslesir={c.eslesir}
            harfeBas={c.harfeBas}
            islem={c.soruIslemi}
          />
        ))}
      </SoruListesi>
    </Box>
  )
})

/** An exam's answer key: a tap on a letter, and the question has its answer. */
const Cevaplar: Ekran<CevaplarArgumani | undefined> = observer(({ arguman, kapat }) => {
  const [c] = useState(() => new CevapAnahtariController(kapat))
  useEffect(() => void c.baslat(arguman?.sinav), [c, arguman])
  useGeri(() => {
    void c.kapat()
    return true
  })
  const { formSeti } = c
  return (
    <Sayfa
      baslik={formSeti?.sinav.ad ?? yazi('cevaplar')}
      geri={c.kapat}
      eylemler={
        formSeti && (
          <>
            <CubukDugmesi
              metin={yazi('kameradanOku')}
              Ikon={PhotoCameraOutlined}
              bas={c.kameradanOku}
            />
            <CubukDugmesi
              metin={yazi('diger')}
              Ikon={MoreVertOutlined}
              bas={olay => acilirMenuGoster(olay.currentTarget, cevapAnahtariMenusu(c))}
            />
          </>
        )
      }
    >
      {formSeti && (
        <Box sx={{ height: 1, display: 'flex', flexDirection: 'column' }}>
          <Secimler c={c} formSeti={formSeti} />
          <Sorular c={c} formSeti={formSeti} />
        </Box>
      )}
    </Sayfa>
  )
})
export default Cevaplar
