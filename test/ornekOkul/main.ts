/**
 * Records and sheets without any screen, for tests and measurements in a browser: they call `veri` in the page.
 * Built into node_modules/.ornekOkul.
 */

import { eskiVerileriYaz, eskiYedekKaynagi } from '../../src/backup/eskiVeri/eskiVerileriAktar'
import { hepsiniSil } from '../../src/backup/veriIslemleri/tumVerileriSil'
import { artiklariSil, sahipsizResimleriSil } from '../../src/backup/yedek/artiklar'
import {
  bozugunYerineYukle,
  yedekGeriYukle,
  yedekOlustur,
} from '../../src/backup/yedek/yedeklemeHelper'
import { yerelYedekAl, yerelYedekler } from '../../src/backup/yedek/yerelYedek'
import { gorunumAyari, metinOlceklemeAyari } from '../../src/common/ayarlar/gorunumAyarlari'
import { Calisma } from '../../src/common/komut'
import { UygulamaYapilandirma } from '../../src/common/yapilandirma'
import { Toplu } from '../../src/db/dbTablo'
import { EsitlemeOlayIsleyici } from '../../src/db/esitlemeOlayIsleyici'
import * as kayitlar from '../../src/db/kayitlar'
import * as ogreticiKayitlari from '../../src/db/ogreticiKayitlari'
import { anaVeritabani } from '../../src/db/sqliteDb'
import { sonEsitlemeZamani, VeriDegisiklikServis } from '../../src/db/veriDegisiklikServis'
import { ciziciyiHazirla } from '../../src/document/belge'
import { cizelgeOlustur } from '../../src/document/calismaKitabi'
import { DosyaVerisi } from '../../src/document/dosyalar'
import { eokulSonucunuKaydet } from '../../src/eokul/iceAktarma/eokulSonucunuKaydet'
import { AnahtarDuzenleyici } from '../../src/exam/AnahtarDuzenleyici'
import * as anahtarDegisiklikleri from '../../src/exam/anahtarDegisiklikleri'
import { anahtarSatirlari } from '../../src/exam/anahtarDosyalari/anahtarTablosu'
import * as anahtarDosyalari from '../../src/exam/anahtarDosyalari/dosyaIsleri'
import { cevapAnahtariDosyasiYaz } from '../../src/exam/anahtarDosyalari/tpcaDosyasi'
import { kagitResimKokKlasoru } from '../../src/exam/kagitKaydi/kagitResimleri'
import * as notlar from '../../src/exam/notlar'
import { sinavVerileriniYukle } from '../../src/exam/sinavVerileriniYukle'
import { varsayilanOptikFormlar } from '../../src/form/builtIn/hazirFormlar'
import { ciktiSecenekleriOku } from '../../src/form/ciktiAyarlari/formCiktiAyarlari'
import { formCiktisiOlustur } from '../../src/form/output/formCiktisi'
import { tasarimDosyalariniAl } from '../../src/form/tasarimDosyasi/tasarimDosyalari'
import { tasarimMetni } from '../../src/form/tasarimDosyasi/tasarimMetni'
import { dilYukle } from '../../src/i18n/dilDosyalari'
import * as icerikTablolari from '../../src/model/icerikTablolari'
import { yeniKayit } from '../../src/model/tablo'
import * as tablolar from '../../src/model/tablolar'
import { dosyaSecici } from '../../src/platform/dosyaSecici'
import { kagitDosyalariOlustur } from '../../src/report/disariAktar/kagitDosyalari'
import { raporuHazirla } from '../../src/report/hazirRapor'
import { raporTurleri } from '../../src/report/kinds/raporTurleri'
import { raporDosyalariOlustur } from '../../src/report/output/raporCiktisi'
import { ciktiSecenekleriOku as raporCiktiSecenekleriOku } from '../../src/report/raporAyarlari'
import { raporSecenekleriOku } from '../../src/report/raporSecenekleriOku'
import { sinavRaporVerisiYukle } from '../../src/report/raporVerisiYukle'
import { sinavKumesiYukle } from '../../src/report/sinavKumesiYukle'
import { esitle } from '../../src/service/esitleme/appEsitlemeServis'
import { sifirlamayiNotEt } from '../../src/service/esitleme/sifirlama'
import { hesapOlustur } from '../../src/service/hesap/hesapIslemleri'
import { AyarDepo } from '../../src/store/ayarDepo'
import { kutuDeposunuBaslat, kutular } from '../../src/store/kutular'
import { yazmalariBekle } from '../../src/store/yazmalar'
import { durusOlc } from './durusOlc'
import { ornekEskiYedek } from './eskiYedek'
import * as ornekOkul from './ornekOkul'
import { ornekDenemelerEkle, ornekSinavEkle, ornekSinavlarEkle } from './ornekSinav'

/**
 * One flat object, so a test reaches accessors, tables and helpers alike as `veri.name`. Modules
 * spread here bring along all their exports, and a new export in them appears without a change in
 * this list. If two of them export the same name, the later one wins without an error, so check
 * for that before adding a spread. The two functions called ciktiSecenekleriOku, for forms and for
 * reports, show the case: the second is imported under the name raporCiktiSecenekleriOku so that
 * both fit in.
 */
export const hepsi = {
  ...kayitlar,
  ...ogreticiKayitlari,
  ...icerikTablolari,
  ...tablolar,
  ...ornekOkul,
  ornekDenemelerEkle,
  ornekSinavEkle,
  ornekSinavlarEkle,
  ...anahtarDegisiklikleri,
  ...notlar,
  ...anahtarDosyalari,
  anahtarSatirlari,
  cevapAnahtariDosyasiYaz,
  cizelgeOlustur,
  DosyaVerisi,
  dosyaSecici,
  tasarimDosyalariniAl,
  tasarimMetni,
  AnahtarDuzenleyici,
  artiklariSil,
  bozugunYerineYukle,
  durusOlc,
  eokulSonucunuKaydet,
  eskiVerileriYaz,
  eskiYedekKaynagi,
  hepsiniSil,
  sahipsizResimleriSil,
  ornekEskiYedek,
  yedekGeriYukle,
  yedekOlustur,
  yerelYedekAl,
  yerelYedekler,
  sinavVerileriniYukle,
  yeniKayit,
  Toplu,
  anaVeritabani,
  AyarDepo,
  kutuDeposunuBaslat,
  kutular,
  VeriDegisiklikServis,
  EsitlemeOlayIsleyici,
  UygulamaYapilandirma,
  esitle,
  hesapOlustur,
  sifirlamayiNotEt,
  sonEsitlemeZamani,
  Calisma,
  ciktiSecenekleriOku,
  ciziciyiHazirla,
  dilYukle,
  formCiktisiOlustur,
  gorunumAyari,
  kagitDosyalariOlustur,
  kagitResimKokKlasoru,
  metinOlceklemeAyari,
  raporCiktiSecenekleriOku,
  raporDosyalariOlustur,
  sinavKumesiYukle,
  raporSecenekleriOku,
  raporTurleri,
  raporuHazirla,
  sinavRaporVerisiYukle,
  varsayilanOptikFormlar,
  yazmalariBekle,
}
/**
 * Tells TypeScript about the global, with its type taken from the object itself, so the two can't
 * drift apart. It has to be `var`: a global declared with `let` or `const` is no property of
 * globalThis, and the assignment below wouldn't type-check. A test needs just the type, so it can
 * write `import type {}` from this module; that brings in the declaration and is erased at run
 * time, so none of the app's code is loaded into the test's own process.
 */
declare global {
  var veri: typeof hepsi
}
// Runs after all the imports above have been evaluated, so once `veri` exists, everything in it
// can be used; before that, a script in the page finds it undefined. A spread copies the values
// that the exports have at this moment, so an export that its module reassigns later would keep
// its old value here. State inside the modules is still shared, since the functions are the same
// ones: calls to `veri.rastgele` and to the sample makers all advance one sequence.
globalThis.veri = hepsi
