/*
 * Declares how sheets are read: each entry of taramaAyarlari is one row of the settings screen,
 * and taramaAyarGruplari puts their names under headings. An entry spreads a stored setting, made
 * by sinavAyari and read and written with an exam, and adds its title, icon and choices. Switches
 * get that second half from anahtar, and those stored the other way round pass through tersi. A
 * choice is kept by the value in its pair and not by its place, so doluKabulSiniri starts at 70.
 * Settings of the phone itself come from kameraAyari and take no exam.
 */
import AccessTimeOutlined from '@mui/icons-material/AccessTimeOutlined'
import BadgeOutlined from '@mui/icons-material/BadgeOutlined'
import CenterFocusStrongOutlined from '@mui/icons-material/CenterFocusStrongOutlined'
import ChecklistOutlined from '@mui/icons-material/ChecklistOutlined'
import ContentCopyOutlined from '@mui/icons-material/ContentCopyOutlined'
import FactCheckOutlined from '@mui/icons-material/FactCheckOutlined'
import FlareOutlined from '@mui/icons-material/FlareOutlined'
import GroupAddOutlined from '@mui/icons-material/GroupAddOutlined'
import HighQualityOutlined from '@mui/icons-material/HighQualityOutlined'
import KeyOffOutlined from '@mui/icons-material/KeyOffOutlined'
import NotificationsOutlined from '@mui/icons-material/NotificationsOutlined'
import PersonSearchOutlined from '@mui/icons-material/PersonSearchOutlined'
import RecordVoiceOverOutlined from '@mui/icons-material/RecordVoiceOverOutlined'
import RuleOutlined from '@mui/icons-material/RuleOutlined'
import SaveOutlined from '@mui/icons-material/SaveOutlined'
import TipsAndUpdatesOutlined from '@mui/icons-material/TipsAndUpdatesOutlined'
import TitleOutlined from '@mui/icons-material/TitleOutlined'
import TonalityOutlined from '@mui/icons-material/TonalityOutlined'
import { ayarSahipleri } from '../common/ayarlar/ayarSahipleri'
import { ilkDegisimdeAcikla } from '../common/ayarlar/ilkDegisimdeAcikla'
import type { AnahtarAyari, KaydiriciAyari, Metin, SecenekAyari } from '../common/ayarlar/katalog'
import { okumaYardimi } from '../common/okumaYardimi'
import { onayIste, uyariDialogGoster } from '../common/sorular/onayDialog'
import { sinavAyari } from '../exam/sinavAyari'
import type { DuzAnahtar } from '../i18n/anahtarlar'
import { yazi } from '../i18n/metinler'
import type { Sinav } from '../model/tablolar'
import { type Ayar, ayarlar } from '../store/ayar'
import { kameraKapanabilirMi } from './kameraKapanabilir'

/**
 * A function and not a text, so that the words are looked up when a row needs them; called here,
 * yazi would run once, while the module loads.
 */
const uyar = () => yazi('itemGoster', 'uyari')

/**
 * What a switch needs besides the stored setting. The members of Ayar are taken out because the
 * spread of sinavAyari or tersi brings them, and both halves together make up the AnahtarAyari
 * that satisfies checks below.
 */
type AcikKapali = Omit<AnahtarAyari<[sinav: Sinav]>, keyof Ayar<boolean>>
/**
 * Builds the shown half of a switch, with the same explanation whether it is on or off. The title
 * may also be a function, as in kitapcikKontrolu, while the explanation has to be a key.
 */
const anahtar = (baslik: Metin, aciklama: DuzAnahtar, Ikon: AcikKapali['Ikon']): AcikKapali => ({
  baslik,
  aciklama: { acik: aciklama, kapali: aciklama },
  Ikon,
})

/** Its stored value tells what is switched off. */
const tersi = (ayar: Ayar<boolean, [sinav: Sinav]>): Ayar<boolean, [sinav: Sinav]> => ({
  no: ayar.no,
  varsayilan: !ayar.varsayilan,
  // Reading and writing must both turn the value round, or a switch would show the opposite of
  // what was chosen. For kitapcikKontrolu the stored default is false, so it reads as true and the
  // check is on until somebody switches it off.
  oku: sinav => !ayar.oku(sinav),
  // Switching the row off calls this with false and stores true under the same number.
  yaz: (deger, sinav) => ayar.yaz(!deger, sinav),
  // The default comes in the sense of the row, so it is turned round for the stored setting, and
  // the result is wrapped again. With true, the inner setting gets false as its default, and the
  // wrapper shows that as true.
  varsayilanla: varsayilan => tersi(ayar.varsayilanla(!varsayilan)),
})

/**
 * These belong to the phone and not to an exam, which is why okunanKagitSayisi.oku() below is
 * called without one.
 */
const kameraAyari = ayarlar(ayarSahipleri.Kamera)
/** How many papers the camera has read on this phone, of all exams. It only grows. */
export const okunanKagitSayisi = kameraAyari(1, 0)
/** The notice that the phone may end the app when the camera opens was seen. */
export const kameraUyarisiOnaylandi = kameraAyari(4, false)

/**
 * Stands apart because kameraCozunurluk reads it with one of two defaults: 1, which is 480p in its
 * list, or 2, which is 720p, where kameraKapanabilirMi() says yes. The values are places in that
 * list, so a new size put between the others would change what stored numbers mean.
 */
const cozunurluk = sinavAyari(7, 1)

/** Who has read so many papers knows how it is done. */
const USTALIK = 100

/** The hints can only be switched off by those who don't need them. */
async function ipuclariKapansinMi(acik: boolean): Promise<boolean> {
  // Switching the hints on needs neither practice nor a question.
  if (acik) return true
  // Counts the papers of all exams, so practice gained with one exam also counts for the next,
  // although the switch itself is kept for each exam.
  const okunan = okunanKagitSayisi.oku()
  // With 99 papers the change is refused, and with 100 the question below is asked.
  if (okunan < USTALIK) {
    await uyariDialogGoster(yazi('buIslemIcinAdet1KagitOkunmaliAdet2Okudunuz', USTALIK, okunan))
    // Refuses the change, so the hints stay on.
    return false
  }
  // Also with enough practice the change has to be confirmed: the answer given here decides it.
  return onayIste({
    mesaj: `${yazi('buAyariDegistimenizOnerilmez')}\n\n${yazi('devamEtmekIstediginizdenEminMisiniz')}`,
    onayMetni: yazi('devamEt'),
  })
}
/**
 * Made once for the module and called by parlamaTespiti when the detection is switched off. The
 * help page about light on the sheet is handed over as a function, so it is not opened while the
 * module loads.
 */
const parlamayiAcikla = ilkDegisimdeAcikla(
  'parlamaAciklama',
  () => okumaYardimi('isikAltinda'),
  'ayrintilarIcinTiklayin',
)

/** How sheets are read, what is asked and told meanwhile, and what is stored. */
export const taramaAyarlari = {
  otomatikKaydet: {
    ...sinavAyari(9, true),
    ...anahtar('otomatikKaydet', 'otomatikKaydetAciklama', SaveOutlined),
  },
  otomatikEslestir: {
    ...sinavAyari(11, true),
    ...anahtar('otomatikEslestir', 'otomatikEslestirAciklama', PersonSearchOutlined),
  },
  okunanKagidiOgrencilereKaydet: {
    ...sinavAyari(10, true),
    ...anahtar(
      'okunanKagidiOgrencilereKaydet',
      'okunanKagidiOgrencilereKaydetAciklama',
      GroupAddOutlined,
    ),
  },
  bilgilerEksikIse: {
    ...sinavAyari(6, 0),
    baslik: 'bilgilerEksikIse',
    Ikon: BadgeOutlined,
    secenekler: [
      [0, uyar],
      [1, 'eksikBilgilerleKaydet'],
    ],
  },
  /** Seconds. */
  okumalarArasiBekleme: {
    ...sinavAyari(14, 4),
    baslik: 'okumalarArasiBeklemeSuresi',
    Ikon: AccessTimeOutlined,
    enAz: 1,
    enFazla: 10,
    // Gets the plain number of the slider, from 1 to 10, and puts the unit to it; what is stored
    // stays a number of seconds.
    degerMetni: saniye => yazi('adetItem', saniye, 'saniye'),
  },
  sinavAdi: {
    ...sinavAyari(8, 2),
    // The title is put together from two keys, which a single key can't express, so it is given as
    // a function.
    baslik: () => yazi('itemAd', 'sinav'),
    Ikon: TitleOutlined,
    secenekler: [
      [0, 'gosterme'],
      [1, 'ustteGoster'],
      [2, 'alttaGoster'],
    ],
  },
  cevapAnahtariniIsaretle: {
    ...sinavAyari(13, true),
    ...anahtar('cevapAnahtariniIsaretle', 'cevapAnahtariniIsaretleAciklama', FactCheckOutlined),
  },
  adSoyadSeslendir: {
    ...sinavAyari(19, false),
    ...anahtar('adSoyadSeslendir', 'adSoyadSeslendirAciklama', RecordVoiceOverOutlined),
  },
  puaniSeslendir: {
    ...sinavAyari(20, false),
    ...anahtar('puaniSeslendir', 'puaniSeslendirAciklama', RecordVoiceOverOutlined),
  },
  uyariSeslendir: {
    ...sinavAyari(21, true),
    ...anahtar('uyariSeslendir', 'uyariSeslendirAciklama', RecordVoiceOverOutlined),
  },
  okunduBildiriminiDetaylandir: {
    ...sinavAyari(27, false),
    ...anahtar(
      'okunduBildiriminiDetaylandir',
      'okunduBildiriminiDetaylandirAciklama',
      NotificationsOutlined,
    ),
  },
  kitapcikKontrolu: {
    ...tersi(sinavAyari(32, false)),
    ...anahtar(
      () => yazi('itemKontrolEt', 'kitapcikTuru'),
      'kitapcikTuruBosUyariAyariAciklama',
      FactCheckOutlined,
    ),
  },
  otomatikEslemeKontrolu: {
    ...tersi(sinavAyari(33, false)),
    ...anahtar(
      () => yazi('itemKontrolEt', 'otomatikEslestir'),
      'otomatikEslemeKontrolAciklama',
      FactCheckOutlined,
    ),
  },
  yonlendirmeUyarilari: {
    ...sinavAyari(34, true),
    ...anahtar('yonlendirmeUyarilari', 'formOkunamadiAyarAciklama', TipsAndUpdatesOutlined),
    degismedenOnce: ipuclariKapansinMi,
  },
  kameraCozunurluk: {
    ...cozunurluk,
    // Where the camera may end the app, it begins with larger pictures.
    oku: (sinav: Sinav) =>
      (kameraKapanabilirMi() ? cozunurluk.varsayilanla(2) : cozunurluk).oku(sinav),
    baslik: 'kameraCozunurluk',
    Ikon: HighQualityOutlined,
    secenekler: ['240p', '480p', '720p', '1080p', '2160p', 'max'].map(
      (ad, sira): [number, () => string] => [sira, () => ad],
    ),
    degismedenOnce: ilkDegisimdeAcikla('kameraCozunurlukOkumadaEtkiliDegil', () =>
      okumaYardimi('dogrularVeYanlislar'),
    ),
  },
  parlamaTespiti: {
    ...sinavAyari(23, true),
    ...anahtar('parlamaTespitEt', 'parlamaTespitEtAciklama', FlareOutlined),
    // Switching on goes through at once, as the left side is already true. Only switching off
    // reaches parlamayiAcikla, whose answer then counts.
    degismedenOnce: async (acik: boolean) => acik || parlamayiAcikla(),
  },
  birdenFazlaSecenek: {
    ...sinavAyari(4, 1),
    baslik: 'birdenFazlaSecenekIsaretleme',
    Ikon: ChecklistOutlined,
    secenekler: [
      [0, 'bosBirak'],
      [1, uyar],
    ],
  },
  ayniNumaraliKagitlar: {
    ...sinavAyari(5, 0),
    baslik: 'ayniNumaraliKagitlar',
    Ikon: ContentCopyOutlined,
    secenekler: [
      [0, uyar],
      [2, 'farkliKaydet'],
      [1, 'oncekiniGuncelle'],
    ],
  },
  odaklamaKontrolu: {
    ...sinavAyari(25, 1),
    baslik: 'odaklamaKontrolu',
    Ikon: CenterFocusStrongOutlined,
    secenekler: [
      [0, 'devreDisi'],
      [1, 'normal'],
      [2, 'iyi'],
      [3, 'cokIyi'],
      [4, 'yuksek'],
      [5, 'cokYuksek'],
    ],
  },
  cevaplanmayanSorular: {
    ...sinavAyari(28, 0),
    baslik: 'cevaplanmayanSorular',
    Ikon: RuleOutlined,
    secenekler: [
      [0, 'hicBirSeyYapma'],
      [1, uyar],
    ],
  },
  /** Percent of a bubble. */
  doluKabulSiniri: {
    ...sinavAyari(30, 70),
    baslik: 'doluKabulEdilmeSiniri',
    Ikon: TonalityOutlined,
    secenekler: [
      [80, 'tamamenIsaretli'],
      [70, 'normalIsaretli'],
      [60, 'yarimIsaretli'],
      [50, 'azIsaretli'],
      [40, 'cokAzIsaretli'],
    ],
    degismedenOnce: ilkDegisimdeAcikla('doluKabulEdilmeSiniriUyari'),
  },
  cevapAnahtariYoksa: {
    ...sinavAyari(31, 1),
    baslik: 'cevapAnahtariYoksa',
    Ikon: KeyOffOutlined,
    secenekler: [
      [0, 'hicBirSeyYapma'],
      [1, uyar],
    ],
  },
} as const satisfies Record<
  string,
  SecenekAyari<[sinav: Sinav]> | AnahtarAyari<[sinav: Sinav]> | KaydiriciAyari<[sinav: Sinav]>
>

/**
 * The literal keys survive because the object is declared with satisfies and not with a type of
 * its own. A misspelt name in the groups below therefore fails to compile, but a setting that is
 * left out of them does not: it merely has no row.
 */
type TaramaAyari = keyof typeof taramaAyarlari
/** In the order of their screen, under the headings there. */
export const taramaAyarGruplari: readonly (readonly [DuzAnahtar, readonly TaramaAyari[]])[] = [
  [
    'kaydetmeAyarlari',
    [
      'otomatikKaydet',
      'otomatikEslestir',
      'okunanKagidiOgrencilereKaydet',
      'ayniNumaraliKagitlar',
      'bilgilerEksikIse',
      'birdenFazlaSecenek',
      'cevaplanmayanSorular',
      'cevapAnahtariYoksa',
    ],
  ],
  [
    'bilgilendirmeAyarlari',
    [
      'okumalarArasiBekleme',
      'sinavAdi',
      'cevapAnahtariniIsaretle',
      'adSoyadSeslendir',
      'puaniSeslendir',
      'uyariSeslendir',
      'okunduBildiriminiDetaylandir',
      'kitapcikKontrolu',
      'otomatikEslemeKontrolu',
      'yonlendirmeUyarilari',
    ],
  ],
  ['kameraAyarlari', ['kameraCozunurluk', 'parlamaTespiti', 'odaklamaKontrolu', 'doluKabulSiniri']],
]

/** Whether a paper without a class is incomplete. Has no row. */
export const sinifGerekliAyari = sinavAyari(12, false)
/** That light on the sheet may spoil its reading need not be explained again. */
export const parlamaBiliniyorAyari = sinavAyari(26, false)
/** Has no row; the reader is told whether it is 0. */
export const ayar35 = sinavAyari(35, 0)
