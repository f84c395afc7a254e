/*
 * Works out at compile time which text keys exist and which values each one takes. The keys come
 * from the two Turkish files, imported as types only, so no text is bundled through here. The
 * table of groups is checked against those keys but keeps its literal types, and the types below
 * it read them back: from a key to its placeholders, and from these to a tuple of values of the
 * same length. Only the table exists at run time, where it also tells the order of the
 * placeholders and the case of the finished text.
 */
import type ortak from '../../public/assets/_standart/dil/tr.json'
import type uygulama from '../../public/assets/dil/tr.json'

/** Without the whole sentences, which belong to one language. */
export type Anahtar = Exclude<keyof typeof ortak | keyof typeof uygulama, `${string}.${string}`>

/**
 * One row for all keys that share their placeholders, the order of these and the case. Order
 * matters: `adetItemEklendi` takes the count first and `itemAdet` takes it second, so they stand
 * in different rows. A key belongs in one row only, since with two its values would be typed as
 * either list, and the compiler doesn't report the repetition.
 */
interface SablonGrubu {
  /** Placeholders, in the order in which `yazi` takes their values. */
  yerler: readonly string[]
  /** The case of the finished text: a sentence, Every Word, or as it stands. */
  bicim: 'cumle' | 'baslik' | 'aynen'
  /** Counts are written in the chosen numerals, unless they stand in Western digits for good. */
  latinRakam?: true
  /**
   * A misspelt key doesn't compile, nor does one with a dot. A text with placeholders that is
   * missing here does compile, but counts as a plain one that takes no values; the test of the
   * language files finds it.
   */
  anahtarlar: readonly Anahtar[]
}

/** The texts with placeholders. */
export const sablonGruplari = [
  {
    yerler: ['_item'],
    bicim: 'cumle',
    anahtarlar: [
      'itemZatenMevcut',
      'itemBulunmuyor',
      'itemSecmediniz',
      'itemEklendi',
      'itemEklenemedi',
      'itemSilindi',
      'itemSilinecek',
      'itemGuncellendi',
      'itemGuncellenemedi',
      'itemBulunamadi',
      'itemBelirlemediniz',
      'itemOlusturuluyor',
      'itemKullanmayin',
      'itemKaldirilacak',
      'itemDegisecek',
      'itemSutunuAlinmayacak',
      'itemKontrolEt',
      'itemKontrolunuDevreDisiBirakmakIstermisiniz',
      'itemBosBirakildi',
      'itemAltindaOgrencilerVar',
      'itemAlanaSigmiyor',
      'sistemItemDegistirilemez',
      'itemIcinSinavSecmelisiniz',
      'zorvikAciklama',
      'onlineSinavAciklama',
      'onlineSinavPaylasimAciklama',
      'ogrencilerinZorvikHesabiOlmali',
      'zorvikHesapOlusturmaUyarisi',
      'onlineSinavTanimlaZorvikHesapYokUyari',
      'ogrencilereZorvikEmailAdresiGirin',
      'zorvikIlePaylas',
      'driveYedegiDegisecek',
      'driveYedegiYok',
      'driveDolu',
      'harflerYazilamaz',
    ],
  },
  {
    yerler: ['_item'],
    bicim: 'baslik',
    anahtarlar: [
      'yeniItem',
      'itemTarihi',
      'itemBilgileri',
      'itemOlustur',
      'itemGonder',
      'itemGecersiz',
      'itemHatali',
      'itemGuncelle',
      'itemAyarlari',
      'itemSayisi',
      'itemIslemleri',
      'itemSec',
      'itemEkle',
      'itemBoyutu',
      'itemTuru',
      'itemRengi',
      'itemKoyulugu',
      'minimumItem',
      'itemUzunluk',
      'itemIceAktar',
      'standartItem',
      'secilenItem',
      'itemAd',
      'itemGoster',
      'toplamItem',
      'itemRaporlari',
      'itemDegistir',
      'itemHarfSayisi',
      'itemBazli',
      'itemDosyasindanOku',
      'itemAlani',
      'itemDesen',
    ],
  },
  {
    yerler: ['_adet', '_item'],
    bicim: 'cumle',
    anahtarlar: [
      'adetItemEklendi',
      'adetItemSilinecek',
      'adetItemGuncellendi',
      'enAzAdetItemSecmelisiniz',
      'adetItemYeniListedeBulunmuyorSilmekIstermisiniz',
    ],
  },
  {
    yerler: ['_item', '_adet'],
    bicim: 'cumle',
    anahtarlar: ['itemAdet', 'itemAdetKarakterdenOlusmalidir'],
  },
  {
    yerler: ['_item', '_adet', '_parent'],
    bicim: 'cumle',
    anahtarlar: ['itemAdetParentIcindeKullaniliyor'],
  },
  { yerler: ['_item', '_miktar'], bicim: 'cumle', anahtarlar: ['itemEnFazlaMiktarOlabilir'] },
  {
    yerler: ['_adet'],
    bicim: 'cumle',
    anahtarlar: [
      'adetYapidi',
      'adetCiftBulundu',
      'adetKezDahaOnaylamalisiniz',
      'adetOgrencininNumarasiYok',
      'adetOgrenciyeBildirimGonderilecek',
      'duzeltmeAdedYanlisDogruyuGotursun',
      'standartAdetSoru',
      'gelismisAdetSoru',
      'adetOgrenciYeniListedeYokSilinsinmi',
      'adetOgrenciSilindi',
      'adetKagitKaydedilmedi',
      'adetYildiz',
      'grupVeAltindakiAdetSinavSilinecek',
    ],
  },
  {
    yerler: ['_adet'],
    bicim: 'aynen',
    anahtarlar: [
      'enFazlaAdetKarakterOlabilir',
      'sinavlardaDahaCokSoruVar',
      'adetOgrencininKagidiVar',
      'adetKagitYenidenDegerlendirildi',
    ],
  },
  { yerler: ['_item'], bicim: 'aynen', anahtarlar: ['itemDogru', 'itemIleTasinir'] },
  { yerler: ['_adet', '_item'], bicim: 'aynen', anahtarlar: ['adetItem'] },
  { yerler: ['_adet'], bicim: 'baslik', anahtarlar: ['adetSecenek'] },
  { yerler: ['_uygulama'], bicim: 'cumle', anahtarlar: ['taradiginizKodUygulamayaAitDegil'] },
  { yerler: ['_soru'], bicim: 'baslik', anahtarlar: ['soruGuncelle'] },
  { yerler: ['_soru', '_kitapcik'], bicim: 'cumle', anahtarlar: ['soruKitapciktaKacinciSoru'] },
  {
    yerler: ['_kitapcik', '_adet'],
    bicim: 'cumle',
    anahtarlar: ['kitapcikAdedEslemeSilinecek', 'kitapcikAdedCevapSilinecek'],
  },
  {
    yerler: ['_kitapcik'],
    bicim: 'cumle',
    anahtarlar: ['kitapcikKitapcikEslestirilemez', 'kitapcikCevaplariDegisecek'],
  },
  { yerler: ['_form', '_adet'], bicim: 'cumle', anahtarlar: ['formEnfazlaAdetSoruyuDestekliyor'] },
  {
    yerler: ['_formAdlari'],
    bicim: 'cumle',
    anahtarlar: ['dersListedekiFormlardaKullaniliyor'],
  },
  { yerler: ['_ogrenci'], bicim: 'cumle', anahtarlar: ['ogrenciSonuclariAsagidadir'] },
  {
    yerler: ['_alan1', '_alan2'],
    bicim: 'cumle',
    anahtarlar: ['alan1alan2UstUsteGeldi', 'alan1alan2ArasindaBoslukBirakin'],
  },
  {
    yerler: ['_adet1', '_adet2'],
    bicim: 'cumle',
    latinRakam: true,
    anahtarlar: ['buIslemIcinAdet1KagitOkunmaliAdet2Okudunuz'],
  },
] as const satisfies readonly SablonGrubu[]

/**
 * The union of the rows with their literal keys, which `as const` preserves. Were the table
 * annotated as `SablonGrubu[]` instead, the keys of each row would widen to every `Anahtar`, and
 * no plain key would be left.
 */
type Grup = (typeof sablonGruplari)[number]
/**
 * Finds the placeholders of a key by trying each row: G is a type parameter so that the condition
 * is applied to the rows one by one, and those without the key yield never, which vanishes from
 * the union. `adetItem` gives `readonly ['_adet', '_item']`, and a key without placeholders gives
 * never. G is not meant to be passed.
 */
type YerlerOf<K, G = Grup> = G extends { yerler: infer Y; anahtarlar: readonly (infer A)[] }
  ? K extends A
    ? Y
    : never
  : never
/** The keys of the texts without placeholders. */
export type DuzAnahtar = Exclude<Anahtar, Grup['anahtarlar'][number]>

/**
 * What stands in a placeholder: a word of the app by its key, so that a language can say it in its own case or
 * gender; a text with its own values; a count; or what the teacher typed, which stands as typed.
 */
export type Deger =
  DuzAnahtar | readonly [Anahtar, ...Deger[]] | number | { readonly aynen: string }

/**
 * Mapping over a tuple keeps its length, so `readonly ['_adet', '_item']` becomes `readonly
 * [Deger, Deger]`. For never the result would be never, not an empty list. That is why `Degerler`
 * handles that case first, with both sides wrapped in a tuple to keep never from being distributed
 * away.
 */
type DegerDizisi<Y> = Y extends readonly unknown[] ? { [I in keyof Y]: Deger } : []

/** One value for each placeholder of the text. */
export type Degerler<K extends Anahtar> = [YerlerOf<K>] extends [never]
  ? readonly []
  : DegerDizisi<YerlerOf<K>>
