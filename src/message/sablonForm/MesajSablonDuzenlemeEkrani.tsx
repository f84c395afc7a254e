/*
 * Defines the form in which a message template gets its name and its text, with a check for each.
 */
import { bosBirakilamazDogrula, enFazla, ilkHata } from '../../common/alanlar/dogrulama'
import { mesajSablonlari } from '../../db/kayitlar'
import { yazi } from '../../i18n/metinler'
import { kayitFormu } from '../../lists/KayitFormu'
import { yeniKayit } from '../../model/tablo'
import { type MesajSablon, mesajSablonTablosu } from '../../model/tablolar'
import { mesajSablonlariniGetir } from '../hazirSablonlar'
import { SablonGirisi } from '../MesajGirisi'

const EN_FAZLA_HARF = 64_000

const mesajDogrula = (metin: string | null | undefined) => {
  // Stops null, undefined and the empty text, so that the length below is read from a string.
  // Blanks alone pass.
  if (!metin) return yazi('itemBelirlemediniz', 'mesaj')
  // A length of exactly 64,000 passes and 64,001 is refused.
  return metin.length > EN_FAZLA_HARF
    ? yazi('itemEnFazlaMiktarOlabilir', 'mesaj', EN_FAZLA_HARF)
    : undefined
}

export default kayitFormu<MesajSablon>(() => ({
  oge: 'mesajSablon',
  yeni: () => yeniKayit(mesajSablonTablosu),
  ad: ({ ad }) => ad,
  alanlar: [
    {
      alan: 'ad',
      etiket: () => yazi('itemAd', 'mesajSablon'),
      dogrula: ilkHata(bosBirakilamazDogrula, enFazla(50)),
    },
    { alan: 'mesaj', etiket: 'mesaj', dogrula: mesajDogrula, Giris: SablonGirisi },
  ],
  // Compares names exactly: two that differ only in capitals are different templates.
  adiylaBul: async ad => (await mesajSablonlariniGetir()).find(sablon => sablon.ad === ad),
  depo: mesajSablonlari,
}))
