import type { EChartsCoreOption } from 'echarts/core'
import { ondalikYuvarla } from '../../common/sayilar'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { siniflariKoru } from '../../i18n/yerel'
import { degerEkseni } from './eksen'
import {
  type GrafikVerisi,
  grafikRenkPaleti,
  grafikTurleri,
  type SeriRenkleri,
} from './grafikVerisi'

export interface KartRenkleri {
  readonly zemin: string
  readonly yazi: string
  readonly eksen: string
}
const KOYU: KartRenkleri = { zemin: '#2c274c', yazi: '#fcffff', eksen: '#6e6d94' }
const ACIK: KartRenkleri = { zemin: '#fcffff', yazi: '#2c274c', eksen: '#6e6d94' }
export const kartRenkleri = ({ koyu }: GrafikVerisi): KartRenkleri => (koyu ? KOYU : ACIK)

// Series are told apart without their colours too: by the shape of their points and lines, and by how they are filled.
const ISARETLER = ['circle', 'rect', 'triangle', 'diamond']
const CIZGILER = ['solid', [6, 3], [2, 3], [10, 4]]
const dolgu = ({ guclu, acik }: SeriRenkleri, sira: number, zemin: string) => ({
  color: [guclu, acik, zemin][sira % 3]!,
  borderColor: guclu,
  borderWidth: sira % 3 === 0 ? 0 : 1.5,
  borderType: sira % 3 === 2 ? ([3, 2] as number[]) : 'solid',
})

/** More labels than these cover one another. */
const SIGAN_ETIKET = 12
const UZUN_ETIKET = 6
/** In points. Upright, longer ones go on in a second line: they would take the room of the chart. */
const DIK_ETIKET_BOYU = 64

/** Of the labels that aren't blank, as many as fit. The library would pick from all, and meet the blank ones. */
function etiketSecici(etiketler: readonly string[]): (sira: number) => boolean {
  const dolular = etiketler.flatMap((etiket, sira) => (etiket ? sira : []))
  const adim = Math.ceil(dolular.length / SIGAN_ETIKET)
  const gorunenler = new Set(dolular.filter((_, yer) => yer % adim === 0))
  return sira => gorunenler.has(sira)
}

const BASLIK_BOYU = 16
/** Of its bold letters, in font sizes. */
const HARF_ENI = 0.62

/** A long name goes on in a second line, and gets smaller before it is cut. */
function baslikYaz(baslik: string, genislik: number) {
  const sigan = (genislik - 24) / HARF_ENI
  const orta = baslik.length / 2
  const bosluklar = [...baslik.matchAll(/ /g)].map(({ index }) => index)
  const [bol] = bosluklar.sort((a, b) => Math.abs(a - orta) - Math.abs(b - orta))
  const satirlar =
    bol === undefined || baslik.length * BASLIK_BOYU <= sigan
      ? [baslik]
      : [baslik.slice(0, bol), baslik.slice(bol + 1)]
  const enUzun = Math.max(...satirlar.map(({ length }) => length))
  return { satirlar, boyut: Math.min(BASLIK_BOYU, Math.floor(sigan / enUzun)) }
}

const deger = (sayi: unknown) => yerelRakamliMetin(ondalikYuvarla(Number(sayi), 4))
/** Pies have exact values, for their shares. */
const dilimDegeri = (sayi: unknown) => yerelRakamliMetin(ondalikYuvarla(Number(sayi), 2))

function eksenliSecenek(veri: GrafikVerisi, sagdanSola: boolean): EChartsCoreOption {
  const { seriler, etiketler, tur } = veri
  const { zemin, yazi, eksen } = kartRenkleri(veri)
  // A line through one point is a dot that tells nothing.
  const tek = etiketler.length === 1
  const sutunlu = tek || tur === grafikTurleri.sutun || tur === grafikTurleri.yigin
  const dik =
    etiketler.length <= SIGAN_ETIKET && etiketler.some(etiket => etiket.length > UZUN_ETIKET)
  const degerler = degerEkseni(veri)
  return {
    grid: { top: 50, bottom: 40, left: 12, right: 16, outerBoundsMode: 'same' },
    tooltip: { trigger: 'axis', confine: true, valueFormatter: deger },
    xAxis: {
      type: 'category',
      data: etiketler,
      inverse: sagdanSola,
      boundaryGap: sutunlu,
      axisLabel: {
        color: yazi,
        interval: etiketSecici(etiketler),
        ...(dik && { rotate: 90, width: DIK_ETIKET_BOYU, overflow: 'break' }),
      },
      axisLine: { onZero: false, lineStyle: { color: eksen } },
      axisTick: { show: false },
    },
    yAxis: {
      type: 'value',
      position: sagdanSola ? 'right' : 'left',
      ...degerler,
      // Else columns begin at 0, below an axis that doesn't reach it.
      startValue: Math.max(0, degerler.min),
      axisLabel: { color: yazi, formatter: deger },
      splitLine: { lineStyle: { color: eksen, opacity: 0.5 } },
    },
    series: seriler.map(({ ad, degerler, renkler }, sira) => ({
      name: ad,
      data: degerler,
      clip: false,
      ...(sutunlu
        ? {
            type: 'bar',
            barMaxWidth: 30,
            stack: tur === grafikTurleri.yigin ? 'hepsi' : undefined,
            itemStyle: dolgu(renkler, sira, zemin),
            ...(tek && {
              label: {
                show: true,
                position: tur === grafikTurleri.yigin ? 'right' : 'top',
                color: yazi,
                formatter: ({ value }: { value: number }) => deger(value),
              },
            }),
          }
        : {
            type: 'line',
            symbol: ISARETLER[sira % ISARETLER.length],
            symbolSize: etiketler.length > 60 ? 3 : 7,
            showAllSymbol: true,
            lineStyle: { width: 2, type: CIZGILER[sira % CIZGILER.length] },
            itemStyle: { color: renkler.guclu },
            areaStyle:
              tur === grafikTurleri.cizgi ? undefined : { color: renkler.orta, opacity: 0.25 },
          }),
    })),
  }
}

/** A slice for each series, or for each value of a single one. What is missing to the whole stays pale. */
function pastaSecenegi(veri: GrafikVerisi): EChartsCoreOption {
  const { seriler, etiketler, butun } = veri
  const { zemin, yazi, eksen } = kartRenkleri(veri)
  const [ilk] = seriler
  const dilimler =
    seriler.length === 1 && ilk!.degerler.length > 1
      ? ilk!.degerler.map((value, i) => ({
          name: etiketler[i] || '–',
          value,
          renkler: grafikRenkPaleti[i % grafikRenkPaleti.length]!,
        }))
      : seriler.map(({ ad, degerler, renkler }) => ({ name: ad, value: degerler[0] ?? 0, renkler }))
  const toplam = dilimler.reduce((toplam, { value }) => toplam + Math.max(0, value), 0)
  const kalan = dilimler.length === 1 && butun ? Math.max(0, butun - toplam) : 0
  return {
    tooltip: { confine: true, valueFormatter: dilimDegeri },
    series: [
      {
        type: 'pie',
        radius: '55%',
        center: ['50%', '52%'],
        labelLine: { length: 10, length2: 6 },
        label: {
          color: yazi,
          bleedMargin: 2,
          formatter: ({ name, percent }: { name: string; percent: number }) =>
            // In two lines: beside the pie a phone has room for one word.
            name && `${name}\n${dilimDegeri(percent)}%`,
        },
        data: [
          ...dilimler
            .filter(({ value }) => value > 0)
            .map(({ renkler, ...dilim }, i) => ({
              ...dilim,
              itemStyle: { ...dolgu(renkler, i, zemin), borderColor: zemin, color: renkler.guclu },
            })),
          ...(kalan > 0
            ? [
                {
                  name: '',
                  value: kalan,
                  itemStyle: { color: eksen, opacity: 0.3 },
                  labelLine: { show: false },
                  tooltip: { show: false },
                },
              ]
            : []),
        ],
      },
    ],
  }
}

/** What the chart library draws, on the screen as on paper. */
export function grafikSecenegi(
  veri: GrafikVerisi,
  sagdanSola: boolean,
  genislik: number,
): EChartsCoreOption {
  const { yazi } = kartRenkleri(veri)
  const { satirlar, boyut } = baslikYaz(veri.baslik, genislik)
  return {
    animation: false,
    title: {
      // A chart is drawn from left to right, its title isn't.
      text: satirlar
        .map(satir => (sagdanSola ? `\u2067${siniflariKoru(satir)}\u2069` : satir))
        .join('\n'),
      left: 'center',
      top: satirlar.length > 1 ? 2 : 8,
      textStyle: { color: yazi, fontSize: boyut, lineHeight: 19, fontWeight: 'bold' },
    },
    legend: { show: veri.seriler.length > 1, bottom: 8, textStyle: { color: yazi } },
    ...(veri.tur === grafikTurleri.pasta ? pastaSecenegi(veri) : eksenliSecenek(veri, sagdanSola)),
  }
}

/** The same for those who can't see it. */
export const grafikMetni = ({ baslik, tur, etiketler, seriler }: GrafikVerisi): string =>
  [
    baslik,
    ...seriler.map(
      ({ ad, degerler }) =>
        `${ad}: ${degerler
          .map((sayi, i) =>
            [etiketler[i], (tur === grafikTurleri.pasta ? dilimDegeri : deger)(sayi)]
              .filter(Boolean)
              .join(' '),
          )
          .join(', ')}`,
    ),
  ].join('. ')
