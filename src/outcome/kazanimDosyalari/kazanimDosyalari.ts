import { olumluMesajGoster } from '../../common/bildirimler'
import type { Calisma } from '../../common/komut'
import { Toplu } from '../../db/dbTablo'
import * as db from '../../db/kayitlar'
import { yeniKayitId } from '../../db/sqliteDb'
import { bulgulariGoster, tabloDosyalariniAl } from '../../document/iceAktarma'
import { kitapIsi, kitaplariGoster, listeKitabiYap } from '../../document/listeKitabi'
import { herDildeMetinler } from '../../i18n/dilDosyalari'
import { yazi } from '../../i18n/metinler'
import { kazanimlariOku, kazanimMetinleri, kazanimPlaniYap } from './kazanimlariOku'

const SABLON_SATIRI = 1000

export const kazanimKitabiYap = (satirlar: readonly (readonly [string, string])[]): Promise<Blob> =>
  listeKitabiYap(
    [{ ad: yazi('kazanimlar'), satirlar }],
    [
      { baslik: yazi('kazanim'), hizalama: 'sol', metinMi: true },
      { baslik: yazi('kazanimGrup'), hizalama: 'sol', metinMi: true },
    ],
    yazi('no'),
  )

const kitabiGoster = (satirlar: readonly (readonly [string, string])[], calisma: Calisma) => {
  const ad = yazi('kazanimlar')
  return kitaplariGoster([kitapIsi(ad, () => kazanimKitabiYap(satirlar))], ad, calisma)
}

export async function kazanimlariExceleAktar(calisma: Calisma): Promise<void> {
  const [kazanimlar, gruplar] = await Promise.all([
    db.kazanimlar.sorgula(),
    db.kazanimGruplari.sorgula(),
  ])
  const adlar = new Map(gruplar.map(({ id, ad }) => [id, ad]))
  await kitabiGoster(
    kazanimlar.map(({ kazanim, kazanimGrupId }) => [
      kazanim,
      adlar.get(kazanimGrupId) ?? yazi('grupYok'),
    ]),
    calisma,
  )
}

/** An empty file to be filled in with a spreadsheet program. */
export const bosKazanimSablonuOlustur = (calisma: Calisma): Promise<void> =>
  kitabiGoster(Array(SABLON_SATIRI).fill(['', '']), calisma)

/** Takes the outcomes of spreadsheets. Until the last question nothing is stored. */
export async function kazanimlariExceldenAl(calisma: Calisma): Promise<void> {
  const dosyalar = await tabloDosyalariniAl(calisma)
  const [metinler, kazanimlar, gruplar] = await Promise.all([
    herDildeMetinler(kazanimMetinleri),
    db.kazanimlar.sorgula(),
    db.kazanimGruplari.sorgula(),
  ])
  const { okunanlar, bulgular } = kazanimlariOku(dosyalar, metinler)
  const plan = kazanimPlaniYap(okunanlar, kazanimlar, gruplar, yeniKayitId)
  await bulgulariGoster(bulgular)
  calisma.devam()
  const toplu = new Toplu()
  if (plan.yeniGruplar.length > 0) await db.kazanimGruplari.ekleListe(plan.yeniGruplar, toplu)
  if (plan.eklenecek.length > 0) await db.kazanimlar.ekleListe(plan.eklenecek, toplu)
  if (plan.guncellenecek.length > 0) await db.kazanimlar.guncelleListe(plan.guncellenecek, toplu)
  await toplu.uygula()
  olumluMesajGoster(
    [
      yazi('adetItemEklendi', plan.eklenecek.length, 'kazanim'),
      yazi('adetItemGuncellendi', plan.guncellenecek.length, 'kazanim'),
    ].join('\n'),
  )
}
