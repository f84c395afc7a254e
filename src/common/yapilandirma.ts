/** What names the app to the outside. Addresses are set when the app is published; links to an empty one are hidden. */
export const UygulamaYapilandirma = {
  uygulamaNo: 1,
  gorunenAd: 'Velmora',
  surum: __SURUM__,
  uygulamaKimligi: '',
  webSunucusu: '',
  yardimSayfasiAdresi: '',
  videoListesiAdresi: '',
  excelSablonSayfasiAdresi: '',
  /** Until it has one, no line leads to the video. */
  hizliFormVideosuAdresi: '',
  /** 32 and 16 characters. All phones with this app share them, so they protect nothing: see `metinSifresi`. */
  metinAnahtari: 'Velmora-tasarim-ve-cevap-dosyasi',
  metinVektoru: '2604197318052746',
}
