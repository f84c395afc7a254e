import ExpandMoreOutlined from '@mui/icons-material/ExpandMoreOutlined'
import MoreVertOutlined from '@mui/icons-material/MoreVertOutlined'
import { styled, Typography } from '@mui/material'
import { useVirtualizer } from '@tanstack/react-virtual'
import { observer } from 'mobx-react-lite'
import {
  type KeyboardEvent,
  type MouseEvent,
  useCallback,
  useDeferredValue,
  useLayoutEffect,
  useRef,
} from 'react'
import { metinOlcegi } from '../common/ayarlar/gorunumAyarlari'
import { memoTheme } from '../common/sayfa/memoTheme'
import { okunurGenislik } from '../common/sayfa/okunurGenislik'
import { yazi } from '../i18n/metinler'
import { GrupSatiri, type KayitListe } from './KayitListe'
import type { ListeKaydi, SatirBilgisi, SatirMenuOgesi } from './kayitListeTanimi'
import { grupMenusunuGoster, satirMenusu, satirMenusunuGoster } from './listeMenuleri'
import { type KartEylemleri, kartStilleri, SecilebilirKart } from './SecilebilirKart'

interface ListeOzelligi<K extends ListeKaydi> {
  liste: KayitListe<K>
}

const Kaydirici = styled('div')({
  flex: 1,
  minHeight: 0,
  overflow: 'auto',
})

const BosKaydirici = styled(Kaydirici)({
  display: 'flex',
  flexDirection: 'column',
  paddingBottom: 'var(--dugmeBoyu, 0px)',
})

// One set of styles for all rows: thousands of them come and go while the list is scrolled.
const Satirlar = styled('ul')(
  memoTheme(({ theme }) => ({
    // Room for the buttons that float over the last row.
    margin: '0 0 var(--dugmeBoyu, 8px)',
    padding: 0,
    listStyle: 'none',
    position: 'relative',
    ...okunurGenislik,
    '& > li': { position: 'absolute', insetInline: 0 },
    '& > li > .kart': kartStilleri(theme),
    '&[data-gecis] > li': { transition: 'top var(--sure)' },
    '&[data-gecis] > li > div': {
      transition: 'opacity var(--sure)',
      '@starting-style': { opacity: 0 },
    },
    // "9-A" stays "9-A" in a right-to-left language.
    '& .ad, & .iki > span': { unicodeBidi: 'plaintext', textAlign: 'left' },
    '& .ad, & .alt': { overflowWrap: 'anywhere', whiteSpace: 'pre-line' },
    '& .ad': { display: 'block', fontSize: '1rem' },
    '& .iki': {
      display: 'flex',
      flexWrap: 'wrap',
      justifyContent: 'space-between',
      columnGap: 12,
    },
    // A count stands beside a long name too, or it would read like a part of it. Only where a whole word
    // has no room there, it goes below, at the end of the line.
    '& .ad.iki > :first-of-type': { flex: '1 1 0', maxWidth: '100%', overflowWrap: 'break-word' },
    '& .ad.iki > :last-child': { marginInlineStart: 'auto' },
    '& > li[data-grupta]': { insetInlineStart: 16 },
    '& .ayrinti': { padding: '0 16px 8px' },
    '& .ackapat[aria-expanded=true] svg': { transform: 'rotate(180deg)' },
    '& .alt, & .soluk': { color: theme.palette.text.secondary },
    '& .alt': { fontSize: '0.875rem' },
  })),
)

const Metinler = ({ ad, adSon, alt, altSon, ornek, soluk }: SatirBilgisi) => (
  <>
    {adSon ? (
      <span className="ad iki">
        <span>{ad}</span>
        <span>{adSon}</span>
      </span>
    ) : (
      <span className={soluk ? 'ad soluk' : 'ad'}>{ad}</span>
    )}
    {(alt || altSon) && (
      <span className="alt iki">
        <span>{alt}</span>
        <span>{altSon}</span>
      </span>
    )}
    {ornek}
  </>
)

/** What lies under a row: of its menu, and the menu itself. */
const kartEylemleri = (
  menu: readonly SatirMenuOgesi[],
  menuyuGoster: () => unknown,
): KartEylemleri => ({
  bas: menu.filter(oge => oge.taraf === 'bas'),
  son: [
    ...menu.filter(oge => oge.taraf === 'son').map(oge => ({ ...oge, kirmizi: true })),
    ...(menu.length > 0
      ? [{ metin: yazi('diger'), Ikon: MoreVertOutlined, yalnizIkon: true, bas: menuyuGoster }]
      : []),
  ],
})

interface AcilirOzellikleri<K extends ListeKaydi> extends ListeOzelligi<K> {
  anahtar: number | string
  ad: string
}

/** Folds open what belongs to a row; also while rows are being selected. */
const AcKapatDugmesi = observer(
  <K extends ListeKaydi>({ liste, anahtar, ad }: AcilirOzellikleri<K>) => {
    const acik = liste.acikMi(anahtar)
    return (
      <button
        type="button"
        className="ackapat"
        aria-label={`${yazi('goster')} ${ad}`}
        aria-expanded={acik}
        onClick={() => liste.satiriAcKapat(anahtar)}
      >
        <ExpandMoreOutlined />
      </button>
    )
  },
)

/** What sets the card of a record apart from that of a group. */
const kayitKarti = <K extends ListeKaydi>(liste: KayitListe<K>, kayit: K) => ({
  satir: liste.tanim.satir(kayit),
  anahtar: kayit.id,
  secili: liste.secim.has(kayit.id),
  bas:
    liste.secilebilir || liste.tanim.bas || satirMenusu(liste, kayit).length > 0
      ? () => liste.satiraBas(kayit)
      : undefined,
  uzunBas: liste.secilebilir ? () => liste.satiraUzunBas(kayit) : undefined,
  eylemler: () => kartEylemleri(satirMenusu(liste, kayit), () => satirMenusunuGoster(liste, kayit)),
})
const grupKarti = <K extends ListeKaydi>(liste: KayitListe<K>, grup: GrupSatiri<K>) => ({
  satir: grup.grup.satir(grup.kayitlar),
  anahtar: grup.anahtar,
  secili: liste.seciliMi(grup.kayitlar),
  bas: () => liste.grubaBas(grup),
  uzunBas: liste.secilebilir && !liste.tekSecim ? () => liste.grubaUzunBas(grup) : undefined,
  eylemler: () =>
    kartEylemleri(grup.grup.menu?.(grup.kayitlar) ?? [], () => grupMenusunuGoster(grup)),
})

// One for both: a search puts records where groups stood.
const Satir = observer(
  <K extends ListeKaydi>({ liste, oge }: ListeOzelligi<K> & { oge: K | GrupSatiri<K> }) => {
    const grupMu = oge instanceof GrupSatiri
    const { satir, anahtar, secili, ...kart } = grupMu
      ? grupKarti(liste, oge)
      : kayitKarti(liste, oge)
    const { ad, on, renk, altinda, ayrinti } = satir
    return (
      <>
        <SecilebilirKart
          {...kart}
          secili={liste.secimModu ? secili : undefined}
          renk={renk}
          on={on}
          altinda={altinda?.()}
          sonda={(grupMu || ayrinti) && <AcKapatDugmesi liste={liste} anahtar={anahtar} ad={ad} />}
        >
          <Metinler {...satir} />
        </SecilebilirKart>
        {ayrinti && liste.acikMi(anahtar) && <div className="ayrinti">{ayrinti()}</div>}
      </>
    )
  },
)

const BosListe = observer(<K extends ListeKaydi>({ liste }: ListeOzelligi<K>) => {
  const { bosGorunum } = liste.tanim
  const hepsiGizli = Boolean(liste.kayitlar?.length)
  return (
    <BosKaydirici>
      {bosGorunum && !hepsiGizli ? (
        bosGorunum(liste)
      ) : (
        <Typography sx={{ margin: 'auto', padding: 3, textAlign: 'center' }}>
          {yazi(hepsiGizli ? 'itemBulunamadi' : 'itemBulunmuyor', liste.oge)}
        </Typography>
      )}
    </BosKaydirici>
  )
})

const anahtari = <K extends ListeKaydi>(satir: K | GrupSatiri<K>) =>
  satir instanceof GrupSatiri ? satir.anahtar : satir.id

/** By arrow keys from row to row. */
const oklaGez = (olay: KeyboardEvent) => {
  const satir = (olay.target as Element).closest('li')
  const komsu =
    olay.key === 'ArrowDown'
      ? satir?.nextElementSibling
      : olay.key === 'ArrowUp'
        ? satir?.previousElementSibling
        : undefined
  if (!komsu) return
  olay.preventDefault()
  komsu.querySelector<HTMLElement>('.icerik')?.focus()
}

/** A finger that holds a card selects it: the browser's own menu would lie over that. */
const menuyuTut = (olay: MouseEvent) => {
  if ((olay.target as Element).closest('.kart')) olay.preventDefault()
}

/** Nobody sees an animation that is over before the next frame. */
const KARE = 16

/** The rows of a list. Only those in sight exist. */
export const KayitListeGorunumu = observer(<K extends ListeKaydi>({ liste }: ListeOzelligi<K>) => {
  const { satirlar: gorunen, gruptakiler } = liste
  // A search puts other texts into the rows that stand there: new ones for each letter would take too long.
  const araniyor = liste.arama.acik
  const kaydirici = useRef<HTMLDivElement>(null)
  const satirlar = useRef<HTMLUListElement | null>(null)
  const satirBoyu = (liste.tanim.satirBoyu?.() ?? 71) * (metinOlcegi() ?? 1)
  // The first picture of a new list or search needs no more rows than it shows.
  const cizilen = useDeferredValue<typeof gorunen | undefined>(gorunen, undefined)
  const sanal = useVirtualizer({
    count: gorunen.length,
    getItemKey: useCallback(
      (sira: number) => (araniyor ? sira : anahtari(gorunen[sira]!)),
      [araniyor, gorunen],
    ),
    getScrollElement: () => kaydirici.current,
    estimateSize: () => satirBoyu,
    overscan: cizilen === gorunen ? 3 : 0,
    paddingStart: 4,
    directDomUpdates: true,
    directDomUpdatesMode: 'position',
    // Reading the height of a row that has just come in would lay out the page once more for each of them.
    measureElement: (_, olcum) => olcum?.borderBoxSize[0]?.blockSize ?? satirBoyu,
  })

  // Kept: with a new one all rows would be put in place anew at each render.
  const kabiAl = useCallback(
    (kap: HTMLUListElement | null) => {
      satirlar.current = kap
      sanal.containerRef(kap)
    },
    [sanal],
  )

  useLayoutEffect(() => {
    const { current: kap } = satirlar
    const { sure, bastan } = liste.gecisiAl(gorunen)
    // Asked of the page, the place would cost a layout for each letter of a search.
    if (bastan && sanal.scrollOffset) sanal.scrollToOffset(0)
    // What a search finds is there at once.
    if (!kap || sure < KARE || (bastan && liste.arama.acik)) return
    kap.style.setProperty('--sure', `${sure}ms`)
    kap.dataset.gecis = ''
    const sayac = setTimeout(() => delete kap.dataset.gecis, sure)
    return () => clearTimeout(sayac)
  }, [liste, gorunen, sanal])

  if (gorunen.length === 0) return <BosListe liste={liste} />
  const ilkKayit = gorunen.find(satir => !(satir instanceof GrupSatiri))
  return (
    <Kaydirici ref={kaydirici}>
      <Satirlar ref={kabiAl} onKeyDown={oklaGez} onContextMenu={menuyuTut}>
        {sanal.getVirtualItems().map(({ key, index }) => {
          const satir = gorunen[index]!
          return (
            <li
              key={key}
              ref={sanal.measureElement}
              data-index={index}
              aria-setsize={gorunen.length}
              aria-posinset={index + 1}
              data-grupta={gruptakiler.has(satir) || undefined}
              data-kontrol={satir === ilkKayit ? 'ilkKayit' : undefined}
            >
              <Satir liste={liste} oge={satir} />
            </li>
          )
        })}
      </Satirlar>
    </Kaydirici>
  )
})
