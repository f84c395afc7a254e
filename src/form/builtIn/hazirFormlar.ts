/*
 * Builds complete form records from the short descriptions in `FORMLAR`. `varsayilanOptikFormlar`
 * gets the lesson names once and picks an alphabet for each form; `formuKur` then takes the areas
 * of the answer key, labels them and adds those for the student. Nothing is stored here, so texts
 * are made anew in the current language with each call.
 */
import { yazi } from '../../i18n/metinler'
import { yeniKayit } from '../../model/tablo'
import { type OptikForm, optikFormTablosu } from '../../model/tablolar'
import { alanTurleri, DIKEY, YATAY } from '../alanOlculeri'
import { varsayilanDersListesi } from './hazirDersler'
import { type Alfabe, alfabeGetir, alfabeler, RAKAMLAR, SINIF_SEMBOLLERI } from './hazirDesenler'
import { A7, alanKur, FORMLAR, hazirAnahtarFormu, OLAGAN_YERLER } from './hazirFormTarifleri'

function formuKur(no: number, alfabe: Alfabe, dersAdlari: string[]): OptikForm {
  const { ad, denemeType = 0, adSoyad, yerler = OLAGAN_YERLER, cevaplar } = FORMLAR[no - 1]!
  // The first area of the key is the booklet; the others must stand in the order of `cevaplar`, as
  // they are paired by index below.
  const { alanlar: anahtarAlanlari, ...form } = hazirAnahtarFormu(no)!
  const [kitapcik, ...cevapAlanlari] = anahtarAlanlari
  const minikMi = form.kagitType === A7

  // The booklet stays at index 0. On A7 its label is cut to the first character, or is empty if
  // the text is.
  const alanlar = [
    { ...kitapcik!, etiket: minikMi ? ([...yazi('kitapcik')][0] ?? '') : yazi('kitapcik') },
    alanKur(minikMi ? [1, 0] : yerler.numara, alanTurleri.numara, {
      bloktakiVeriSayisi: 4,
      desen: RAKAMLAR,
      etiket: yazi('ogrenciNumara'),
      yonType: minikMi ? DIKEY : YATAY,
    }),
  ]
  if (adSoyad) {
    const [bloktakiVeriSayisi, x, y] = adSoyad
    alanlar.push(
      alanKur(yerler.sinif, alanTurleri.sinif, {
        bloktakiVeriSayisi: 4,
        desen: SINIF_SEMBOLLERI,
        etiket: yazi('sinif'),
      }),
      alanKur([x, typeof y === 'number' ? y : y[alfabe]], alanTurleri.adSoyad, {
        bloktakiVeriSayisi,
        desen: alfabeler[alfabe],
        etiket: yazi('adSoyad'),
      }),
    )
  }
  // A title of its own wins over the lesson's name; without a lesson the general text is used.
  // Lesson 1 is at index 0.
  for (const [i, [dersId, , , , ekler]] of cevaplar.entries()) {
    const etiket = ekler?.baslik ?? (dersId ? dersAdlari[dersId - 1]! : yazi('cevaplar'))
    alanlar.push({ ...cevapAlanlari[i]!, etiket })
  }
  return {
    ...yeniKayit(optikFormTablosu, {
      ...form,
      id: no,
      ad: typeof ad === 'string' ? ad : ad(yazi),
      denemeType,
      olusturulmaType: 1,
    }),
    alanlar,
    bilgilendirmeAlanlari: [],
  }
}

/**
 * All ready-made forms, in the order of their numbers, with texts in the app's language. `alfabesi` tells with
 * which letters a form was printed, if it was.
 */
export function varsayilanOptikFormlar(
  alfabesi: (formNo: number) => Alfabe | undefined = () => undefined,
): OptikForm[] {
  const dersAdlari = varsayilanDersListesi().map(({ ad }) => ad)
  // Form 1 is at index 0. `optikFormBulId` relies on this order when it reads index `id - 1`.
  return FORMLAR.map((_, sira) =>
    formuKur(sira + 1, alfabesi(sira + 1) ?? alfabeGetir(), dersAdlari),
  )
}
