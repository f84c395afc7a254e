/** Another app of the same maker. */
export interface DigerUygulama {
  /** Its number among them. */
  no: number
  ad: string
  aciklama: string
  simge: string
  androidMagazaAdresi?: string | undefined
  appleMagazaAdresi?: string | undefined
}
/** What a help video shows. */
export type YardimVideosu =
  | 'eokuldanEkle'
  | 'exceldenEkle'
  | 'gelismisFormIleEkle'
  | 'manuelEkle'
  | 'formuDisariAktar'
  | 'sinavOlustur'
  | 'cevapAnahtari'
  | 'kagitlariOku'
  | 'raporlar'
type YardimVideoSeti = { readonly [V in YardimVideosu]?: string }

const varsayilan = {
  uygulamaNo: 1,
  gorunenAd: 'Velmora',
  surum: __SURUM__,
  webSunucusu: '',
  yardimSayfasiAdresi: '',
  videoListesiAdresi: '',
  destekEpostasi: '',
  /** The app's own pages in the stores. */
  androidMagazaAdresi: '',
  appleMagazaAdresi: '',
  youtubeAdresi: '',
  instagramAdresi: '',
  telegramAdresi: '',
  facebookAdresi: '',
  twitterAdresi: '',
  tiktokAdresi: '',
  linkedinAdresi: '',
  digerUygulamalar: [] as readonly DigerUygulama[],
  excelSablonSayfasiAdresi: '',
  guvenSmsSayfasiAdresi: '',
  topluSmsVideosuAdresi: '',
  /** Until it has one, no line leads to the video. */
  hizliFormVideosuAdresi: '',
  /** The addresses of the how-to guide's videos, by language. */
  yardimVideolari: { tr: {}, es: {}, ar: {}, fr: {}, pt: {}, id: {}, diger: {} } as Readonly<
    Record<string, YardimVideoSeti>
  >,
  /** An overview of the whole app, in Turkish and for all others. */
  temelKullanimVideolari: { tr: '', diger: '' },
  /** 32 and 16 characters. All phones with this app share them, so they protect nothing: see `metinSifresi`. */
  metinAnahtari: 'Velmora-tasarim-ve-cevap-dosyasi',
  metinVektoru: '2604197318052746',
  /**
   * Of the service that keeps accounts, the same records on every phone, and messages. Without it the app asks nothing.
   * `/tasiyici/velmora` is the way through the app's own server.
   */
  servisAdresi: '',
  /** Questions, tours and buttons that come by themselves. Without them nothing stands between a teacher and the app. */
  kendiligindenYardim: true,
  /** The public key by which browsers know the service's push messages. Without it there are none. */
  bildirimAnahtari: '',
  /** Where students get the app in which they take exams. */
  zorvikAndroidMagazaAdresi: '',
  zorvikAppleMagazaAdresi: '',
  /** Whence the fonts of reports come, whole and with a few letters for a sample, and where they can be looked at. */
  yaziTipiSunucusu: 'https://fonts.gstatic.com/s/',
  yaziTipiOrnekleri: 'https://fonts.googleapis.com/css2',
  yaziTipiKatalogu: 'https://fonts.google.com/',
  /** Google gives it to whoever publishes the app. Without it nobody can sign in there. */
  googleIstemciNo: '',
  googleGirisAdresi: 'https://accounts.google.com/o/oauth2/v2/auth',
  googleDriveAdresi: 'https://www.googleapis.com',
  /** Of the ministry's school system: its pages, its records, and where one signs in with e-Devlet. */
  eokulAdresi: '',
  eokulKayitAdresi: '',
  eokulIkinciAdresi: '',
  mebbisAdresi: '',
}
declare global {
  var velmoraYapilandirma: Partial<typeof varsayilan> | undefined
}

/**
 * What names the app to the outside. Addresses are set when the app is published, here or without a new build by a
 * script in index.html: `velmoraYapilandirma = { … }`. Links to an empty one are hidden.
 */
export const UygulamaYapilandirma = { ...varsayilan, ...globalThis.velmoraYapilandirma }
