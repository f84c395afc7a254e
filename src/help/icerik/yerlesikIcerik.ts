import type { DuzAnahtar } from '../../i18n/anahtarlar'
import { yazi } from '../../i18n/metinler'
import { metinlerinDili, uygulamaYereli } from '../../i18n/yerel'
import { paket, varlikOku } from '../../platform/varliklar'
import { BOS_PAKET, type IcerikPaketi, ILK_YERLESIK_ADIM } from './icerikPaketi'

/** The tutorials of a language, by topic. `{sinavlar}` stands for what the button says. */
export type YerlesikKonular = readonly {
  readonly konu: string
  readonly ogreticiler: readonly {
    readonly id: number
    readonly tur: number
    readonly baslik: string
    readonly aciklama: string
    readonly adimlar: readonly string[]
  }[]
}[]

const klasor = () => `assets/ogretici/${metinlerinDili(uygulamaYereli())}`

const dugmeleriYaz = (metin: string) =>
  metin.replace(/\{(\w+)\}/g, (_, anahtar: DuzAnahtar) => yazi(anahtar))

/** A hundred numbers for each tutorial. */
const adimNo = (ogreticiId: number, sira: number) => ILK_YERLESIK_ADIM + ogreticiId * 100 + sira

/** The tutorials that come with the app, as the service would send them. */
export async function yerlesikPaket(): Promise<IcerikPaketi> {
  const konular: YerlesikKonular = JSON.parse(await varlikOku(`${klasor()}.json`))
  const ogreticiler = konular.flatMap((konu, i) =>
    konu.ogreticiler.map(ogretici => ({ ...ogretici, grupId: i + 1 })),
  )
  const adimlar = ogreticiler.flatMap(({ id, adimlar }) =>
    adimlar.map((metin, sira) => ({ no: adimNo(id, sira), id, metin, sira })),
  )
  return {
    ...BOS_PAKET,
    a: ogreticiler.map(({ id, grupId, tur, baslik, aciklama }) => ({
      a: id,
      f: grupId,
      g: baslik,
      h: dugmeleriYaz(aciklama),
      k: '1.0.0',
      n: tur,
    })),
    b: adimlar.map(({ no, metin }) => ({ a: no, f: dugmeleriYaz(metin) })),
    c: adimlar.map(({ no, id, sira }) => ({ a: no, f: id, g: no, h: sira })),
    d: konular.map(({ konu }, i) => ({ a: i + 1, f: konu, g: i + 1 })),
  }
}

/** The service worker keeps it: so it is there again without a network, and anew with each version. */
export function yerlesikResim(adimId: number): Promise<Uint8Array<ArrayBuffer>> {
  const no = adimId - ILK_YERLESIK_ADIM
  return paket.oku(
    `${import.meta.env.BASE_URL}${klasor()}/${Math.floor(no / 100)}-${(no % 100) + 1}.webp`,
  )
}
