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
}
