import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { ayarlar, uygulamaAyari } from '../../store/ayar'

const anaSayfaAyari = ayarlar(ayarSahipleri.AnaSayfa)

/** What home has asked already. Times are Unix seconds, 0 for never. */
export const baslangicAyarlari = {
  ilkKullanimZamani: anaSayfaAyari(1, 0),
  sonKullanimZamani: anaSayfaAyari(3, 0),
  yardimVideoDaveti: anaSayfaAyari(8, false),
  ogretmenMi: anaSayfaAyari(9, false),
  nasilKullanilirSoruldu: anaSayfaAyari(10, false),
  hesapOlusturSayisi: anaSayfaAyari(11, 0),
  /** As it was at the last start: home is drawn before the records can be asked. */
  kagitYok: anaSayfaAyari(12, true),

  verilenPuan: uygulamaAyari(14, 0),
  sonDegerlendirmeZamani: uygulamaAyari(15, 0),
  sonDegerlendirmeIstemZamani: uygulamaAyari(16, 0),
  paylasimSoruldu: uygulamaAyari(17, 0),
  digerUygulamalarSoruldu: uygulamaAyari(26, 0),
  /** Whether home shows the way to the guide as long as there are no papers. */
  nasilKullanilirBandi: uygulamaAyari(25, true),
}
