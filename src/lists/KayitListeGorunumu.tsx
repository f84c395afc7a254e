import MoreVertOutlined from '@mui/icons-material/MoreVertOutlined'
import { styled, Typography } from '@mui/material'
import { useVirtualizer } from '@tanstack/react-virtual'
import { observer } from 'mobx-react-lite'
import { type KeyboardEvent, useCallback, useDeferredValue, useLayoutEffect, useRef } from 'react'
import { metinOlcegi } from '../common/gorunumAyarlari'
import { type KartEylemleri, SecilebilirKart } from '../common/SecilebilirKart'
import { yazi } from '../i18n/metinler'
import type { KayitListe } from './KayitListe'
import type { ListeKaydi } from './kayitListeTanimi'
import { satirMenusu, satirMenusunuGoster } from './listeMenuleri'

interface ListeOzelligi<K extends ListeKaydi> {
  liste: KayitListe<K>
}

const Kaydirici = styled('div')({ flex: 1, minHeight: 0, overflow: 'auto' })

// One set of styles for all rows: thousands of them come and go while the list is scrolled.
const Satirlar = styled('ul')(({ theme }) => ({
  margin: 0,
  padding: 0,
  listStyle: 'none',
  position: 'relative',
  '& > li': { position: 'absolute', insetInline: 0 },
  '&[data-gecis] > li': { transition: 'top var(--sure)' },
  '&[data-gecis] > li > div': {
    transition: 'opacity var(--sure)',
    '@starting-style': { opacity: 0 },
  },
  // "9-A" stays "9-A" in a right-to-left language.
  '& .ad, & .alt > span': { unicodeBidi: 'plaintext', textAlign: 'left' },
  '& .ad': { display: 'block', fontSize: '1rem', overflowWrap: 'anywhere' },
  '& .alt': {
    display: 'flex',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    columnGap: 12,
    fontSize: '0.875rem',
    color: theme.palette.text.secondary,
  },
}))

const Satir = observer(
  <K extends ListeKaydi>({ liste, kayit }: ListeOzelligi<K> & { kayit: K }) => {
    const { ad, alt, altSon, on, renk } = liste.tanim.satir(kayit)
    const eylemler = (): KartEylemleri => {
      const menu = satirMenusu(liste, kayit)
      return {
        bas: menu.filter(oge => oge.taraf === 'bas'),
        son: [
          ...menu.filter(oge => oge.taraf === 'son').map(oge => ({ ...oge, kirmizi: true })),
          {
            metin: yazi('diger'),
            Ikon: MoreVertOutlined,
            yalnizIkon: true,
            bas: () => satirMenusunuGoster(liste, kayit),
          },
        ],
      }
    }
    return (
      <SecilebilirKart
        secili={liste.secimModu ? liste.secim.has(kayit.id) : undefined}
        renk={renk}
        on={on}
        bas={() => liste.satiraBas(kayit)}
        uzunBas={() => liste.satiraUzunBas(kayit)}
        eylemler={eylemler}
      >
        <span className="ad">{ad}</span>
        {(alt || altSon) && (
          <span className="alt">
            <span>{alt}</span>
            <span>{altSon}</span>
          </span>
        )}
      </SecilebilirKart>
    )
  },
)

const BosListe = observer(<K extends ListeKaydi>({ liste }: ListeOzelligi<K>) => {
  const { bosGorunum } = liste.tanim
  const hepsiGizli = Boolean(liste.kayitlar?.length)
  return bosGorunum && !hepsiGizli ? (
    bosGorunum(liste)
  ) : (
    <Typography sx={{ margin: 'auto', padding: 3, textAlign: 'center' }}>
      {yazi(hepsiGizli ? 'itemBulunamadi' : 'itemBulunmuyor', liste.oge)}
    </Typography>
  )
})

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

/** Nobody sees an animation that is over before the next frame. */
const KARE = 16

/** The rows of a list. Only those in sight exist. */
export const KayitListeGorunumu = observer(<K extends ListeKaydi>({ liste }: ListeOzelligi<K>) => {
  const { gorunen } = liste
  // A search puts other texts into the rows that stand there: new ones for each letter would take too long.
  const araniyor = liste.arama.acik
  const kaydirici = useRef<HTMLDivElement>(null)
  const satirlar = useRef<HTMLUListElement | null>(null)
  const satirBoyu = 71 * (metinOlcegi() ?? 1)
  // The first picture of a new list or search needs no more rows than it shows.
  const cizilen = useDeferredValue<readonly K[] | undefined>(gorunen, undefined)
  const sanal = useVirtualizer({
    count: gorunen.length,
    getItemKey: useCallback(
      (sira: number) => (araniyor ? sira : gorunen[sira]!.id),
      [araniyor, gorunen],
    ),
    getScrollElement: () => kaydirici.current,
    estimateSize: () => satirBoyu,
    overscan: cizilen === gorunen ? 3 : 0,
    paddingStart: 4,
    // Room for the button that floats over the last row.
    paddingEnd: 88,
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
    if (!kap || sure < KARE) return
    kap.style.setProperty('--sure', `${sure}ms`)
    kap.dataset.gecis = ''
    const sayac = setTimeout(() => delete kap.dataset.gecis, sure)
    return () => clearTimeout(sayac)
  }, [liste, gorunen, sanal])

  if (gorunen.length === 0) return <BosListe liste={liste} />
  return (
    <Kaydirici ref={kaydirici}>
      <Satirlar ref={kabiAl} onKeyDown={oklaGez}>
        {sanal.getVirtualItems().map(({ key, index }) => (
          <li
            key={key}
            ref={sanal.measureElement}
            data-index={index}
            aria-setsize={gorunen.length}
            aria-posinset={index + 1}
          >
            <Satir liste={liste} kayit={gorunen[index]!} />
          </li>
        ))}
      </Satirlar>
    </Kaydirici>
  )
})
