/*
 * Draws the editor for one or more papers: a switch between content and picture, the strip of
 * papers, and a row of results below. One `KagitEditController` lives as long as the screen and
 * knows which paper is shown; a `KagitSayfasi` holds the draft of one paper. Typing and tapping go
 * to the page, which replaces its draft and grades it again, and the observers that read the
 * changed values are redrawn. Storing and leaving go through the controller, which answers the
 * screen with the stored papers.
 */
import { Box, styled, ToggleButton, ToggleButtonGroup } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useCallback, useEffect, useRef, useState } from 'react'
import { SecimAlani } from '../../common/alanlar/SecimAlani'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { useYarimIs } from '../../common/katmanlar/yarimIs'
import { KomsuDugmesi } from '../../common/sayfa/KomsuDugmesi'
import { Okunan } from '../../common/sayfa/Okunan'
import { OnaySayfasi } from '../../common/sayfa/OnaySayfasi'
import { okunurGenislik } from '../../common/sayfa/okunurGenislik'
import { yazi } from '../../i18n/metinler'
import { taramaAyarlari } from '../../scan/taramaAyarlari'
import { kagitToplamiYaz } from '../kagitToplami'
import { ulusalSinavMi } from '../sinavFormSeti'
import { SoruListesi, SoruSatiri } from '../soruSatiri/SoruSatiri'
import { KagitEditController } from './KagitEditController'
import { KagitResmi } from './KagitResmi'
import type { KagitSayfasi } from './KagitSayfasi'
import { KagitSeridi } from './KagitSeridi'
import type { KagitEditControllerArgument, KaydedilenKagitlar } from './kagitDuzenlemeyeAc'
import { OgrenciAlani } from './OgrenciAlani'

/**
 * The page is handed down as a live object and not as loose values, so an observer is redrawn for
 * what it reads itself.
 */
interface SayfaOzellikleri {
  sayfa: KagitSayfasi
}

/** A phone turned sideways, and not one whose keyboard is open. Without room made there no question is in sight. */
const YAN = '@container (max-height: 420px) and (min-width: 520px)'

const Toplamlar = styled('div')(({ theme: { palette } }) => ({
  display: 'flex',
  flexWrap: 'wrap',
  justifyContent: 'space-between',
  columnGap: 16,
  padding: '8px 16px',
  color: palette.success.main,
  fontWeight: 800,
  // They also stand at the lower edge.
  [YAN]: { display: 'none' },
}))

/**
 * Reads single values of the page and never `kagit` or `taslak`, which are replaced with each
 * tapped answer: reading them here would redraw the whole form at every tap.
 */
const Alanlar = observer(
  ({ sayfa, c: { ogrenciler, sonSinif } }: SayfaOzellikleri & { c: KagitEditController }) => {
    const { formSeti, kitapcikType, dersId, redSayisi } = sayfa
    const { dersler, kitapciklar } = formSeti
    // A counter and not a flag: a second refusal with the same errors goes from 1 to 2, so the
    // effect runs again. At 0 nothing is focused when a paper opens. After a refusal in picture
    // view the fields are mounted anew, and the effect then runs with the raised count.
    const oge = useRef<HTMLFormElement>(null)
    useEffect(() => {
      if (redSayisi > 0) oge.current!.querySelector<HTMLElement>('[aria-invalid=true]')?.focus()
    }, [redSayisi])
    // Enter in a field would submit the form and load the page anew, so submitting is prevented;
    // storing goes through the confirm action of the page. A lesson is chosen by its id, but a
    // booklet by its place in `kitapciklar`, which is what `kitapcikType` holds.
    return (
      <Box
        component="form"
        ref={oge}
        noValidate
        autoComplete="off"
        onSubmit={olay => olay.preventDefault()}
        sx={{
          display: 'flex',
          flexWrap: 'wrap',
          gap: 1.5,
          padding: '8px 12px',
          // Side by side in very large letters too, or no question would be in sight.
          '& > *': { flex: '1 1 7rem', minWidth: 0 },
          '& > .genis': { flexBasis: '100%' },
          // Names of lessons are longer than those of booklets.
          '& > .ders': { flex: '3 1 8rem' },
          '& > .kitapcik': { flexBasis: '6rem' },
          [YAN]: {
            paddingTop: 1.5,
            '& > *': { flexBasis: '4.5rem' },
            '& > :first-of-type': { flexBasis: '6.5rem' },
            '& > .genis, & > .ders': { flex: '2 1 7rem' },
          },
        }}
      >
        <div>
          <OgrenciAlani sayfa={sayfa} alan="numara" ogrenciler={ogrenciler} />
        </div>
        <div>
          <OgrenciAlani sayfa={sayfa} alan="sinif" ogrenciler={ogrenciler} sonSinif={sonSinif} />
        </div>
        <div className="genis">
          <OgrenciAlani sayfa={sayfa} alan="adSoyad" ogrenciler={ogrenciler} />
        </div>
        {dersler.length > 0 && (
          <div className="ders">
            <SecimAlani
              etiket={yazi('ders')}
              secenekler={dersler.map(({ id, ad }) => ({ deger: id, metin: ad }))}
              deger={dersId}
              degisince={sayfa.dersSec}
            />
          </div>
        )}
        {kitapciklar.length > 0 && (
          <div className="kitapcik">
            <SecimAlani
              etiket={yazi('kitapcikTuru')}
              secenekler={kitapciklar.map((metin, deger) => ({ deger, metin }))}
              deger={kitapcikType}
              degisince={sayfa.kitapcikSec}
            />
          </div>
        )}
      </Box>
    )
  },
)

/**
 * The rows come from the answer key of the chosen lesson and booklet, the marks from the student's
 * draft. They meet by question number, so a change of booklet exchanges the rows without touching
 * the marks.
 */
const Sorular = observer(({ sayfa }: SayfaOzellikleri) => {
  const { sorular, isaretler, harfler, formSeti } = sayfa
  const anahtarli = taramaAyarlari.cevapAnahtariniIsaretle.oku(formSeti.sinav)
  // The same test hides the score in the totals and in the row of results; the three have to
  // agree.
  const puanli = !ulusalSinavMi(formSeti.optikForm)
  const liste = useRef<HTMLUListElement>(null)
  // What the reader couldn't tell is what the paper was opened for.
  useEffect(() => {
    // The first such row in the order of the questions. The page already opens on a lesson that
    // has an unclear mark, if there is one.
    const satir = liste.current!.querySelector('.belirsiz')
    // `scrollIntoView` would turn to another paper too.
    const kagit = liste.current!.closest('section')
    // Without an unclear mark, or outside a section, the list stays where it is.
    if (!satir || !kagit) return
    // How far the row's lower edge lies below that of the visible section. With the row ending at
    // 900, the section at 700 and a height of 600, it is 200, and the section scrolls by 200 + 300
    // = 500. The row then ends at 400, halfway up. A row that isn't below the edge causes no
    // scrolling.
    const altta = satir.getBoundingClientRect().bottom - kagit.getBoundingClientRect().bottom
    if (altta > 0) kagit.scrollTop += altta + kagit.clientHeight / 2
  }, [])
  // The effect above has no dependencies: it runs when the list is mounted, also on coming back
  // from the picture, but correcting a mark or choosing another lesson doesn't make the list jump.
  return (
    <SoruListesi ref={liste}>
      {sorular.map(soru => {
        // A question of the key may have no mark on the paper. It is then shown as blank with -1,
        // and `harfeBas` ignores taps on it.
        const isaret = isaretler.get(soru.soruNo)
        return (
          <SoruSatiri
            key={soru.soruNo}
            soru={soru}
            harfler={harfler}
            puanli={puanli}
            anahtarli={anahtarli}
            isaret={isaret?.yanit ?? -1}
            belirsiz={isaret?.belirsiz}
            harfeBas={sayfa.harfeBas}
          />
        )
      })}
    </SoruListesi>
  )
})

/**
 * Switching to the picture unmounts the fields and questions. Nothing typed is lost, as it stands
 * in the page's draft and not in the components. The picture needs a fixed height to fill, whereas
 * the content grows with its questions.
 */
const Icerik = observer(({ c, sayfa }: SayfaOzellikleri & { c: KagitEditController }) => {
  // This is the graded draft, so the totals follow each tap. The picture gets `ilk` instead, the
  // paper as it was read or stored, which doesn't change while one types.
  const { kagit, formSeti } = sayfa
  return (
    <Box
      sx={[
        { display: 'flex', flexDirection: 'column' },
        c.resimGorunur ? { height: 1 } : okunurGenislik,
      ]}
    >
      <Toplamlar>
        <span>
          {yazi('toplamItem', 'net')}: {kagitToplamiYaz(kagit, 'net')}
        </span>
        {!ulusalSinavMi(formSeti.optikForm) && (
          <span>
            {yazi('toplamItem', 'puan')}: {kagitToplamiYaz(kagit, 'puan')}
          </span>
        )}
      </Toplamlar>
      {c.resimGorunur ? (
        <Box sx={{ flex: 1, minHeight: 0 }}>
          <KagitResmi kagit={sayfa.ilk} />
        </Box>
      ) : (
        <>
          <Alanlar c={c} sayfa={sayfa} />
          <Sorular sayfa={sayfa} />
        </>
      )}
    </Box>
  )
})

/**
 * The classes are the field names that `SonucSatiri` sets; those without a rule of their own keep
 * the success colour. Digits of equal width keep the row from shifting as the numbers change.
 */
const Sonuclar = styled('dl')(({ theme: { palette } }) => ({
  flex: 'none',
  display: 'flex',
  flexWrap: 'wrap',
  justifyContent: 'space-around',
  columnGap: 8,
  margin: 0,
  padding: '10px 8px',
  borderTop: `1px solid ${palette.divider}`,
  backgroundColor: palette.zemin.kart,
  fontWeight: 700,
  fontVariantNumeric: 'tabular-nums',
  '& > div': { display: 'flex', gap: 4, color: palette.success.main },
  '& > .yanlis': { color: palette.error.main },
  '& > .bos': { color: palette.text.secondary },
  '& abbr': { textDecoration: 'none' },
  '& dd': { margin: 0 },
}))

/** What is right, wrong and blank, always in sight. */
const SonucSatiri = observer(({ sayfa }: SayfaOzellikleri) => {
  // The score has to stay last, because `slice(0, -1)` below drops it for national exams.
  const alanlar = ['dogru', 'yanlis', 'bos', 'net', 'puan'] as const
  const gorunen = ulusalSinavMi(sayfa.formSeti.optikForm) ? alanlar.slice(0, -1) : alanlar
  // The label is the first character of the translated word, taken by code point so that no
  // surrogate pair is cut in half. The title holds the whole word.
  return (
    <Sonuclar>
      {gorunen.map(alan => (
        <div key={alan} className={alan}>
          <dt>
            <abbr title={yazi(alan)}>{[...yazi(alan)][0]}</abbr>:
          </dt>
          <dd>{kagitToplamiYaz(sayfa.kagit, alan)}</dd>
        </div>
      ))}
    </Sonuclar>
  )
})

/** Content or picture, between the ways to the papers beside this one. */
const Secici = observer(({ c }: { c: KagitEditController }) => {
  const { sira, sayfalar, resimGorunur } = c
  // Both neighbour buttons share these and differ only in their step. `kagidaGit` keeps the
  // position within the list, so a step past either end does no harm.
  const komsu = { oge: 'kagit', sira, adet: sayfalar.length, git: c.kagidaGit } as const
  const cokMu = sayfalar.length > 1
  // The group has no handler of its own: the buttons set the view themselves, and a click on the
  // chosen one sets the same value again.
  return (
    <Box
      sx={{
        flex: 'none',
        display: 'flex',
        padding: cokMu ? '8px 0 0' : '8px 12px 0',
        ...okunurGenislik,
      }}
    >
      {cokMu && <KomsuDugmesi adim={-1} {...komsu} />}
      <ToggleButtonGroup exclusive fullWidth color="primary" value={resimGorunur}>
        {([false, true] as const).map(resim => (
          <ToggleButton
            key={`${resim}`}
            value={resim}
            sx={{ minHeight: 48 }}
            // After a click the arrow keys still turn the papers.
            onMouseDown={olay => olay.preventDefault()}
            onClick={() => c.resmiGoster(resim)}
          >
            {yazi(resim ? 'resim' : 'icerik')}
          </ToggleButton>
        ))}
      </ToggleButtonGroup>
      {cokMu && <KomsuDugmesi adim={1} {...komsu} />}
    </Box>
  )
})

/** Papers to be looked through and corrected, one beside the other. Answers those that were stored. */
const KagitDuzenlemeEkrani: Ekran<KagitEditControllerArgument, KaydedilenKagitlar> = observer(
  ({ arguman, cevapla }) => {
    // Made once when the screen is mounted; an `arguman` that changed later would not be looked
    // at.
    const [c] = useState(() => new KagitEditController(arguman))
    // Until this has run, closing the controller has no effect, as it doesn't know yet whom to
    // answer.
    useEffect(() => c.baslat(cevapla), [c, cevapla])
    // `yarim` is undefined when nothing would be lost. The question is passed as a function
    // because its text depends on how many papers are still unstored at that moment.
    const kapat = useYarimIs(
      useCallback(() => c.yarim, [c]),
      c.kapat,
      { argumanSaklanir: false, soru: () => c.birakmaSorusu },
    )
    // There is no page until the service has loaded, hence the check before the row of results.
    // The loaded value itself isn't needed below, as the controller has put its pages in place by
    // then.
    return (
      <OnaySayfasi
        baslik={c.baslik}
        geri={kapat}
        onayMetni={yazi('kaydet')}
        onayla={c.kaydet}
        alt={c.sayfa && <SonucSatiri sayfa={c.sayfa} />}
      >
        <Okunan okuma={c.servis}>
          {() => (
            <Box sx={{ height: 1, display: 'flex', flexDirection: 'column' }}>
              <Secici c={c} />
              <KagitSeridi c={c}>{sayfa => <Icerik c={c} sayfa={sayfa} />}</KagitSeridi>
            </Box>
          )}
        </Okunan>
      </OnaySayfasi>
    )
  },
)
export default KagitDuzenlemeEkrani
