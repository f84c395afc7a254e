import { sayilariKarsilastir } from '../common/sayilar'
import type { UlusalPuanlar } from '../exam/grading/ulusalSinavlar'
import { kagitToplami, sonucuVarMi } from '../exam/kagitToplami'
import type { SonucluKagit } from '../exam/sinavVerisi'
import { yazi } from '../i18n/metinler'
import type { SinavGrup } from '../model/tablolar'
import { soruOkuyucu } from '../report/karne/karneSorulari'
import { kazanimBasarilari, kazanimlariSay } from '../report/karne/kazanimSayimi'
import { puanSiralamasi } from '../report/kinds/dersSonuclari'
import { gore } from '../report/raporSecenekleri'
import { kagitlardakiDersler, type SinavRaporVerisi, toplamPuan } from '../report/raporVerisi'
import { alanDegeri, type MesajKaynagi, sonuctanMi } from './mesajAlanlari'
import { type MesajMetni, mesajMetniOlustur, type SablonParcalari } from './mesajMetni'

export interface MesajSecenekleri {
  readonly siralama: string
  /** After a tie. */
  readonly siraAtlanir: boolean
  /** Only its papers are listed and ranked; without it all are. */
  readonly sinif?: string | undefined
  readonly sinavGrup?: SinavGrup | undefined
}

/** What the family of one student is told. */
export interface PaylasimSatiri extends MesajMetni {
  /** That of the paper. */
  readonly id: number
  readonly kagit: SonucluKagit
  /** Whether it tells of the result. */
  readonly sonuclu: boolean
  /** It would tell one that isn't there: it doesn't go out. */
  readonly sonucsuz: boolean
}

const tumPuanlar = ({ puanlar, yerlestirmePuanlari }: UlusalPuanlar) => [
  ...puanlar,
  ...yerlestirmePuanlari,
]

/** By what the messages can be put in order. */
export function mesajSiralamalari({
  ulusalPuanlar,
}: SinavRaporVerisi): readonly (readonly [string, string])[] {
  const [ornek] = ulusalPuanlar.values()
  const puanlar = ornek ? tumPuanlar(ornek).map(({ ad }) => ad) : []
  return [
    [gore.net, yazi('net')],
    ...(puanlar.length > 1
      ? puanlar.map(ad => [puanSiralamasi(ad), ad] as const)
      : [[gore.puan, puanlar[0] ?? yazi('puan')] as const]),
  ]
}

/** The chosen one; where an exam doesn't have it, its first score. */
export function mesajSiralamasi(veri: SinavRaporVerisi, secilen: string): string {
  const siralamalar = mesajSiralamalari(veri).map(([deger]) => deger)
  return siralamalar.includes(secilen) ? secilen : siralamalar[1]!
}

/** The number that papers are put in order by. */
function siralamaDegeri(
  veri: SinavRaporVerisi,
  secilen: string,
): (kagit: SonucluKagit) => number | undefined {
  const siralama = mesajSiralamasi(veri, secilen)
  if (siralama === gore.net) return kagit => kagitToplami(kagit, 'net')
  if (siralama === gore.puan) return kagit => toplamPuan(veri, kagit)
  return kagit => {
    const puanlari = veri.ulusalPuanlar.get(kagit.id)
    return (
      puanlari &&
      (tumPuanlar(puanlari).find(({ ad }) => puanSiralamasi(ad) === siralama)?.deger ?? 0)
    )
  }
}

/**
 * The best first, each with its rank. Neighbours with the same score share theirs, whatever the order is. Those without
 * a result stand last and have none.
 */
export function kagitlariSirala(
  veri: SinavRaporVerisi,
  { siralama, siraAtlanir, sinif }: MesajSecenekleri,
): { readonly kagit: SonucluKagit; readonly sira: number | undefined }[] {
  const deger = siralamaDegeri(veri, siralama)
  const siralilar = veri.kagitlar
    .filter(kagit => sinif === undefined || kagit.sinif === sinif)
    .map(kagit => ({ kagit, deger: deger(kagit), puan: toplamPuan(veri, kagit) }))
    .sort((a, b) => sayilariKarsilastir(b.deger, a.deger))
  let sira = 1
  return siralilar.map(({ kagit, puan }, yer) => {
    if (puan === undefined) return { kagit, sira: undefined }
    if (yer > 0 && sayilariKarsilastir(siralilar[yer - 1]!.puan, puan) !== 0)
      sira = siraAtlanir ? yer + 1 : sira + 1
    return { kagit, sira }
  })
}

/** How well a student has reached each learning outcome, by lesson. */
function kazanimBulucu(veri: SinavRaporVerisi): MesajKaynagi['kazanimlar'] {
  const sorulariOku = soruOkuyucu(veri)
  const satirlari = (kagit: SonucluKagit, dersId: number) =>
    kazanimBasarilari(kazanimlariSay(sorulariOku(kagit, dersId)))
  return kagit =>
    new Map(
      kagitlardakiDersler({ ...veri, kagitlar: [kagit] })
        .map(({ id, ad }) => [ad || yazi('ders'), satirlari(kagit, id)] as const)
        .filter(([, satirlar]) => satirlar.length > 0),
    )
}

/** The messages of an exam, the best student first. Whoever sends only some picks them here: ranks are those of all. */
export function sonucMesajlariniOlustur(
  veri: SinavRaporVerisi,
  sablon: SablonParcalari,
  secenekler: MesajSecenekleri,
): PaylasimSatiri[] {
  const kazanimlar = kazanimBulucu(veri)
  const { sinavGrup } = secenekler
  const siralilar = kagitlariSirala(veri, secenekler)
  const katilan = siralilar.filter(({ sira }) => sira !== undefined).length
  const sonuclu = sablon.some(({ tur }) => tur !== undefined && sonuctanMi(tur))
  return siralilar.map(({ kagit, sira }) => {
    const kaynak = { veri, sinavGrup, kagit, sira, katilan, kazanimlar }
    const { mesaj, eksikler } = mesajMetniOlustur(sablon, tur => alanDegeri(tur, kaynak))
    const sonucsuz = sonuclu && !sonucuVarMi(kagit)
    return { id: kagit.id, kagit, mesaj: mesaj.trim(), eksikler, sonuclu, sonucsuz }
  })
}
