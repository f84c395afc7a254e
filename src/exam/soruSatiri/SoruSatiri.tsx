import Block from '@mui/icons-material/Block'
import DeleteOutlined from '@mui/icons-material/DeleteOutlined'
import DoneAll from '@mui/icons-material/DoneAll'
import MoreVertOutlined from '@mui/icons-material/MoreVertOutlined'
import { styled } from '@mui/material/styles'
import { observer } from 'mobx-react-lite'
import { okunurGenislik } from '../../common/sayfa/okunurGenislik'
import { ondalikYuvarla } from '../../common/sayilar'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { dilEtiketi, uygulamaYereli } from '../../i18n/yerel'
import type { CevapAnahtariSoru } from '../../model/tablolar'
import { DOGRU_SAYILACAK, yanitKabulEdiyorMu } from '../../model/yanitType'
import { eslesmisMi, iptalMi } from '../grading/cevapAnahtari'

/** What a row can ask for besides its letters: the special answers, other points, a match or none. */
export type SoruIslemi = 'ozel' | 'puan' | 'eslesmeSec' | 'eslesmeSil'

interface SoruSatiriOzellikleri {
  soru: CevapAnahtariSoru
  harfler: readonly string[]
  /** Shows the points. */
  puanli: boolean
  harfeBas: (soru: CevapAnahtariSoru, secenek: number) => void
  /** Of a row of the key. */
  islem?: (soru: CevapAnahtariSoru, islem: SoruIslemi) => void
  /** In place of the letters stands the question of the first booklet. */
  eslesir?: boolean
  /** On a student's paper: the marked option, -1 where it is blank. Without it the row shows the key. */
  isaret?: number
  /** On a student's paper: rings the right options. */
  anahtarli?: boolean
  /** On a student's paper: the reader couldn't tell the mark. */
  belirsiz?: boolean | undefined
}

/** White letters can be read on it, by day and in the dark. */
const YESIL = '#2e7d32'
/** From so many letters on a row is scrolled sideways. */
const COK_HARF = 8
/** So many stand in one line on a small phone. */
const SATIRDAKI_HARF = 5

// One set of styles for all rows: an exam may have hundreds.
export const SoruListesi = styled('ul')(({ theme: { palette } }) => ({
  margin: 0,
  padding: '0 8px env(safe-area-inset-bottom)',
  listStyle: 'none',
  ...okunurGenislik,
  // Quick taps are taps, no enlargement.
  touchAction: 'manipulation',
  '& > li': {
    display: 'flex',
    minHeight: 52,
    borderBottom: `1px solid ${palette.divider}`,
    // Rows out of sight cost no drawing.
    contentVisibility: 'auto',
    containIntrinsicBlockSize: 'auto 53px',
  },
  // Without its letters, a cancelled question is as high as before.
  '& > li.ikiSira': { minHeight: 104 },
  '& button, & .no': {
    minWidth: 48,
    minHeight: 48,
    padding: 0,
    border: 0,
    background: 'none',
    color: 'inherit',
    font: 'inherit',
  },
  '& button': {
    cursor: 'pointer',
    WebkitTapHighlightColor: 'transparent',
    '&:focus-visible': { outline: `2px solid ${palette.primary.main}`, outlineOffset: -2 },
  },
  '& .no': {
    flex: '1 0 48px',
    display: 'flex',
    flexDirection: 'column',
    alignItems: 'flex-start',
    justifyContent: 'center',
    paddingInlineStart: 4,
    lineHeight: 1.2,
    '& > b': { fontWeight: 600 },
    '& > small': { fontSize: '0.75rem', color: palette.text.secondary },
  },
  '& button.no > small': { textDecoration: 'underline' },
  '& .harfler': {
    display: 'flex',
    flexWrap: 'wrap',
    flex: '0 1 auto',
    minWidth: 0,
  },
  '& .harfler.cok': { flexWrap: 'nowrap', overflowX: 'auto' },
  '& .harf': {
    flex: 'none',
    display: 'grid',
    placeItems: 'center',
    minHeight: 52,
    '& > span': {
      boxSizing: 'border-box',
      display: 'grid',
      placeItems: 'center',
      width: 40,
      height: 40,
      border: `1px solid ${palette.text.secondary}`,
      borderRadius: '50%',
      // Very large letters would leave their circle.
      fontSize: 'min(1.0625rem, 22px)',
    },
    '&.kabul > span': { border: `3px solid ${YESIL}` },
    '&[aria-pressed=true] > span': {
      borderColor: YESIL,
      backgroundColor: YESIL,
      color: '#fff',
      fontWeight: 700,
    },
  },
  // A wrong mark of a student.
  '& .yanlis .harf[aria-pressed=true] > span': {
    borderColor: palette.text.primary,
    backgroundColor: palette.text.primary,
    color: palette.background.paper,
  },
  '& > .belirsiz': {
    backgroundColor: `color-mix(in srgb, ${palette.warning.main} 24%, transparent)`,
    boxShadow: `inset 0 0 0 2px ${palette.warning.main}`,
    '& .no > b::after': { content: '" ?"' },
  },
  '& .dogru .no': { color: palette.success.main, '& > b::after': { content: '" ✓"' } },
  '& > .coklu': { position: 'relative', paddingBlockEnd: '1.125rem' },
  '& .dogrular': {
    position: 'absolute',
    insetInlineEnd: 60,
    insetBlockEnd: 2,
    lineHeight: 1.2,
    fontSize: '0.8125rem',
    color: palette.success.main,
  },
  '& .genis': {
    flex: '100 1 0',
    display: 'flex',
    alignItems: 'center',
    gap: 8,
    paddingInline: 8,
    textAlign: 'start',
    fontSize: '0.875rem',
    lineHeight: 1.2,
    '&.dogruSayilacak, &.eslesmemis > b': { color: palette.success.main },
    '&.iptalEdildi': { color: palette.error.main },
    '& > b': { fontSize: '1rem', textDecoration: 'underline' },
  },
  '& .ozel, & .sil': {
    flex: 'none',
    display: 'grid',
    placeItems: 'center',
    color: palette.text.secondary,
  },
  '& .sil': { color: palette.error.main },
}))

const Numara = observer(({ soru, puanli, islem }: SoruSatiriOzellikleri) => {
  const no = yerelRakamliMetin(soru.soruNo)
  const puan = puanli && yerelRakamliMetin(ondalikYuvarla(soru.puan))
  const icerik = (
    <>
      <b>{no})</b>
      {puan && <small>{puan}</small>}
    </>
  )
  return puan && islem ? (
    <button
      type="button"
      className="no"
      aria-label={`${no}) ${puan} ${yazi('puan')}`}
      onClick={() => islem(soru, 'puan')}
    >
      {icerik}
    </button>
  ) : (
    <span className="no">{icerik}</span>
  )
})

const Harfler = ({ soru, harfler, harfeBas, isaret, anahtarli }: SoruSatiriOzellikleri) => (
  // As on the sheet, which nothing mirrors.
  <div dir="ltr" className={harfler.length < COK_HARF ? 'harfler' : 'harfler cok'}>
    {harfler.map((harf, secenek) => {
      const kabul = yanitKabulEdiyorMu(soru.yanitType, secenek)
      return (
        <button
          key={secenek}
          type="button"
          className={anahtarli && kabul ? 'harf kabul' : 'harf'}
          aria-label={`${yerelRakamliMetin(soru.soruNo)}, ${harf}`}
          aria-pressed={isaret === undefined ? kabul : secenek === isaret}
          onClick={() => harfeBas(soru, secenek)}
        >
          <span>{harf}</span>
        </button>
      )
    })}
  </div>
)

/** A tap on a second letter leaves the first one right too. */
const Dogrular = observer(({ harfler }: Pick<SoruSatiriOzellikleri, 'harfler'>) => {
  const liste = new Intl.ListFormat(dilEtiketi(uygulamaYereli()) ?? 'en')
  return <span className="dogrular">{yazi('itemDogru', { aynen: liste.format(harfler) })}</span>
})

const Eslesme = observer(({ soru, islem }: SoruSatiriOzellikleri) => {
  const eslesmis = eslesmisMi(soru)
  return (
    <>
      <button
        type="button"
        className={eslesmis ? 'genis' : 'genis eslesmemis'}
        onClick={() => islem?.(soru, 'eslesmeSec')}
      >
        {yazi('eslestigiSoru')} :
        <b>{eslesmis ? yerelRakamliMetin(soru.referansSoruNo) : yazi('sec')}</b>
      </button>
      {eslesmis && (
        <button
          type="button"
          className="sil"
          aria-label={`${yerelRakamliMetin(soru.soruNo)}, ${yazi('sil')}`}
          onClick={() => islem?.(soru, 'eslesmeSil')}
        >
          <DeleteOutlined />
        </button>
      )}
    </>
  )
})

/** A question of the key, or of a student's paper. */
export const SoruSatiri = observer((o: SoruSatiriOzellikleri) => {
  const { soru, harfler, islem, eslesir, isaret } = o
  const anahtarMi = isaret === undefined
  const ozel =
    soru.yanitType === DOGRU_SAYILACAK
      ? 'dogruSayilacak'
      : iptalMi(soru)
        ? 'iptalEdildi'
        : undefined
  const ikiSira = !eslesir && harfler.length > SATIRDAKI_HARF && harfler.length < COK_HARF
  const sonuc = anahtarMi ? '' : yanitKabulEdiyorMu(soru.yanitType, isaret) ? 'dogru' : 'yanlis'
  const dogrular =
    anahtarMi && !ozel && !eslesir
      ? harfler.filter((_, secenek) => yanitKabulEdiyorMu(soru.yanitType, secenek))
      : []
  const coklu = dogrular.length > 1
  return (
    <li
      className={`${ikiSira ? 'ikiSira ' : ''}${coklu ? 'coklu ' : ''}${o.belirsiz ? 'belirsiz' : sonuc}`}
    >
      <Numara {...o} puanli={o.puanli && !eslesir} />
      {eslesir ? (
        <Eslesme {...o} />
      ) : (
        <>
          {!(anahtarMi && ozel) && <Harfler {...o} />}
          {coklu && <Dogrular harfler={dogrular} />}
          {anahtarMi && (
            <button
              type="button"
              className={ozel ? `genis ${ozel}` : 'ozel'}
              aria-label={`${yerelRakamliMetin(soru.soruNo)}, ${yazi(ozel ?? 'ozel')}`}
              onClick={() => islem?.(soru, 'ozel')}
            >
              {ozel === undefined ? (
                <MoreVertOutlined />
              ) : (
                <>
                  {ozel === 'iptalEdildi' ? <Block /> : <DoneAll />}
                  {yazi(ozel)}
                </>
              )}
            </button>
          )}
        </>
      )}
    </li>
  )
})
