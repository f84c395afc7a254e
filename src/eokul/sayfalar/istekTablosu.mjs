// @ts-check
// Read as it is by the app, by its server and by the bookmark: each passes on these requests and no others.

/** @typedef {'ilkOgretim' | 'lise'} OkulSeviyesi */

/** The pages of each school level. */
export const OgrenciSayfaAdresleri = /** @type {const} */ ({
  ilkOgretim: {
    baslangic: '/ilkOgretim/OGR/IOG00001.aspx',
    liste: '/ilkOgretim/OGR/IOG01001.aspx',
    kayitSorgusu: '/ilkOgretim/OGR/IOG01001.aspx/GetKayitlar',
    notBaslangici: '/ilkOgretim/OKL/IOK00001.aspx',
    hizliNot: '/ilkOgretim/OKL/IOK10007.aspx',
    babaBilgileri: '/ilkOgretim/OGR/IOG02005.aspx',
    anneBilgileri: '/ilkOgretim/OGR/IOG02006.aspx',
    cinsiyet: '/IlkOgretim/OGR/IOG02003.aspx',
    /** The photo of the student whose link was opened last. */
    resim: '/ilkOgretim/OKL/OKLResimGoster.aspx',
    /** Followed by a TC identity number. */
    resimListesi: '/ilkOgretim/OKL/OKLResimGosterListe.aspx?dataTC=',
  },
  lise: {
    baslangic: '/OrtaOgretim/OGR/OOG00001.aspx',
    liste: '/OrtaOgretim/OGR/OOG01001.aspx',
    kayitSorgusu: '/OrtaOgretim/OGR/OOG01001.aspx/GetKayitlar',
    notBaslangici: '/OrtaOgretim/OKL/OOK00001.aspx',
    hizliNot: '/OrtaOgretim/OKL/OOK07003.aspx',
    babaBilgileri: '/OrtaOgretim/OGR/OOG02005.aspx',
    anneBilgileri: '/OrtaOgretim/OGR/OOG02006.aspx',
    cinsiyet: '/OrtaOgretim/OGR/OOG02003.aspx',
    resim: '/OrtaOgretim/OKL/OKLResimGoster.aspx',
    resimListesi: '/OrtaOgretim/OKL/OKLResimGosterListe.aspx?dataTC=',
  },
})

export const ANA_SAYFA = '/Main.aspx'

/** Of the sign-in with a password, which only the server passes on. */
export const GirisAdresleri = /** @type {const} */ ({
  guvenlikKodu: '/logineOkul.aspx/generateCaptcha',
  giris: '/logineOkul.aspx/EokulGiris',
  mebAnahtar: '/logineOkul.aspx/MebAnahtar',
})

/** Of every page that is posted back. A filled one of the last two would press a button, such as the one that saves. */
const SAYFA_ALANLARI = [
  '__VIEWSTATE',
  '__VIEWSTATEGENERATOR',
  '__VIEWSTATEENCRYPTED',
  '__EVENTVALIDATION',
  '__LASTFOCUS',
  '__SCROLLPOSITIONX',
  '__SCROLLPOSITIONY',
]
const BOS_KALANLAR = ['__EVENTTARGET', '__EVENTARGUMENT']

const LISTE_ALANLARI = ['hdnDonem', 'hdnSecimKnt', 'txtOkulNo'].concat(
  ['ddlHizliOgretimYili', 'Ara', 'txtTC', 'btnAra'].map(ad => `OGRMenu1$${ad}`),
)
const NOT_ALANLARI = [
  'ddlSinifiSubesi',
  'Us_SinifSube1$ddlSinifSube',
  'ddlDersler',
  'OKLMenu1$ddlHizliOgretimYili',
  'OKLMenu1$ddlOkulAltTur',
  'hdnOkulAltTur',
  'hdnDonem',
  'btnListele',
  'hdnListe',
  'hdnGizli',
  'hdnCheck',
  'hdnDersKodu',
]
const SORGU_ALANLARI = [
  ...['txtTCKimlikNo', 'txtOkulNo', 'txtAdi', 'txtSoyadi', 'cmbAlani', 'cmbSinifi'],
  ...['cmbYabanciDil', 'cmbDurumu', 'cmbSubeler', 'OkulAltTur', 'lblMYDurum'],
]

/**
 * What a request may bring: fields of a form, or the `Keys` of a page method.
 * @typedef {{ form: readonly string[] } | { veri: readonly string[] }} Alanlar
 */

/** @type {ReadonlyMap<string, Alanlar>} */
const gonderilebilenler = new Map(
  Object.values(OgrenciSayfaAdresleri).flatMap(adresler => [
    satir(adresler.liste, { form: LISTE_ALANLARI }),
    satir(adresler.hizliNot, { form: NOT_ALANLARI }),
    satir(adresler.kayitSorgusu, { veri: SORGU_ALANLARI }),
    satir(`${adresler.babaBilgileri}/getVeri`, { veri: [] }),
    satir(`${adresler.anneBilgileri}/getVeri`, { veri: [] }),
    satir(`${adresler.cinsiyet}/getVeri`, { veri: ['state'] }),
  ]),
)
/** @param {string} adres @param {Alanlar} alanlar @returns {[string, Alanlar]} */
function satir(adres, alanlar) {
  return [adres, alanlar]
}

/** @type {ReadonlyMap<string, Alanlar>} */
const girisGonderimleri = new Map([
  [GirisAdresleri.guvenlikKodu, { veri: [] }],
  [GirisAdresleri.giris, { veri: ['gkod', 'txtKullaniciAd', 'sifre'] }],
  [GirisAdresleri.mebAnahtar, { veri: ['MebAnahtar', 'benihatirla', 'User_Name'] }],
])

const okunabilenler = new Set([
  ANA_SAYFA,
  ...Object.values(OgrenciSayfaAdresleri).flatMap(({ kayitSorgusu, resimListesi, ...sayfalar }) =>
    Object.values(sayfalar),
  ),
])
/** Where the photo links of a class list lead isn't known beforehand. */
const RESIM_BAGLANTISI = /^\/(ilkOgretim|OrtaOgretim)\/OKL\/\w+\.aspx$/i

/** What e-Okul can read in one way alone: it also knows `%u005f` for a sign, and browsers drop a line break. */
const DUZ_AD = /^[a-z]\w*(=|$)/i

/** A page takes a question with its hidden fields for a pressed button. @param {string} yol @param {string} sorgu */
const okunabilirMi = (yol, sorgu) =>
  sorgu
    ? RESIM_BAGLANTISI.test(yol) && sorgu.split('&').every(parca => DUZ_AD.test(parca))
    : okunabilenler.has(yol) || RESIM_BAGLANTISI.test(yol)

/** @param {string} govde @param {readonly string[]} alanlar */
function veriUygunMu(govde, alanlar) {
  if (!govde) return true
  try {
    const { Keys, Degerler } = JSON.parse(govde)
    return (
      // Nothing stands there twice, and nothing beside it.
      JSON.stringify({ Keys, Degerler }) === govde &&
      Keys.length === Degerler.length &&
      Keys.every((/** @type {string} */ ad) => alanlar.includes(ad))
    )
  } catch {
    return false
  }
}

/** Fields of a page that may be sent back to it. @param {string} adres @returns {(alan: string) => boolean} */
export function gonderilebilirAlanlar(adres) {
  const alanlar = gonderilebilenler.get(adres)
  const adlar = new Set(alanlar && 'form' in alanlar ? [...SAYFA_ALANLARI, ...alanlar.form] : [])
  return alan => adlar.has(alan)
}

/** @param {string} adres @param {string} govde */
function formUygunMu(adres, govde) {
  const bilinen = gonderilebilirAlanlar(adres)
  return govde.split('&').every(parca => {
    const [ham = ''] = parca.split('=')
    const ad = ham.replaceAll('%24', '$')
    return bilinen(ad) || (BOS_KALANLAR.includes(ad) && parca.length <= ham.length + 1)
  })
}

/**
 * @typedef {object} EokulIstek
 * @property {'GET' | 'POST'} yontem
 * @property {string} adres A path of e-Okul, with what stands behind the question mark.
 * @property {'form' | 'veri'} [tur] Of the body.
 * @property {string} [govde]
 */

export const ICERIK_TURLERI = /** @type {const} */ ({
  form: 'application/x-www-form-urlencoded',
  veri: 'application/json',
})

/**
 * Whether e-Okul may be asked this. The page of quick grades saves under the address at which it lists, so a request
 * with any other field or button is refused: then no fault of the app can change a record.
 * @param {EokulIstek} istek
 * @param {{ sifreliGiris?: boolean }} [secenekler]
 */
export function istekUygunMu({ yontem, adres, tur, govde = '' }, { sifreliGiris = false } = {}) {
  const [, yol = '', sorgu = ''] = /^([^?#]*)\??([^#]*)$/.exec(adres) ?? []
  if (yontem === 'GET') return !govde && okunabilirMi(yol, sorgu)
  if (yontem !== 'POST' || sorgu) return false
  const alanlar = gonderilebilenler.get(yol) ?? (sifreliGiris && girisGonderimleri.get(yol))
  if (!alanlar) return false
  if ('veri' in alanlar) return tur === 'veri' && veriUygunMu(govde, alanlar.veri)
  return tur === 'form' && formUygunMu(yol, govde)
}

/** The same for the server, which also carries the sign-in. @param {{ yontem: string, adres: string, icerikTuru: string | undefined, govde: string }} istek */
export function tasinanIstekUygunMu({ yontem, adres, icerikTuru = '', govde }) {
  const turler = /** @type {const} */ (['form', 'veri'])
  // With another charset behind it the same bytes are other names.
  const tur = turler.find(aday => icerikTuru === ICERIK_TURLERI[aday])
  return (
    (yontem === 'GET' || yontem === 'POST') &&
    istekUygunMu({ yontem, adres, ...(tur && { tur }), govde }, { sifreliGiris: true })
  )
}
