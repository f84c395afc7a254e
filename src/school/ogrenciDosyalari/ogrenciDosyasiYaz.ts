/*
 * Builds workbooks of students, either from what is stored or as an empty form. Both ways end in
 * `ogrenciKitabiYap`, wrapped by `kitapIsi` in a callback, and the jobs are then handed to
 * `kitaplariKaydet`. The column definitions supply headings and cells alike, so their order is
 * that of the sheet.
 */
import { Iptal, Uyari } from '../../common/hatalar'
import type { Calisma } from '../../common/komut'
import { mesajDialogGoster, onayDialogGoster } from '../../common/sorular/onayDialog'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import * as db from '../../db/kayitlar'
import { kitapIsi, kitaplariKaydet, listeKitabiYap } from '../../document/listeKitabi'
import { yazi } from '../../i18n/metinler'
import { yeniKayit } from '../../model/tablo'
import { ogrenciTablosu } from '../../model/tablolar'
import { type OgrenciGirisi, puanlariAl } from '../ogrenciForm/ogrenciGirisi'
import { okulSinifGruplari } from '../sinifSecimi/okulSinifGruplari'
import { ogrenciSutunlari, puanSutunlari } from './ogrenciSutunlari'

const SABLON_SATIRI = 1000

export interface YazilacakSinif {
  readonly ad: string
  readonly ogrenciler: readonly OgrenciGirisi[]
}

/** A workbook with a sheet for each class, which the import reads back to the same records. */
export function ogrenciKitabiYap(
  siniflar: readonly YazilacakSinif[],
  puanlar: boolean,
): Promise<Blob> {
  // The scores come last, so the other columns stand in the same places with and without them.
  const sutunlar = puanlar ? [...ogrenciSutunlari, ...puanSutunlari] : ogrenciSutunlari
  // A value that `yaz` doesn't have becomes an empty cell, or the ones behind it would move under
  // the wrong headings.
  return listeKitabiYap(
    siniflar.map(({ ad, ogrenciler }) => ({
      ad,
      satirlar: ogrenciler.map(ogrenci => sutunlar.map(({ yaz }) => yaz(ogrenci) ?? '')),
    })),
    sutunlar.map(({ baslik, ...sutun }) => ({
      ...sutun,
      baslik: typeof baslik === 'string' ? yazi(baslik) : baslik.aynen,
    })),
  )
}

/** A file for each school, one too for students without a school. */
export async function ogrencileriExceleAktar(puanlar: boolean, calisma: Calisma): Promise<void> {
  // Without scores the empty list leaves `puanBul` empty, and spreading its `undefined` adds
  // nothing to a student.
  const [okullar, ogrenciler, kayitliPuanlar] = await Promise.all([
    db.okullar.sorgula(),
    db.ogrenciler.sorgula(),
    puanlar ? db.ogrenciPuanlari.sorgula() : [],
  ])
  const gruplar = okulSinifGruplari(okullar, ogrenciler)
  // The message names what is lacking: students if there are schools, otherwise schools.
  if (gruplar.length === 0)
    throw new Uyari(yazi('itemBulunmuyor', okullar.length > 0 ? 'ogrenci' : 'okul'))
  // Keyed by student; of several records for one student the last would win.
  const puanBul = new Map(kayitliPuanlar.map(puan => [puan.ogrenciId, puanlariAl(puan)]))
  const isler = gruplar.map(({ ad, siniflar }) =>
    kitapIsi(ad, () =>
      ogrenciKitabiYap(
        siniflar.map(sinif => ({
          ad: sinif.ad,
          ogrenciler: sinif.ogrenciler.map(kisi => ({ ...kisi, ...puanBul.get(kisi.id) })),
        })),
        puanlar,
      ),
    ),
  )
  await kitaplariKaydet(isler, yazi('ogrenciler'), calisma)
}

/** An empty file to be filled in with a spreadsheet program. */
export async function bosExcelSablonuOlustur(puanlar: boolean, calisma: Calisma): Promise<void> {
  const baslik = yazi('bilgi')
  const adres = UygulamaYapilandirma.excelSablonSayfasiAdresi
  // Confirming goes on to create the file here, and declining ends with `Iptal`. With scores, or
  // without a configured address, the offer is skipped.
  if (!puanlar && adres) {
    const olusturulur = await mesajDialogGoster({
      baslik,
      mesaj: yazi('excelSablonWebdenIndir'),
      baglanti: adres,
      baglantiMetni: adres,
      onayMetni: yazi('evet'),
      iptalMetni: yazi('iptal'),
    })
    if (!olusturulur) throw new Iptal()
  }
  await onayDialogGoster({
    baslik,
    mesaj: yazi('ogrencilereNumaraAtamakIcinBosBirakin'),
    onayMetni: yazi('tamam'),
  })
  const bos = yeniKayit(ogrenciTablosu)
  // `fill` puts the same object into all 1000 rows, which works as long as they are only read.
  const ogrenciler = Array<OgrenciGirisi>(SABLON_SATIRI).fill(bos)
  const ad = yazi('bosExcelSablonu')
  const is = kitapIsi(ad, () => ogrenciKitabiYap([{ ad: '', ogrenciler }], puanlar))
  await kitaplariKaydet([is], ad, calisma)
}
