/*
 * Brings old records into the present database from any source that offers them with a way to
 * place their pictures. The asking part shows what was found and what can't be read, settles
 * whether present records stay, and then calls the writing part. That one converts everything into
 * a single batch, places the pictures and applies the batch last, so a failure on the way leaves
 * the database unchanged.
 */
import { hataKaydet } from '../../common/hatalar'
import type { Calisma } from '../../common/komut'
import { olumluMesajGoster, uyariGoster } from '../../common/sorular/bildirimler'
import { onayIste } from '../../common/sorular/onayDialog'
import { Toplu } from '../../db/dbTablo'
import { anaVeritabani } from '../../db/sqliteDb'
import { kagitResimKokKlasoru, kagitResimYolu } from '../../exam/kagitKaydi/kagitResimleri'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { driveYedeginiKoru } from '../googleDrive/googleDriveAyar'
import type { Ilerleme } from '../yedek/arsivOku'
import { artiklariSil } from '../yedek/artiklar'
import { yedekIscisi } from '../yedek/yedekIscisi'
import { ekranAcikken, gidecekler, ilerlet, telefonBosMu } from '../yedek/yedeklemeHelper'
import { eskiDataDonustur } from './eskiDataDonustur'
import { type EskiTabloAdi, type EskiVeriler, eskiVeriVarMi } from './eskiTablolar'

type EskiKagit = EskiVeriler['kayitlar']['kagit'][number]

/** Where old records come from: a backup, or a database that the old app has left. */
export interface EskiKaynak {
  readonly veriler: EskiVeriler
  /** Puts the pictures of these papers where they belong now. */
  readonly resimleriKoy: (
    kagitlar: readonly (readonly [EskiKagit, yeniYol: string])[],
    ilerleme: Ilerleme,
  ) => Promise<void>
}

/**
 * The archive is opened twice, now for the records and later for the pictures, so the blob must
 * stay readable until those are placed. The old paper id links the two: the pictures are looked up
 * by it and written to the new path.
 */
export const eskiYedekKaynagi = async (arsiv: Blob): Promise<EskiKaynak> => ({
  veriler: await yedekIscisi.eskiYedekOku(arsiv),
  resimleriKoy: (kagitlar, ilerleme) =>
    yedekIscisi.eskiResimleriAc(
      arsiv,
      new Map(kagitlar.map(([{ id }, yol]) => [id, yol])),
      ilerleme,
    ),
})

/** Stores all of it or nothing, beside the records there are or in their place. */
export const eskiVerileriYaz = (
  { veriler, resimleriKoy }: EskiKaynak,
  yerineGecer: boolean,
  calisma: Calisma,
): Promise<void> =>
  ekranAcikken(async () => {
    await artiklariSil()
    const toplu = new Toplu()
    const kagitlar = await eskiDataDonustur(veriler, toplu)
    // A replacement puts its pictures under the next folder number, an addition under the current
    // one: with `resimKlasoru` at 4 that is 5 or 4. So the pictures of the present records aren't
    // mixed with those that replace them.
    const kok = kagitResimKokKlasoru(anaVeritabani.resimKlasoru + Number(yerineGecer))
    try {
      // Before the batch, since a picture that fails must throw while no record has been stored
      // yet.
      await resimleriKoy(
        kagitlar.map(([eski, yeni]) => [eski, kagitResimYolu(yeni, kok)]),
        ilerlet(calisma),
      )
      calisma.devam()
      if (yerineGecer) {
        driveYedeginiKoru()
        await toplu.hepsininYerineUygula()
      } else await toplu.uygula()
    } finally {
      // A failed clean-up is only recorded. Thrown from here, it would hide the first error or
      // make a finished import look failed.
      await artiklariSil().catch(hata => hataKaydet(hata, 'artiklariSil'))
    }
  })

/** What becomes of the records there are; nothing when the question was only closed. */
async function yerineGecsinMi(): Promise<boolean | undefined> {
  if (await telefonBosMu()) return false
  // A tap on no and a mere closing both leave `evet` unset, and only this tells them apart. Yes
  // gives true, no gives false and so keeps the present records, closing gives undefined and so
  // cancels.
  let hayir = false
  const evet = await onayIste({
    mesaj: yazi('mevcutVerileriSilmekIsterMisiniz'),
    kayitlar: await gidecekler(),
    onayMetni: yazi('evet'),
    iptalMetni: yazi('hayir'),
    iptalIslemi(kapat) {
      hayir = true
      kapat()
    },
    kirmizi: true,
  })
  return evet || hayir ? evet : undefined
}

/**
 * Forms and their areas share one name, which is why the list of unreadable sections goes through
 * a Set. `satisfies` makes a kind without a name a type error.
 */
const BOLUM_ADLARI = {
  kazanim: 'kazanimlar',
  smsSablon: 'mesajSablonlari',
  sinavGrup: 'sinavGruplari',
  cevapAnahtari: 'cevapAnahtari',
  ders: 'dersler',
  desen: 'desenler',
  kagit: 'kagitlar',
  ogrenci: 'ogrenciler',
  okul: 'okullar',
  optikFormAlan: 'optikFormlar',
  optikForm: 'optikFormlar',
  sinav: 'sinavlar',
  sonuc: 'cevaplar',
  smsGonderim: 'sms',
} as const satisfies Record<EskiTabloAdi, unknown>

const sayisi = (ad: string, sayi: number) => `${ad}: ${yerelRakamliMetin(sayi)}`

/** Asks whether old records shall come in, and what becomes of those there are. Answers whether they came. */
export async function eskiVerileriAktar(
  kaynak: EskiKaynak | undefined,
  aciklama: string,
  calisma: Calisma,
): Promise<boolean> {
  // A source without a single record counts as no source at all.
  if (!kaynak || !eskiVeriVarMi(kaynak.veriler)) {
    uyariGoster(yazi('eskiDataBulunamadi'))
    return false
  }
  const { kayitlar, bozukSayisi, okunamayanlar } = kaynak.veriler
  const onaylandi = await onayIste({
    mesaj: [
      aciklama,
      okunamayanlar.length > 0 &&
        `${yazi('okunamayanBolumler')}: ${[...new Set(okunamayanlar.map(ad => yazi(BOLUM_ADLARI[ad])))].join(', ')}`,
      bozukSayisi > 0 && sayisi(yazi('okunamayanKayitlar'), bozukSayisi),
      yazi('devamEtmekIstediginizdenEminMisiniz'),
    ]
      .filter(Boolean)
      .join('\n\n'),
    kayitlar: [
      { ad: sayisi(yazi('sinavlar'), kayitlar.sinav.length) },
      { ad: sayisi(yazi('kagitlar'), kayitlar.kagit.length) },
      { ad: sayisi(yazi('ogrenciler'), kayitlar.ogrenci.length) },
    ],
    onayMetni: yazi('devamEt'),
  })
  const yerineGecer = onaylandi ? await yerineGecsinMi() : undefined
  // Compared with undefined, since false is a valid answer here: it means to add. Undefined comes
  // from a no to the first question or from closing the second.
  if (yerineGecer === undefined) {
    uyariGoster(yazi('iptalEdildi'))
    return false
  }
  await eskiVerileriYaz(kaynak, yerineGecer, calisma)
  olumluMesajGoster(yazi('eskiDataDonusturuldu'))
  return true
}
