/*
 * Turns a level and a seed into a picture of a paper on a table, together with what should be read
 * from it. sahneCek draws the print, pencil, bend of the paper, viewpoint, light and phone from
 * one random stream, renders the light of the scene once, and then exposes one or several
 * photographs from that. Since everything shares the stream, the order of the draws is part of the
 * result: a draw added, removed or moved changes what later ones give for the same seed.
 */
import { varsayilanOptikFormlar } from '../../src/form/builtIn/hazirFormlar'
import { formYerlesimiOlustur } from '../../src/form/formYerlesimi'
import type { OptikForm } from '../../src/model/tablolar'
import { butunMu, type Durus, goruntule, type Isik, type MasaTuru, masaYap } from './dunya'
import { elSec, type Kalem } from './el'
import { type Baski, formKagidi, type Kagit, yaziKagidi } from './kagit'
import { type Rastgele, rastgeleKur } from './rastgele'
import { cek, type Fotograf, jpegYap, type Telefon } from './telefon'

/** Points across and down, how many points of light make one, and how it is sent on. */
const BOYUTLAR = {
  '12mp': { en: 3024, boy: 4032, kat: 1 },
  mesaj: { en: 2268, boy: 3024, kat: 1, gonderilen: 1600 },
  '1080p': { en: 1080, boy: 1920, kat: 2 },
  '720p': { en: 720, boy: 1280, kat: 2 },
  '480p': { en: 480, boy: 848, kat: 3 },
} as const
type Boyut = keyof typeof BOYUTLAR

const HER_KALEM = ['yumusak', 'orta', 'sert', 'parlak', 'mavi', 'siyah', 'jel'] as const
interface Duzey {
  readonly fotograf: readonly Boyut[]
  readonly kare: readonly Boyut[]
  readonly kalemler: readonly Kalem[]
  /** 0 to 1: how far hands, printers, papers, light and phones are from what they should be. */
  readonly zorluk: number
}
/**
 * The position of a key here goes into the seed, so putting a level before others changes their
 * pictures.
 */
export const duzeyler = {
  kolay: {
    fotograf: ['12mp', 'mesaj', '1080p'],
    kare: ['480p', '720p'],
    kalemler: ['yumusak', 'orta', 'mavi', 'siyah', 'jel'],
    zorluk: 0.15,
  },
  orta: {
    fotograf: ['12mp', 'mesaj', '1080p', '720p'],
    kare: ['480p', '720p', '1080p'],
    kalemler: HER_KALEM,
    zorluk: 0.5,
  },
  zor: {
    fotograf: ['12mp', 'mesaj', '1080p'],
    kare: ['480p', '720p', '1080p'],
    kalemler: HER_KALEM,
    zorluk: 1,
  },
  /** What a phone's software or another app has made of the picture. */
  islenmis: { fotograf: ['12mp', 'mesaj'], kare: ['720p'], kalemler: HER_KALEM, zorluk: 0.4 },
} as const satisfies Record<string, Duzey>
export type DuzeyAdi = keyof typeof duzeyler
/**
 * In sahneCek, baskaForm prints a form with another layout, yazi replaces the form by a sheet of
 * writing, ortulu lays a second paper partly over the sheet, and kaymisBaski shifts the print.
 */
export const yabanciTurleri = ['baskaForm', 'yazi', 'ortulu', 'kaymisBaski'] as const
export type YabanciTuru = (typeof yabanciTurleri)[number]

export interface Sahne {
  /** The form by which the picture is to be read. */
  readonly form: OptikForm
  /** What is on the sheet, for each area. */
  readonly isaretler: Kagit['isaretler']
  /** The picture shows something that must not be read. */
  readonly yabanci?: YabanciTuru | undefined
  /** What was chosen, to find out what the failures have in common. */
  readonly ozet: string
  readonly fotograflar: readonly Fotograf[]
  readonly jpeg: () => Promise<Uint8Array<ArrayBuffer>>
}

const ISARET_TURLERI = ['acik', 'tasan', 'tik', 'carpi', 'silinmis'] as const
const SIYAH = '0-0-0'

function baskiSec(r: Rastgele, zorluk: number): Baski & { readonly kusur: string } {
  // With zorluk 0 this is always '', which keeps the print of the extra papers plain; with 1 there
  // is always a flaw.
  const kusur = r.olasi(zorluk) ? r.sec(['ince', 'kalin', 'gri', 'kopya'] as const) : ''
  // Both ranges for esik are drawn whatever the flaw is, and a flaw without an entry falls back to
  // 0.48.
  return {
    kusur,
    esik: { ince: r.ara(0.55, 0.62), kalin: r.ara(0.3, 0.4) }[kusur as string] ?? 0.48,
    koyuluk: kusur === 'gri' ? r.ara(0.55, 0.8) : r.ara(0.9, 1),
    kopya: kusur === 'kopya' ? (r.olasi(zorluk) ? 2 : 1) : 0,
    inceHarf: r.olasi(0.2),
    renk: kusur === 'gri' ? SIYAH : r.sec([SIYAH, SIYAH, SIYAH, '200-0-0', '0-60-160']),
    zebra: r.olasi(0.2),
    beyazlik: 1 - r.ara(0, 0.15),
    kayma: 0,
  }
}

function durusSec(r: Rastgele, z: number): Durus {
  const katli = r.olasi(0.5 * z)
  // sapma reaches 1.5 times its argument, so x and y stay within 12. The 0.2 keeps the divisor of
  // yay above 0: with z = 1 its size runs from 12500 down to about 780, with z = 0.15 only down to
  // about 3850.
  return {
    x: r.sapma(8),
    y: r.sapma(8),
    aci: r.sapma(0.08 + 0.12 * z),
    yay: r.sec([-1, 1]) * (2500 / (0.2 + 3 * z * r.ara(0, 1))),
    kivrim: r.ara(0, 0.35) * z,
    yon: r.ara(0, Math.PI),
    katlar: katli ? [r.sapma(0.25), r.olasi(0.4) ? r.ara(0, 0.1) : 0] : [0, 0],
  }
}

const SICAK = [1, 0.76, 0.48] as const
const SOGUK = [0.86, 0.95, 1.1] as const
const BEYAZ = [1, 0.97, 0.92] as const

export interface Istek {
  /** Above 0: camera frames of the same sheet, one after the other. */
  readonly kareSayisi?: number
  readonly yabanci?: YabanciTuru
  readonly boyut?: Boyut
  /** How much of a lamp shows in the marks, instead of what the student's pencil has. */
  readonly parlaklik?: number
}

/** Takes a picture of a sheet, or of what is none; the same one for the same seed. */
export async function sahneCek(
  duzeyAdi: DuzeyAdi,
  tohum: number,
  { kareSayisi = 0, yabanci, boyut, parlaklik }: Istek = {},
): Promise<Sahne> {
  const duzey: Duzey = duzeyler[duzeyAdi]
  const z = duzey.zorluk
  // Eight seeds are set aside for each tohum, so levels don't share a stream: tohum 3 gives 24 for
  // kolay and 26 for zor.
  const r = rastgeleKur(tohum * 8 + Object.keys(duzeyler).indexOf(duzeyAdi))
  // Drawn even if the caller names a size, so that the next draws start from the same place in the
  // stream.
  const secilen = r.sec(kareSayisi ? duzey.kare : duzey.fotograf)
  const boyutAdi = boyut ?? secilen
  const { en, boy, kat, ...gonderme } = BOYUTLAR[boyutAdi]
  // Counted in points of light: 3024 and 2268 get the finer paper, while 1080p with 2 * 1080 =
  // 2160 stays just below the limit.
  const noktaMm = en * kat > 2200 ? 11.8 : 8.5

  const formlar = varsayilanOptikFormlar(() => 'turkce')
  const form = r.sec(formlar)
  // Forms count as the same if their areas have equal boxes in the same order, whatever they are
  // called. baskaForm needs at least one form that differs, as sec has nothing to give from an
  // empty list.
  const yer = (form: OptikForm) =>
    JSON.stringify(formYerlesimiOlustur(form).alanlar.map(({ kutu }) => kutu))
  const cizilen =
    yabanci === 'baskaForm' ? r.sec(formlar.filter(baska => yer(baska) !== yer(form))) : form
  const baski = { ...baskiSec(r, z), kayma: yabanci === 'kaymisBaski' ? r.ara(18, 26) : 0 }
  const secilenEl = elSec(r, duzey.kalemler, z)
  const el = { ...secilenEl, parlaklik: parlaklik ?? secilenEl.parlaklik }
  // Easy levels leave out the marks that are harder to judge; with a pen only tasan remains there,
  // so the list is never empty.
  const turler = (z < 0.3 ? (['tasan', 'silinmis'] as const) : ISARET_TURLERI).filter(
    // A pen can't be rubbed out.
    tur => el.kursun || tur !== 'silinmis',
  )
  const doldurma = { el, kusurlu: 0.03 * z, turler }
  const kagit =
    yabanci === 'yazi'
      ? yaziKagidi(baski, noktaMm, r)
      : await formKagidi(cizilen, baski, doldurma, noktaMm, r)

  const islenmis = duzeyAdi === 'islenmis'
  /** An app that scans papers cuts them out, too. */
  const belgeKipi = islenmis && r.olasi(0.3)

  const durus = { ...durusSec(r, z), ...(belgeKipi && { x: 0, y: 0, aci: 0 }) }
  const altta = r.sec(['', '', 'deste', 'yazi'])
  // Papers beneath are put before the sheet in this list, one that covers it after.
  const kagitlar: { kagit: Kagit; durus: Durus }[] = [{ kagit, durus }]
  const yanda = { ...durusSec(r, 0.1), x: durus.x + r.sapma(25), y: durus.y + r.sapma(25) }
  if (altta === 'deste') kagitlar.unshift({ kagit, durus: yanda })
  if (altta === 'yazi') {
    const uzak = { ...yanda, x: durus.x + r.sec([-1, 1]) * (kagit.en / 2 + 60), aci: r.sapma(0.6) }
    kagitlar.unshift({ kagit: yaziKagidi(baskiSec(r, 0), 4, r), durus: uzak })
  }
  if (yabanci === 'ortulu') {
    const uzak = { ...yanda, x: durus.x + r.sec([-1, 1]) * (105 + kagit.en * r.ara(0.05, 0.25)) }
    kagitlar.push({ kagit: yaziKagidi(baskiSec(r, 0), 6, r), durus: uzak })
  }

  // The phone is held so that the sheet fills its picture, more or less.
  const yatik = kagit.en > kagit.boy !== r.olasi(0.05)
  const donus =
    (yatik ? Math.PI / 2 : 0) + (r.olasi(0.08) ? Math.PI : 0) + r.sapma(belgeKipi ? 0.005 : 0.05)
  const [a, b] = yatik ? [kagit.boy, kagit.en] : [kagit.en, kagit.boy]
  const odak = kat > 1 ? 0.8 : 0.727
  const F = odak * boy * kat
  const doluluk = belgeKipi ? 0.97 : r.ara(0.72, 0.92) - 0.08 * z
  // A pinhole camera: the side that fills the picture more decides. For a sheet of 210 by 297 at
  // 12mp with doluluk 0.8 this is 0.727 * 4032 * (297 / 4032) / 0.8, about 270.
  let uzak = (F / kat) * Math.max(a / en, b / boy) * (1 / doluluk)
  const egim = belgeKipi ? 0.01 : r.ara(0, 0.12 + 0.3 * z)
  const yon = Math.PI / 2 - donus + r.sapma(0.9)
  const hedef = [durus.x + r.sapma(4), durus.y + r.sapma(4), 0] as const
  const bozulma = r.sapma(0.01)
  // A function, because the loop below changes uzak. The phone moves on a sphere around hedef, so
  // stepping back keeps its angle.
  const bakisKur = () => {
    const yer = [
      hedef[0] + uzak * Math.sin(egim) * Math.cos(yon),
      hedef[1] + uzak * Math.sin(egim) * Math.sin(yon),
      uzak * Math.cos(egim),
    ] as const
    return { yer, hedef, donus, odak, bozulma }
  }
  // From the side its near corners may lie outside: then one takes a step back.
  while (!butunMu(kagit, durus, bakisKur(), [en, boy])) uzak *= 1.02
  const bakis = bakisKur()
  const telefonYeri = bakis.yer

  const lambaYuksekligi = r.ara(700, 2200)
  const yansima = r.olasi(0.25 * z)
  // For a reflection the lamp stands where the line from the phone to hedef goes on after bouncing
  // off a flat sheet. A phone 100 to the left at height 300 puts a lamp at height 900 about 300 to
  // the right, give or take 90.
  const lambaYeri = (i: 0 | 1) =>
    yansima
      ? hedef[i] + r.sapma(60) + ((hedef[i] - telefonYeri[i]) * lambaYuksekligi) / telefonYeri[2]
      : r.sapma(700 + 700 * z)
  const [lambaRengi, ortamRengi] = r.sec([
    [SICAK, SICAK],
    [SICAK, SOGUK],
    [BEYAZ, BEYAZ],
    [SOGUK, SOGUK],
  ] as const)
  const isik: Isik = {
    lamba: [lambaYeri(0), lambaYeri(1), lambaYuksekligi],
    lambaRengi,
    lambaBoyu: r.ara(60, 500),
    ortam: r.ara(0.35, 0.8) - 0.15 * z,
    ortamRengi,
    telefonGolgesi: r.olasi(0.2 + 0.6 * z),
  }

  const los = r.olasi(0.6 * z)
  // netlik starts from the final uzak, after any steps back, and misses it by up to 13.5 percent
  // when z is 1. Poor light lowers elektron, which makes the noise stronger.
  const telefon: Telefon = {
    aciklik: r.ara(1.2, 2.6),
    netlik: uzak * (1 + r.sapma(0.02 + 0.07 * z)),
    titreme: r.ara(0, 0.25) + (r.olasi(0.5 * z) ? r.ara(0, 0.9) : 0),
    elektron: los ? r.ara(120, 500) : r.ara(900, 5000),
    pozlama: r.ara(0.62, 0.85) - r.ara(0, 0.3) * z,
    mozaik: kat === 1,
    parazitSilme: islenmis ? r.ara(1.5, 3) : r.ara(0.5, 1.5),
    keskinlestirme: islenmis ? r.ara(1.2, 2.5) : r.ara(0.3, 1),
    golgeAcma: islenmis ? r.ara(0.2, 0.6) : r.ara(0, 0.2),
    karsitlik: islenmis ? r.ara(0.3, 0.8) : r.ara(0, 0.4),
    belgeKipi,
  }
  const masaTuru = r.sec(['ahsap', 'sira', 'sira', 'kumas', 'koyu'] as const satisfies MasaTuru[])
  const goruntu = goruntule(kagitlar, masaYap(masaTuru, r), isik, bakis, [en * kat, boy * kat])
  // The frames share one rendered scene, but r runs on between them, so each gets its own shake
  // and noise.
  const fotograflar = Array.from({ length: kareSayisi || 1 }, () =>
    cek(goruntu, F, kat, telefon, r),
  )
  const kalite = Math.round((islenmis ? r.ara(50, 80) : r.ara(80, 95)) - 10 * z)
  return {
    form,
    isaretler: kagit.isaretler,
    yabanci,
    ozet: [
      form.ad,
      boyutAdi,
      `${el.kalem}/${el.bicim}`,
      baski.kusur,
      baski.inceHarf && 'inceHarf',
      baski.renk !== SIYAH && 'renkli',
      yansima && 'yansima',
      los && 'los',
      belgeKipi && 'belge',
      durus.katlar[0] !== 0 && 'katli',
      isik.telefonGolgesi && 'golge',
      altta,
      masaTuru,
      `titreme=${telefon.titreme.toFixed(2)}`,
    ]
      .filter(Boolean)
      .join(' '),
    fotograflar,
    // Encoded only when called, and just the first picture. Only mesaj has gonderilen, which makes
    // 2268 by 3024 arrive as 1200 by 1600; for the others it is undefined and the size stays.
    jpeg: () => jpegYap(fotograflar[0]!, kalite, (gonderme as { gonderilen?: number }).gonderilen),
  }
}
