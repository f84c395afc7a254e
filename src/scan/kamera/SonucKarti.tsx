/*
 * Shows the paper just stored on a card over the camera picture and closes it after a set time.
 * While the card stands, the controller reads no frames; timer, tap beside it and back handler all
 * end in kartiKapat, which lets reading go on. Whether the paper has a result decides the colour
 * and the rows. Deleting and editing are passed to the controller, which closes the card first.
 */
import { styled } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { useGeri } from '../../common/katmanlar/Katmanlar'
import { GenisDugme } from '../../common/sayfa/GenisDugme'
import { DersSonucTablosu } from '../../exam/DersSonucTablosu'
import { kagitToplamiYaz, sonucuVarMi } from '../../exam/kagitToplami'
import { ulusalSinavMi } from '../../exam/sinavFormSeti'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import type { DuzAnahtar } from '../../i18n/anahtarlar'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { taramaAyarlari } from '../taramaAyarlari'
import type { KameraController } from './KameraController'

/**
 * Covers the whole camera area and holds the card at its lower edge. What is visible of it around
 * the card is the place to tap for closing.
 */
const Perde = styled('div')({
  position: 'absolute',
  inset: 0,
  display: 'flex',
  flexDirection: 'column',
  justifyContent: 'flex-end',
  padding: 12,
  backgroundColor: '#000000aa',
})

/**
 * The list alone scrolls: it may shrink below its content, while the countdown and buttons keep
 * their height. So a long table of results can't push the buttons out of the card. Green is the
 * normal edge, orange the one for a paper without a result.
 */
const Kart = styled('section')(({ theme: { palette } }) => ({
  alignSelf: 'center',
  display: 'flex',
  flexDirection: 'column',
  width: '100%',
  maxWidth: 480,
  minHeight: 0,
  overflow: 'hidden',
  borderRadius: 16,
  borderTop: '8px solid #4caf50',
  backgroundColor: palette.zemin.pencere,
  color: palette.text.primary,
  boxShadow: '0 0 24px #4caf50',
  '&.anahtarsiz': { borderTopColor: '#ff9800', boxShadow: '0 0 24px #ff9800' },
  animation: 'karti-getir 200ms cubic-bezier(0.4, 0, 0.2, 1)',
  '@keyframes karti-getir': { from: { transform: 'translateY(40%)', opacity: 0 } },
  '& > dl': { flex: 1, minHeight: 0, overflow: 'auto', margin: 0, padding: '12px 16px' },
  '& > dl > div': { display: 'flex', alignItems: 'baseline', gap: 8, padding: '3px 0' },
  '& dt': { flex: 3, color: palette.text.secondary },
  '& dd': { flex: 5, margin: 0, fontWeight: 600, overflowWrap: 'anywhere' },
  // Read at arm's length.
  '& .iri > dd': { fontSize: '1.75rem', lineHeight: 1.2, fontWeight: 700 },
  '& > .dugmeler': { display: 'flex', gap: 12, padding: 12 },
  // On a phone turned sideways what is wrong and blank would lie out of sight.
  '@container (max-height: 420px)': {
    maxWidth: 620,
    '& > dl': {
      display: 'grid',
      gridTemplateColumns: 'repeat(3, auto)',
      justifyContent: 'space-between',
      alignItems: 'baseline',
      columnGap: 16,
      paddingBlock: 4,
    },
    '& > dl > div': { padding: '1px 0' },
    '& > dl > :first-of-type, & > dl > table': { gridColumn: '1 / -1' },
    '& dt': { flex: 'none' },
    '& .iri > dd': { fontSize: '1.5rem' },
    '& > .dugmeler': { padding: 8 },
  },
}))

/** Runs down while the card stands. */
const GeriSayim = styled('div')(({ theme: { palette, direction } }) => ({
  flex: 'none',
  height: 6,
  backgroundColor: palette.primary.main,
  transformOrigin: direction === 'rtl' ? 'right' : 'left',
  animation: 'geri-say linear both',
  '@keyframes geri-say': { to: { transform: 'scaleX(0)' } },
}))

interface EtiketDegerOzellikleri {
  /**
   * A key of the texts, translated when the row is drawn.
   */
  etiket: DuzAnahtar
  /**
   * With null the row stays and its value is blank.
   */
  deger: string | null
  iri?: boolean
}
/**
 * One label with its value. The bdi keeps names and numbers in their own writing direction beside
 * a label that may run the other way.
 */
const EtiketDegerSatiri = observer(({ etiket, deger, iri }: EtiketDegerOzellikleri) => (
  <div className={iri ? 'iri' : ''}>
    <dt>{yazi(etiket)}</dt>
    <dd>
      <bdi>{deger}</bdi>
    </dd>
  </div>
))

interface SonucKartiOzellikleri {
  c: KameraController
  kagit: SonucluKagit
}

/** Tells whose paper was stored, and what it scored. Goes by itself, or with a tap beside it. */
export const SonucKarti = observer(({ c, kagit }: SonucKartiOzellikleri) => {
  // A paper gets onto the card after the service has stored it, so the service is there.
  const { formSeti } = c.servis!.veri
  // Without a result the score and the counts of right, wrong and blank would say nothing. The
  // card then says that the answer key is missing, and names the booklet if it has a name.
  const anahtarsiz = !sonucuVarMi(kagit)
  const kitapcik = formSeti.kitapciklar[kagit.kitapcikType]
  // The setting is in seconds: 3 gives 3000 ms. Timer and countdown bar both use this value, so
  // the bar runs out as the card closes.
  const sure = taramaAyarlari.okumalarArasiBekleme.oku(c.sinav) * 1000
  useEffect(() => {
    const sayac = setTimeout(c.kartiKapat, sure)
    // Without this, the timer of a card already closed by a tap would still fire and could close
    // the next paper's card too early.
    return () => clearTimeout(sayac)
  }, [c, sure])
  // Ends the card in the same way as the timer does, so reading goes on afterwards.
  useGeri(() => {
    c.kartiKapat()
    return true
  })
  // Clicks inside the card bubble up to here with another target, so they don't close it: a tap on
  // a row has that row as target, one on the dark area has the area itself. In the list, a
  // national exam gets no score row but keeps its counts, and the table by subject needs both a
  // result and its setting.
  return (
    <Perde onClick={olay => olay.target === olay.currentTarget && c.kartiKapat()}>
      <Kart role="status" className={anahtarsiz ? 'anahtarsiz' : ''}>
        <dl>
          <EtiketDegerSatiri etiket="ad" deger={kagit.adSoyad} iri />
          {anahtarsiz && <EtiketDegerSatiri etiket="cevapAnahtari" deger={yazi('yok')} iri />}
          {anahtarsiz && kitapcik && <EtiketDegerSatiri etiket="kitapcikTuru" deger={kitapcik} />}
          {!anahtarsiz && !ulusalSinavMi(formSeti.optikForm) && (
            <EtiketDegerSatiri etiket="puan" deger={kagitToplamiYaz(kagit, 'puan')} iri />
          )}
          <EtiketDegerSatiri etiket="ogrenciNumara" deger={yerelRakamliMetin(kagit.numara)} />
          <EtiketDegerSatiri etiket="sinif" deger={kagit.sinif} />
          {!anahtarsiz &&
            (['dogru', 'yanlis', 'bos', 'net'] as const).map(alan => (
              <EtiketDegerSatiri key={alan} etiket={alan} deger={kagitToplamiYaz(kagit, alan)} />
            ))}
          {!anahtarsiz && taramaAyarlari.okunduBildiriminiDetaylandir.oku(c.sinav) && (
            <DersSonucTablosu kagit={kagit} formSeti={formSeti} />
          )}
        </dl>
        <GeriSayim style={{ animationDuration: `${sure}ms` }} />
        <div className="dugmeler">
          <GenisDugme metin={yazi('sil')} renk="#c62828" bas={() => c.kagidiSil(kagit)} />
          <GenisDugme metin={yazi('duzenle')} bas={() => c.kagidiDuzenle(kagit)} />
        </div>
      </Kart>
    </Perde>
  )
})
