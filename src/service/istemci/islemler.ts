import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { yazi } from '../../i18n/metinler'

/** What the teacher reads: a warning, or a dialog where it must be read before it goes on. */
type Soz = (() => string) | { readonly dialog: () => string }

/** One operation of the service. Result 1 is a success; 0, 2 and 14 say the same everywhere, see `islemIstegi`. */
export interface Islem {
  /** The group, and the number within it. */
  readonly s: number
  readonly i: number
  /** The place that answers it; the general one if not told. */
  readonly uc?: 'velmora'
  /** Carries the token of whoever is signed in. */
  readonly oturumlu?: true
  readonly kodlar?: Readonly<Record<number, Soz>>
  /** A result that tells, like 14, that the sign-in is no longer valid. */
  readonly oturumuBitiren?: number
  /** A result that isn't listed ends it without a word. */
  readonly digerleriSessiz?: true
  /** A result that isn't listed is a success too: what came with it tells how far it went. */
  readonly digerleriBasarili?: true
}

/** The service's own number of an app of the maker. */
const servisUygulamaKodu = (uygulamaNo: number): number => ({ 1: 50, 2: 51 })[uygulamaNo] ?? 0

export const kodUygulamayaAitDegilMetni = (): string =>
  yazi('taradiginizKodUygulamayaAitDegil', { aynen: UygulamaYapilandirma.gorunenAd })
const gecersizEposta = () => yazi('itemGecersiz', 'email')
const bulunamayanEposta = () => yazi('itemBulunamadi', 'email')
const gecersizSifre = () => yazi('itemGecersiz', 'sifre')
const hataliSifre = () => yazi('itemHatali', 'sifre')

/** What is asked about this app's own records. */
const uygulamaIslemi = <N extends number>(i: N) =>
  ({ s: servisUygulamaKodu(UygulamaYapilandirma.uygulamaNo), i, oturumlu: true }) as const
/** What students are told and given: only the app's own place knows it. */
const ogrenciIslemi = <N extends number>(i: N) =>
  ({ ...uygulamaIslemi(i), uc: 'velmora', digerleriBasarili: true }) as const

/** All that the service is asked, one line each. */
export const islemler = {
  cihazKaydet: { s: 1, i: 1 },
  cihazKontrol: { s: 1, i: 2, oturumuBitiren: 11 },

  mesajGonder: { s: 2, i: 1 },
  dosyaMesajiGonder: { s: 2, i: 2 },
  mesajlariGetir: { s: 2, i: 3 },
  okunduBildir: { s: 2, i: 4 },
  mesajDosyasiGetir: { s: 2, i: 8 },

  hesapOlustur: {
    s: 4,
    i: 1,
    kodlar: {
      10: gecersizEposta,
      11: { dialog: () => yazi('emailZatenMevcutBuHesaplaOturumAcabilirsiniz') },
      13: hataliSifre,
      15: gecersizSifre,
    },
  },
  girisYap: {
    s: 4,
    i: 2,
    kodlar: {
      10: gecersizEposta,
      12: () => yazi('itemBulunamadi', 'hesap'),
      13: hataliSifre,
      15: gecersizSifre,
    },
  },
  profilGuncelle: {
    s: 4,
    i: 3,
    oturumlu: true,
    digerleriSessiz: true,
    kodlar: { 11: () => yazi('itemZatenMevcut', 'email') },
  },
  sifreDegistir: {
    s: 4,
    i: 4,
    oturumlu: true,
    digerleriSessiz: true,
    kodlar: { 15: gecersizSifre },
  },
  sifirlamaKoduGonder: { s: 4, i: 5, oturumlu: true, kodlar: { 12: bulunamayanEposta } },
  sifreSifirla: {
    s: 4,
    i: 6,
    oturumlu: true,
    kodlar: {
      12: bulunamayanEposta,
      15: gecersizSifre,
      16: () => yazi('sifirlamaKoduSuresiDolmus'),
      17: () => yazi('sifirlamaKoduYanlis'),
    },
  },
  kodlaGiris: {
    s: 4,
    i: 8,
    oturumlu: true,
    digerleriSessiz: true,
    kodlar: {
      15: hataliSifre,
      18: {
        dialog: () => kodUygulamayaAitDegilMetni(),
      },
    },
  },
  hesabiSil: { s: 4, i: 9, oturumlu: true, digerleriSessiz: true },
  sifirlamaIsaretiGonder: { s: 4, i: 10, oturumlu: true },

  ogreticileriGetir: { s: 13, i: 1 },
  ogreticiDosyasiGetir: { s: 13, i: 2 },
  kullanimListesiGetir: { s: 15, i: 1 },

  verileriSifirla: { ...uygulamaIslemi(2), oturumuBitiren: 10 },
  ogrenciHesaplariniDogrula: ogrenciIslemi(3),
  ogrenciHesaplariOlustur: ogrenciIslemi(4),
  onlineSinavBildirimiGonder: ogrenciIslemi(6),
  ogrenciSifreleriniGuncelle: ogrenciIslemi(9),
} as const satisfies Record<string, Islem>
