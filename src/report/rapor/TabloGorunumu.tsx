import { styled } from '@mui/material/styles'
import { useVirtualizer } from '@tanstack/react-virtual'
import { observer } from 'mobx-react-lite'
import {
  type CSSProperties,
  type ElementType,
  type KeyboardEvent,
  memo,
  useCallback,
  useEffect,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react'
import { metinOlcegi } from '../../common/ayarlar/gorunumAyarlari'
import { metinOku } from '../../common/ayarlar/katalog'
import { uyariDialogGoster } from '../../common/sorular/onayDialog'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import { sagdanSolaMi } from '../../i18n/yerel'
import type { RaporSecenekleri } from '../raporSecenekleri'
import { satiriYaz, type TabloTanimi } from '../tables/raporTablosuYaz'

const SATIR_BOYU = 50
const SUTUN_ENI = 90
/** Room for a finger: a number may open the papers that it counts. */
const DAR_SUTUN_ENI = 48
const SAYAC_ENI = 36
const GENIS_SUTUN_ENI = 132
/** Of a date. */
const EN_GENIS_SAYI = 98
/** Of rows with long texts. */
const UZUN_SATIR = 1.9
const HARF_ENI = 8.5
const BASLIK_HARFI_ENI = 7.8
const BOSLUK = 12
/** Three lines of the narrowest column with names. */
const KISA_METIN = 18
/** Of a name that is longer than that. */
const KUCUK_YAZI = 0.75
const KUCUK_HARF_ENI = 7
/** So many full lines make three, which end where a word does. */
const DOLU_SATIR = 2.5
/** Of so many rows, which stand for the rest. */
const BAKILAN_SATIR = 50
/** A table that is hardly wider than the screen loses so much: of a last column that is cut, 18/30 reads as 18/3. */
const EN_DAR = 0.95

const topla = (sayilar: readonly number[]) => sayilar.reduce((toplam, sayi) => toplam + sayi, 0)

/**
 * Numbers and classes get no more room than they need: the score is to be seen beside the name. Names get what is left
 * on a screen of this width; where the table goes on beyond it anyway, as much as they need.
 */
function sutunEnleri(
  tablo: TabloTanimi,
  secenekler: RaporSecenekleri,
  genislik: number,
): readonly number[] {
  const satirlar = tablo.satirlar
    .slice(0, BAKILAN_SATIR)
    .map((_, sira) => satiriYaz(tablo, sira, secenekler))
  const enUzunKelime = (metinler: readonly string[]) =>
    Math.max(...metinler.flatMap(metin => metin.split(' ').map(({ length }) => length)))
  const adlar = new Map<number, number>()
  const enler = tablo.sutunlar.map(({ baslik, dar, genis, hiza, kagitlar }, no) => {
    if (genis) return GENIS_SUTUN_ENI
    const metinler = satirlar.map(satir => satir[no]!)
    if (hiza === 'sol') {
      const satiri = Math.max(...metinler.map(({ length }) => length / DOLU_SATIR), 0)
      adlar.set(no, Math.max(enUzunKelime(['', ...metinler]), satiri) * KUCUK_HARF_ENI + BOSLUK)
      return SUTUN_ENI
    }
    // Of narrow ones only the heading can be long.
    const enUzun = Math.max(
      enUzunKelime([metinOku(baslik)]) * BASLIK_HARFI_ENI,
      dar ? 0 : enUzunKelime(['', ...metinler]) * HARF_ENI,
    )
    const enAz = dar && !kagitlar ? SAYAC_ENI : DAR_SUTUN_ENI
    return Math.min(EN_GENIS_SAYI, Math.max(enAz, enUzun + BOSLUK))
  })
  const kalan = (genislik / EN_DAR - topla(enler)) / adlar.size
  return enler.map((en, no) => {
    const gereken = Math.min(adlar.get(no) ?? 0, GENIS_SUTUN_ENI)
    return Math.max(en, kalan > 0 ? Math.min(en + kalan, gereken) : gereken)
  })
}

/** With the columns that a phone must show at once beside the first one. */
function ekranTablosu(tablo: TabloTanimi): TabloTanimi {
  const [ilk, ...sutunlar] = tablo.sutunlar
  const ondekiler = sutunlar.filter(({ ekrandaOnde }) => ekrandaOnde)
  // Not spread for all: its summary is worked out when it is asked for.
  return ondekiler.length === 0
    ? tablo
    : { ...tablo, sutunlar: [ilk!, ...new Set([...ondekiler, ...sutunlar])] }
}

const Kap = styled('div')(({ theme: { palette } }) => {
  const serit = (pay: string) =>
    // Over the opaque ground of the card, or what scrolls below would show through.
    `linear-gradient(${palette.marka.main}${pay}, ${palette.marka.main}${pay}), ${palette.background.paper}`
  return {
    flex: 1,
    minHeight: 0,
    overflow: 'auto',
    overscrollBehavior: 'contain',
    position: 'relative',
    '& [role=row]': { position: 'absolute', display: 'flex', background: serit('0d') },
    '& [role=row][data-tek]': { background: serit('33') },
    '& [role=row] > *': {
      flex: 'none',
      display: 'grid',
      placeItems: 'center',
      padding: '0 3px',
      overflow: 'hidden',
      borderInlineEnd: `1px solid ${palette.divider}`,
      borderBlockEnd: `1px solid ${palette.divider}`,
      fontSize: '0.875rem',
      lineHeight: 1.15,
      textAlign: 'center',
      overflowWrap: 'anywhere',
      unicodeBidi: 'plaintext',
    },
    '& [role=row] > :focus-visible': {
      outline: `2px solid ${palette.primary.main}`,
      outlineOffset: -2,
    },
    // Stay while the rest moves sideways below them.
    '& [data-sabit]': { position: 'sticky', zIndex: 1, background: 'inherit' },
    // Told without its colour too.
    '& [data-isaretli]': {
      backgroundColor: '#81c784',
      color: '#000',
      fontWeight: 700,
      boxShadow: 'inset 0 0 0 2px #1b5e20',
    },
    '& [data-uzun]': {
      display: '-webkit-box',
      WebkitBoxOrient: 'vertical',
      overflow: 'hidden',
      unicodeBidi: 'plaintext',
    },
    '& [data-eylemli]': { cursor: 'pointer' },
    '& > div > [role=row]:first-of-type': {
      position: 'sticky',
      insetBlockStart: 0,
      zIndex: 2,
      background: palette.marka.main,
      color: '#fff',
      '& > *': { fontSize: '0.8125rem', fontWeight: 500 },
    },
  }
})

/** A shadow where the table goes on beyond the edge of the screen. */
const Cerceve = styled('div')(({ theme: { palette } }) => ({
  flex: 1,
  minHeight: 0,
  position: 'relative',
  display: 'flex',
  '&[data-devami]::after': {
    content: '""',
    position: 'absolute',
    insetBlock: 0,
    insetInlineEnd: 0,
    width: 14,
    pointerEvents: 'none',
    zIndex: 3,
    background: `linear-gradient(to var(--son), transparent, ${palette.mode === 'dark' ? '#000c' : '#0005'})`,
  },
}))

/** Most rows of the table aren't there, which a table of the page can't bear. */
const Kutu: ElementType = 'div'

const YAZI_SATIRI = 18.4

/** Ends in dots where it is cut. Short texts fit, and a table has thousands of them. */
function metinYaz(metin: string, en: number, boy: number, genis = false) {
  if (metin.length <= KISA_METIN) return metin
  const olcek = metinOlcegi() ?? 1
  const boyut = genis || metin.length * HARF_ENI * olcek + BOSLUK < en ? 0.875 : KUCUK_YAZI
  const satirBoyu = YAZI_SATIRI * boyut * olcek
  return (
    <span
      data-uzun
      style={{ fontSize: `${boyut}rem`, WebkitLineClamp: Math.floor(boy / satirBoyu) }}
    >
      {metin}
    </span>
  )
}

interface SatirOzellikleri {
  tablo: TabloTanimi
  secenekler: RaporSecenekleri
  /** -1: the headings. */
  sira: number
  /** Its columns that are drawn, from left to right; those that stay are among them. */
  cizilenler: readonly number[]
  /** The number of the row stays, and whom it is about. */
  sabitler: readonly number[]
  /** Which of its columns has the focus of the keyboard. */
  odak: number | undefined
  enler: readonly number[]
  boy: number
  baslikBoyu: number
}

const Satir = memo(
  ({
    tablo,
    secenekler,
    sira,
    cizilenler,
    sabitler,
    odak,
    enler,
    boy: satirBoyu,
    baslikBoyu,
  }: SatirOzellikleri) => {
    const basliktaMi = sira < 0
    const boy = basliktaMi ? baslikBoyu : satirBoyu
    const { sutunlar } = tablo
    const kayit = tablo.satirlar[sira]
    const hucreler = basliktaMi
      ? sutunlar.map(({ baslik }) => metinOku(baslik))
      : satiriYaz(tablo, sira, secenekler)
    const hucre = (no: number, onceki = -1) => (
      <Kutu
        key={no}
        role={basliktaMi ? 'columnheader' : no === 0 ? 'rowheader' : 'gridcell'}
        aria-colindex={no + 1}
        tabIndex={odak === no ? 0 : -1}
        data-hucre={`${sira} ${no}`}
        data-isaretli={(!basliktaMi && sutunlar[no]!.isaretli?.(kayit)) || undefined}
        data-eylemli={(!basliktaMi && sutunlar[no]!.kagitlar !== undefined) || undefined}
        data-sabit={sabitler.includes(no) || undefined}
        style={{
          width: enler[no],
          height: boy,
          // Of the columns in between that aren't drawn.
          marginInlineStart: topla(enler.slice(onceki + 1, no)),
          insetInlineStart: no === 0 ? 0 : enler[0],
        }}
      >
        {metinYaz(hucreler[no]!, enler[no]!, boy, basliktaMi || sutunlar[no]!.genis)}
      </Kutu>
    )
    return (
      <Kutu
        role="row"
        aria-rowindex={sira + 2}
        data-tek={sira % 2 === 1 || undefined}
        style={{ insetBlockStart: basliktaMi ? 0 : baslikBoyu + sira * boy, minWidth: '100%' }}
      >
        {cizilenler.map((no, i) => hucre(no, cizilenler[i - 1]))}
      </Kutu>
    )
  },
)

const OKLAR: Readonly<Record<string, readonly [satir: number, sutun: number]>> = {
  ArrowDown: [1, 0],
  ArrowUp: [-1, 0],
  ArrowRight: [0, 1],
  ArrowLeft: [0, -1],
  PageDown: [8, 0],
  PageUp: [-8, 0],
}

interface TabloOzellikleri {
  tablo: TabloTanimi
  secenekler: RaporSecenekleri
  /** All columns stand on the screen. */
  sigdir: boolean
  ad: string
  /** A tap on a number wants to see whom it counts. */
  kagitlariGoster?: (kagitlar: readonly SonucluKagit[]) => void
  /** Told when it is scrolled a good way down, and up again. */
  asagiInince?: (asagida: boolean) => void
}

/** The first heading has the focus of the keyboard. */
const BASTA = [-1, 0] as const

/** A finger that only looks for its place moves less. */
const UZUN_KAYDIRMA = 80

/** Another function for other sizes: by it the old ones are dropped, without drawing the table once more. */
const useSiraAnahtari = (boyutlar: unknown) =>
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useCallback((sira: number) => sira, [boyutlar])

/** Headings and first column stay, the rest moves under one finger. Only the cells in sight exist. */
export const TabloGorunumu = observer(
  ({ tablo: tanim, secenekler, sigdir, ad, kagitlariGoster, asagiInince }: TabloOzellikleri) => {
    const tablo = useMemo(() => ekranTablosu(tanim), [tanim])
    const kap = useRef<HTMLDivElement>(null)
    const [genislik, setGenislik] = useState(0)
    const [odak, setOdak] = useState<readonly [satir: number, sutun: number]>(BASTA)
    const { satirlar, sutunlar } = tablo
    const sagdanSola = sagdanSolaMi()
    const olcek = metinOlcegi() ?? 1
    const baslikBoyu = SATIR_BOYU * olcek
    const boy = baslikBoyu * (sutunlar.some(({ genis }) => genis) ? UZUN_SATIR : 1)
    const enler = useMemo(() => {
      const dogal = sutunEnleri(tablo, secenekler, genislik / olcek)
      const oran = genislik / topla(dogal)
      // Names have filled what there is: sums of widths differ in their last digits.
      return dogal.map(en => en * (sigdir || oran > EN_DAR * olcek - 1e-6 ? oran : olcek))
    }, [tablo, secenekler, olcek, genislik, sigdir])

    useLayoutEffect(() => {
      const { current: eleman } = kap
      if (!eleman) return
      const izleyici = new ResizeObserver(() => setGenislik(eleman.clientWidth))
      izleyici.observe(eleman)
      setGenislik(eleman.clientWidth)
      return () => izleyici.disconnect()
    }, [])

    const dikey = useVirtualizer({
      count: satirlar.length,
      getScrollElement: () => kap.current,
      estimateSize: () => boy,
      getItemKey: useSiraAnahtari(boy),
      paddingStart: baslikBoyu,
      overscan: 5,
    })
    const yatay = useVirtualizer({
      horizontal: true,
      isRtl: sagdanSola,
      count: sutunlar.length,
      getScrollElement: () => kap.current,
      estimateSize: sira => enler[sira]!,
      getItemKey: useSiraAnahtari(enler),
      overscan: 2,
    })
    // biome-ignore lint/correctness/useExhaustiveDependencies: another table begins at its top
    useEffect(() => {
      // Asked of the page, the place would cost a layout while the screen opens.
      if (dikey.scrollOffset || yatay.scrollOffset) kap.current?.scrollTo(0, 0)
      setOdak(BASTA)
    }, [ad])

    const gez = (olay: KeyboardEvent) => {
      const adim = OKLAR[olay.key]
      if (!adim) return
      olay.preventDefault()
      const sinirla = (sayi: number, enAz: number, enFazla: number) =>
        Math.min(Math.max(sayi, enAz), enFazla)
      const satir = sinirla(odak[0] + adim[0], -1, satirlar.length - 1)
      const sutun = sinirla(odak[1] + (sagdanSola ? -adim[1] : adim[1]), 0, sutunlar.length - 1)
      setOdak([satir, sutun])
      if (satir >= 0) dikey.scrollToIndex(satir)
      if (sutun > 0) yatay.scrollToIndex(sutun)
      // Drawn first: it may not have been in sight.
      requestAnimationFrame(() =>
        requestAnimationFrame(() =>
          kap.current?.querySelector<HTMLElement>(`[data-hucre="${satir} ${sutun}"]`)?.focus(),
        ),
      )
    }
    const donusYeri = useRef(0)
    const [sonda, setSonda] = useState(false)
    const toplam = topla(enler)
    const kaydirildi = ({ scrollTop: yer, scrollLeft }: Element) => {
      setSonda(Math.abs(scrollLeft) + genislik > toplam - 2)
      const yol = yer - donusYeri.current
      if (yer > 0 && Math.abs(yol) <= UZUN_KAYDIRMA) return
      donusYeri.current = yer
      asagiInince?.(yer > 0 && yol > 0)
    }
    const bas = (hedef: Element) => {
      const hucre = hedef.closest<HTMLElement>('[data-hucre]')
      if (!hucre) return
      const [satir, sutun] = hucre.dataset.hucre!.split(' ').map(Number) as [number, number]
      const { baslik, kagitlar } = sutunlar[sutun]!
      if (hucre.dataset.eylemli) kagitlariGoster?.(kagitlar!(satirlar[satir]))
      const uzun = hucre.querySelector('[data-uzun]')
      if (uzun && uzun.scrollHeight > uzun.clientHeight + 1)
        void uyariDialogGoster(uzun.textContent, metinOku(baslik))
    }

    const ilk = yatay.getVirtualItems()[0]?.index ?? 0
    const son = yatay.getVirtualItems().at(-1)?.index ?? 0
    const [sabitler, cizilenler] = useMemo(() => {
      const sabitler = [
        0,
        Math.max(
          0,
          sutunlar.findLastIndex(sutun => sutun.tekrarlanir),
        ),
      ]
      const gorunenler = Array.from({ length: son - ilk + 1 }, (_, i) => ilk + i)
      return [sabitler, [...new Set([...sabitler, ...gorunenler])].sort((a, b) => a - b)]
    }, [sutunlar, ilk, son])
    const ortak = {
      tablo,
      secenekler,
      cizilenler,
      sabitler,
      enler,
      boy,
      baslikBoyu,
    }
    const satir = (sira: number) => (
      <Satir key={sira} {...ortak} sira={sira} odak={odak[0] === sira ? odak[1] : undefined} />
    )
    return (
      <Cerceve
        data-devami={(!sonda && toplam > genislik + 1) || undefined}
        style={{ '--son': sagdanSola ? 'left' : 'right' } as CSSProperties}
      >
        <Kap
          ref={kap}
          role="grid"
          aria-label={ad}
          aria-rowcount={satirlar.length + 1}
          aria-colcount={sutunlar.length}
          onScroll={olay => kaydirildi(olay.currentTarget)}
          onClick={olay => bas(olay.target as Element)}
          onKeyDown={olay => (olay.key === 'Enter' ? bas(olay.target as Element) : gez(olay))}
        >
          <div style={{ width: toplam, height: baslikBoyu + boy * satirlar.length }}>
            {genislik > 0 && [
              satir(-1),
              ...dikey.getVirtualItems().map(({ index }) => satir(index)),
            ]}
          </div>
        </Kap>
      </Cerceve>
    )
  },
)
