/*
 * Writes the message templates that come with the app and describes them to the functions for
 * standard records. The texts are put together from translated words and tags that are filled in
 * for each paper later. `standartSablonlar` joins these templates with the teacher's own, and
 * `sablonListesiniOku` is the way to read them that also fills an empty list.
 */
import * as db from '../db/kayitlar'
import { hepsiniYukle, type StandartTuru, standartKayitEkle } from '../form/builtIn/standartVeriler'
import { yazi } from '../i18n/metinler'
import { dilTurkceMi } from '../i18n/yerel'
import { yeniKayit } from '../model/tablo'
import { type MesajSablon, mesajSablonTablosu } from '../model/tablolar'
import { alanBasligi, alanEtiketi, type SutunTuru } from './mesajAlanlari'

// The blank before a comma goes when a template is filled.

/** Before what the student has reached. */
const hitap = () =>
  `${yazi('sayinVelimiz')} ${yazi('ogrenciSonuclariAsagidadir', { aynen: alanEtiketi('adSoyad') })} `
/**
 * Stops in the middle of a sentence, without a blank at the end: whatever follows must begin with
 * one, as " sınavından" and " sınavında" do.
 */
const turkceHitap = () =>
  `Sayın velimiz , öğrenciniz ${alanEtiketi('adSoyad')} , ${alanEtiketi('sinavTarihi')} tarihinde yapılan ${alanEtiketi('sinavAdi')}`

/** With this all of them begin. */
export const sablonBasi = (): string => (dilTurkceMi() ? turkceHitap() : hitap())

/**
 * One line of a message: heading, tag and line break. `onEk` has to bring its own blank at the
 * end.
 */
const satir = (tur: SutunTuru, onEk = '') => `${onEk}${alanBasligi(tur)}: ${alanEtiketi(tur)} \n`

const basitMesaj = () =>
  dilTurkceMi()
    ? `${turkceHitap()} sınavından ${alanEtiketi('puan')} puan almıştır. Bilginize`
    : `${hitap()} \n${yazi('puan')}: ${alanEtiketi('puan')}`

/**
 * What a message tells beyond the totals; with neither set it holds just the common lines.
 */
interface Icerik {
  readonly dersler?: 'dersNetleriOzet' | 'dersNetleriDetayli'
  readonly kazanimlar?: true
}

/**
 * When results by lesson are included, the lines after them begin with `toplam`, so that the net
 * of the whole exam is not taken for that of a lesson. Parts that do not apply are empty texts and
 * vanish in the join, which adds nothing between the parts: each line break is written out.
 */
function sonucMesaji({ dersler, kazanimlar }: Icerik): string {
  const toplam = dersler ? `${yazi('toplam')} ` : ''
  return [
    dilTurkceMi()
      ? `${turkceHitap()} sınavında aşağıdaki sonuçları elde etmiştir. Bilginize\n\n`
      : hitap(),
    dersler ? `\n\n${satir(dersler)}\n` : '\n',
    satir('dogru', toplam),
    satir('yanlis', toplam),
    satir('bos', toplam),
    satir('net', toplam),
    dersler ? '\n' : '',
    satir('puan', toplam),
    '\n',
    kazanimlar ? `\n${satir('kazanimAnaliz')}\n` : '',
    satir('siralama'),
    satir('sinavaKatilanOgrenciSayisi'),
  ].join('')
}

/** The templates that come with the app, in its language. Their places are stored. */
export const standartMesajSablonlari = (): MesajSablon[] =>
  [
    [yazi('basit'), basitMesaj()],
    [yazi('detayli'), sonucMesaji({})],
    [yazi('dersSonuclariOzet'), sonucMesaji({ dersler: 'dersNetleriOzet' })],
    [yazi('dersSonuclariDetayli'), sonucMesaji({ dersler: 'dersNetleriDetayli' })],
    [`${yazi('ders')} ${yazi('kazanimAnaliz')}`, sonucMesaji({ kazanimlar: true })],
  ].map(([ad, mesaj], sira) =>
    yeniKayit(mesajSablonTablosu, { id: sira + 1, ad, mesaj, olusturulmaType: 1 }),
  )

/**
 * `hazirlar` is the function itself, so the texts are built in the language in use when it is
 * called, not when this module loads. The ids come from the places in that list, 1 for the basic
 * template up to 5: a new one belongs at the end, or the ids of the others would shift.
 */
export const standartSablonlar: StandartTuru<MesajSablon> = {
  turler: [4],
  hazirlar: standartMesajSablonlari,
  kendiKayitlari: () => db.mesajSablonlari.sorgula(),
  adi: ({ ad }) => ad,
}

/**
 * Reads without adding anything, so the result can be empty; `sablonListesiniOku` deals with that
 * case.
 */
export const mesajSablonlariniGetir = (): Promise<MesajSablon[]> => hepsiniYukle(standartSablonlar)

/** Nobody begins with an empty list. */
export async function sablonListesiniOku(): Promise<MesajSablon[]> {
  // A single template left is enough to return here, which is why a deleted one does not come back
  // by itself. Only with none at all are the ready ones added, and the list is then read once more
  // to return what is stored.
  const sablonlar = await mesajSablonlariniGetir()
  if (sablonlar.length > 0) return sablonlar
  await standartKayitEkle(standartSablonlar)
  return mesajSablonlariniGetir()
}
