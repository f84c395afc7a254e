import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { simdi } from '../../db/veriDegisiklikServis'
import { uygulamaDilKodu } from '../../i18n/yerel'
import { alanlariOku } from '../../service/istemci/alanlar'
import { islemler } from '../../service/istemci/islemler'
import { islemIstegi } from '../../service/istemci/istemci'
import { kutular } from '../../store/kutular'

/** A step of the how-to guide, or one of several ways to do it. */
export interface KullanimGrup {
  readonly id: number
  /** What stands before its name, such as "1)". */
  readonly siraAd: string
  readonly ad: string
  readonly videoUrl: string
  readonly ogreticiId: number
  readonly altGruplar: readonly KullanimGrup[]
}
const BOS_GRUP = { id: 0, siraAd: '', ad: '', videoUrl: '', ogreticiId: 0, altGruplar: [] }

const grubuOku = (oge: unknown): KullanimGrup => {
  const grup = alanlariOku(JSON.stringify(oge), BOS_GRUP)
  return { ...grup, altGruplar: grup.altGruplar.map(grubuOku) }
}

/** One value of a wrong kind refuses the whole list. */
function kullanimListesiOku(metin: string): KullanimGrup[] {
  const liste: unknown = JSON.parse(metin)
  if (!Array.isArray(liste)) throw new TypeError('The service answered no list')
  return liste.map(grubuOku)
}

/** The list as it came, with the time before it was asked for. */
interface Kayitli {
  readonly zaman: number
  readonly metin: string
}
const anahtar = (dil: string) => `kullanim.${dil}`

async function kayitliyiOku(dil: string): Promise<Kayitli | undefined> {
  const girdi = await kutular.ogreticiDosyalari.getir(anahtar(dil))
  return girdi && JSON.parse(new TextDecoder().decode(girdi.dosya))
}

/** Fetches the guide in the app's language, if there is a newer one. */
export async function kullanimListesiIndir(): Promise<void> {
  const dil = uygulamaDilKodu()
  const zaman = simdi()
  const talep = {
    a: (await kayitliyiOku(dil))?.zaman ?? 0,
    b: UygulamaYapilandirma.uygulamaNo,
    c: dil,
  }
  const cevap = await islemIstegi(islemler.kullanimListesiGetir, talep, { sessiz: true })
  const { a: metin } = alanlariOku(cevap, { a: '' })
  if (!metin) return
  // A damaged list must not take the good one's place.
  kullanimListesiOku(metin)
  const dosya = new TextEncoder().encode(JSON.stringify({ zaman, metin } satisfies Kayitli))
  await kutular.ogreticiDosyalari.koy(anahtar(dil), { dosya })
}

/** What the service has last sent in this language; empty if nothing. */
export async function getKullanimListe(): Promise<KullanimGrup[]> {
  const kayitli = await kayitliyiOku(uygulamaDilKodu())
  return kayitli ? kullanimListesiOku(kayitli.metin) : []
}
