/*
 * Describes the form for one mark pattern to the shared `kayitFormu`; the pattern's text is both
 * its only field and its name.
 */
import { bosBirakilamazDogrula, enFazla, ilkHata } from '../../common/alanlar/dogrulama'
import { isaretDesenleri } from '../../db/kayitlar'
import { desenleriGetir } from '../../form/builtIn/standartVeriler'
import { kayitFormu } from '../../lists/KayitFormu'
import { yeniKayit } from '../../model/tablo'
import { type IsaretDeseni, isaretDeseniTablosu } from '../../model/tablolar'

export default kayitFormu<IsaretDeseni>(() => ({
  oge: 'desen',
  yeni: () => yeniKayit(isaretDeseniTablosu),
  ad: ({ desen }) => desen,
  alanlar: [
    { alan: 'desen', etiket: 'desen', dogrula: ilkHata(bosBirakilamazDogrula, enFazla(60)) },
  ],
  // Looks through what `desenleriGetir` gives, by exact text: 'ABC' and 'abc' are different
  // patterns.
  adiylaBul: async desen => (await desenleriGetir()).find(kayit => kayit.desen === desen),
  depo: isaretDesenleri,
}))
