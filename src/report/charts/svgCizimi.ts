import type { Adim, Donusum, YolAdimi } from '../../document/adimlar'
import type { Boyut } from '../../document/kutu'
import type { Renk } from '../../document/renkler'

// Reads what a drawing library writes as SVG: paths and texts without nesting. So its drawings get the fonts of a
// document, and their texts shrink instead of being cut.

const ETIKET = /<(path|polyline|rect|text)\b([^>]*)>(?:([^<]*)<\/text>)?/g
const OZELLIK = /([\w-]+)="([^"]*)"/g
const KIMLIKSIZ: Donusum = [1, 0, 0, 1, 0, 0]

const sayilar = (metin: string): number[] => (metin.match(/-?[\d.]+(?:e-?\d+)?/g) ?? []).map(Number)

function donusumOku(metin = ''): Donusum {
  const okunan = sayilar(metin)
  if (okunan.length === 6) return okunan as unknown as Donusum
  const [x = 0, y = 0] = okunan
  return metin ? [1, 0, 0, 1, x, y] : KIMLIKSIZ
}

/** Any colour that SVG has for us, in hex digits or as rgb(…). */
function renkOku(metin: string): Renk {
  if (!metin.startsWith('#')) return sayilar(metin).slice(0, 3) as unknown as Renk
  const haneler =
    metin.length === 4 ? [...metin.slice(1)].map(h => h + h) : metin.slice(1).match(/../g)
  return haneler!.map(hane => Number.parseInt(hane, 16)) as unknown as Renk
}

const OZEL = { lt: '<', gt: '>', quot: '"', apos: "'", amp: '&' } as const
const coz = (metin: string) =>
  metin.replace(/&(lt|gt|quot|apos|amp);/g, (_, ad: keyof typeof OZEL) => OZEL[ad])

type Ozellikler = Readonly<Record<string, string>>

function yoluOku(yol: string, o: Ozellikler): YolAdimi[] {
  const ortak = { tur: 'yol', yol, donusum: donusumOku(o.transform) } as const
  const dolguluMu = o.fill !== 'none' && o['fill-opacity'] !== '0'
  const kalinlik = Number(o['stroke-width'] ?? 1)
  const kesik = o['stroke-dasharray'] && o['stroke-dasharray'] !== 'none'
  return [
    ...(dolguluMu
      ? [{ ...ortak, dolgu: o.fill ?? '#000', opaklik: Number(o['fill-opacity'] ?? 1) }]
      : []),
    ...(o.stroke && o.stroke !== 'none' && kalinlik > 0
      ? [
          {
            ...ortak,
            kalem: { renk: o.stroke, kalinlik },
            kesik: kesik ? sayilar(o['stroke-dasharray']!) : undefined,
          },
        ]
      : []),
  ]
}

const HIZALAR = { start: 'sol', middle: 'orta', end: 'sag' } as const

function yaziyiOku(metin: string, o: Ozellikler, cizim: Boyut): Adim {
  const [a, b, , , e, f] = donusumOku(o.transform)
  const boyut = Number(/font-size:([\d.]+)/.exec(o.style ?? '')?.[1] ?? 12)
  const hiza = HIZALAR[(o['text-anchor'] ?? 'start') as keyof typeof HIZALAR]
  // Texts lie or stand; other angles aren't asked for.
  const dik = Math.abs(b) > Math.abs(a)
  const [kendiX, kendiY] = [Number(o.x ?? 0), Number(o.y ?? 0)]
  const x = e + (dik ? kendiY : kendiX)
  const y = f + (dik ? -kendiX : kendiY)
  // From its place on, as far as the drawing goes: from the left or, when it stands, from below.
  const [once, sonra] = dik ? [cizim.yukseklik - y, y] : [x, cizim.genislik - x]
  const yari = Math.max(0, Math.min(once, sonra))
  const [geri, ileri] = { sol: [0, sonra], orta: [yari, yari], sag: [once, 0] }[hiza] as [
    number,
    number,
  ]
  const kalinlik = boyut * 1.6
  return {
    tur: 'yazi',
    metin: coz(metin),
    boyut,
    renk: renkOku(o.fill ?? '#000'),
    kalin: /font-weight:(bold|[6-9]00)/.test(o.style ?? ''),
    hiza,
    dik,
    kutu: dik
      ? { x: x - kalinlik / 2, y: y - ileri, genislik: kalinlik, yukseklik: geri + ileri }
      : { x: x - geri, y: y - kalinlik / 2, genislik: geri + ileri, yukseklik: kalinlik },
  }
}

/** The steps of a drawing that was written as SVG. */
export function svgAdimlari(svg: string, cizim: Boyut): Adim[] {
  // What clips a shape is itself written as one.
  const govde = svg.replace(/<defs[\s\S]*?<\/defs>|<style[\s\S]*?<\/style>/g, '')
  return [...govde.matchAll(ETIKET)].flatMap(([, etiket, ozellikler, metin]): Adim[] => {
    const o = Object.fromEntries([...ozellikler!.matchAll(OZELLIK)].map(([, ad, d]) => [ad, d]))
    switch (etiket) {
      case 'text':
        return metin ? [yaziyiOku(metin, o, cizim)] : []
      case 'polyline':
        return yoluOku(`M${o.points!.trim().split(/\s+/).join(' ')}`, o)
      case 'rect':
        return yoluOku(`M${o.x ?? 0} ${o.y ?? 0}h${o.width}v${o.height}h-${o.width}Z`, o)
      default:
        return yoluOku(o.d!, o)
    }
  })
}
