/*
 * Draws the screen on which an exam's answer key is filled in. One CevapAnahtariController holds
 * the state; it is passed as `c` to small observer parts, each of which redraws only for what it
 * reads and sends taps back to the controller's methods. The choices at the top change `c.yer`,
 * and both the rows and the scroll position follow from that. Other ways to fill the key, by
 * camera, Excel or the overflow menu, start from the same controller.
 */
import Close from '@mui/icons-material/Close'
import MoreVertOutlined from '@mui/icons-material/MoreVertOutlined'
import PhotoCameraOutlined from '@mui/icons-material/PhotoCameraOutlined'
import { Box, Button, IconButton } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useDeferredValue, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { SecimAlani } from '../../common/alanlar/SecimAlani'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { useGeri } from '../../common/katmanlar/Katmanlar'
import { BosDurumGorunumu } from '../../common/sayfa/BosDurumGorunumu'
import { Okunan } from '../../common/sayfa/Okunan'
import { okunurGenislik } from '../../common/sayfa/okunurGenislik'
import { CubukDugmesi, Sayfa } from '../../common/sayfa/Sayfa'
import { acilirMenuGoster } from '../../common/sorular/menuler'
import { yazi } from '../../i18n/metinler'
import { ulusalSinavMi } from '../sinavFormSeti'
import { SoruListesi, SoruSatiri } from '../soruSatiri/SoruSatiri'
import { CevapAnahtariController, type CevaplarArgumani } from './CevapAnahtariController'
import { cevapAnahtariMenusu } from './cevapAnahtariMenusu'

/** Lesson, booklet, and whether that is matched to the first one. */
const Secimler = observer(({ c }: { c: CevapAnahtariController }) => {
  // A booklet's value is its index in `kitapciklar`, so with ['A', 'B'] the choices are worth 0
  // and 1. Index 0 is also the booklet offered for matching, and it surely exists there because
  // that part is drawn only for a list that isn't empty. The test on the summed lengths gives
  // false when there is nothing to choose; a bare sum would put a 0 on the page.
  const { dersler, kitapciklar } = c
  return (
    dersler.length + kitapciklar.length > 0 && (
      <Box
        sx={{
          display: 'flex',
          flexWrap: 'wrap',
          gap: 1.5,
          padding: '16px 12px 8px',
          ...okunurGenislik,
          '& > *': { flex: '1 1 6.5rem', minWidth: 0 },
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
    )
  )
})

/**
 * Stands only while `c.excelCubugu` is true. The cross sets that to false; the import button
 * starts the job and leaves the flag to the controller.
 */
const ExcelCubugu = observer(
  ({ c }: { c: CevapAnahtariController }) =>
    c.excelCubugu && (
      <Box
        sx={{
          display: 'flex',
          justifyContent: 'space-between',
          paddingInline: 1.5,
          ...okunurGenislik,
        }}
      >
        <Button onClick={() => c.dosyaIsi('cevapAnahtariExceldenAl')}>{yazi('exceldenAl')}</Button>
        <IconButton aria-label={yazi('kapat')} onClick={() => c.excelCubuguGoster(false)}>
          <Close />
        </IconButton>
      </Box>
    ),
)

/** So many rows are seen at once; on a tablet the others come a moment later. */
const ILK_SATIRLAR = 12

// Apart from what lies around them: a tap draws nothing but the row that it changes.
const Satirlar = observer(({ c }: { c: CevapAnahtariController }) => {
  // Points need a loaded form, so until there is one the rows are drawn without them.
  const { sinav, optikForm, yer, sorular } = c
  const puanli = !!optikForm && !ulusalSinavMi(optikForm)
  // The booklet is left out on purpose of this text: changing it keeps the full list, while
  // another exam or lesson starts again with the short one.
  const liste = `${sinav?.id} ${yer.dersId}`
  // The deferred value starts as '' and afterwards lags one render behind, so the first pass after
  // a change finds the two unequal. With 40 questions that pass draws 12 rows, and a later one of
  // lower priority draws all 40.
  const hepsi = useDeferredValue(liste, '') === liste
  return (hepsi ? sorular : sorular.slice(0, ILK_SATIRLAR)).map(soru => (
    <SoruSatiri
      key={soru.soruNo}
      soru={soru}
      harfler={c.harfler}
      puanli={puanli}
      eslesir={c.eslesir}
      harfeBas={c.harfeBas}
      islem={c.soruIslemi}
    />
  ))
})

const Sorular = observer(({ c }: { c: CevapAnahtariController }) => {
  const kaydirici = useRef<HTMLDivElement>(null)
  // Asked of the page, this would cost a layout while the screen opens.
  const kaydirildi = useRef(false)
  // The effect below compares `yer` by identity, so the controller has to put a new object there
  // for a change to be noticed.
  const { yer, bosMu } = c
  // biome-ignore lint/correctness/useExhaustiveDependencies: another lesson or booklet begins with its first question
  useLayoutEffect(() => {
    // Done before the browser paints, so the new questions are never seen at the old position. The
    // jump itself fires a scroll event that sets the flag again; the next change then writes 0
    // once more, which does no harm.
    if (kaydirildi.current) kaydirici.current!.scrollTop = 0
    kaydirildi.current = false
  }, [yer])
  return (
    <Box
      ref={kaydirici}
      onScroll={() => {
        // A ref and not state, since scrolling must not cause a render.
        kaydirildi.current = true
      }}
      sx={{
        flex: 1,
        minHeight: 0,
        overflow: 'auto',
        borderTop: 1,
        borderColor: 'divider',
        bgcolor: 'background.paper',
      }}
    >
      {bosMu ? (
        <BosDurumGorunumu mesaj={yazi('itemBulunmuyor', 'cevap')} />
      ) : (
        <SoruListesi>
          <Satirlar c={c} />
        </SoruListesi>
      )}
    </Box>
  )
})

/** An exam's answer key: a tap on a letter, and the question has its answer. */
const Cevaplar: Ekran<CevaplarArgumani | undefined> = observer(({ arguman, kapat }) => {
  // Made once for the life of the screen: a later `arguman` or `kapat` would not reach it.
  const [c] = useState(() => new CevapAnahtariController(kapat, arguman))
  // What `baslat` returns becomes the effect's cleanup, so it may return only a function or
  // nothing.
  useEffect(() => c.baslat(), [c])
  // Goes through the controller, as the page's own back button does, and returns true without
  // waiting for the closing to finish.
  useGeri(() => {
    void c.kapat()
    return true
  })
  // The menu is built anew at each tap, and the body is a function, so its parts are made only
  // when Okunan calls it.
  return (
    <Sayfa
      baslik={c.sinav?.ad ?? yazi('cevaplar')}
      geri={c.kapat}
      eylemler={
        <>
          <CubukDugmesi
            metin={yazi('anahtariKameradanOku')}
            Ikon={PhotoCameraOutlined}
            bas={c.kameradanOku}
          />
          <CubukDugmesi
            metin={yazi('diger')}
            Ikon={MoreVertOutlined}
            bas={olay => acilirMenuGoster(olay.currentTarget, cevapAnahtariMenusu(c))}
          />
        </>
      }
    >
      <Okunan okuma={c.okuma}>
        {() => (
          <Box sx={{ height: 1, display: 'flex', flexDirection: 'column' }}>
            <Secimler c={c} />
            <ExcelCubugu c={c} />
            <Sorular c={c} />
          </Box>
        )}
      </Okunan>
    </Sayfa>
  )
})
export default Cevaplar
