/*
 * Runs three small web servers that play e-Okul, e-Devlet and MEBBİS in memory, so that signing in
 * and reading student data can be tried without the real ones. The other two lead to e-Okul with a
 * ticket in the address, which e-Okul exchanges for a session cookie; a password works there too.
 * The session then holds who is signed in, which student is chosen and which hidden fields a page
 * last gave out. The routes of a school level are built from the app's own tables of addresses and
 * field names. Tests can change accounts, grade columns and settings while the servers run.
 */
import { randomUUID } from 'node:crypto'
import type { EokulYolu } from '../../src/eokul/istemci/eokulIstemcisi'
import {
  ICERIK_TURLERI,
  OgrenciSayfaAdresleri,
  type OkulSeviyesi,
} from '../../src/eokul/sayfalar/istekTablosu.mjs'
import { SayfaAlanAdlari } from '../../src/eokul/sayfalar/sayfaOkuma'
import {
  ornekOkullar,
  type SahteOgrenci,
  type SahteOkul,
  sahteFotograf,
  sahteGuvenlikResmi,
} from './sahteEokulVerisi'
import { Cevap, type Istek, type Satirlar, sahteSunucuBaslat } from './sahteSunucu'

interface Hesap {
  kullanici: string
  sifre: string
  /** The MEB key, for an account that asks for it. */
  anahtar?: number
  okullar: SahteOkul[]
}
/**
 * What the server knows of one browser, found by its cookie. Student and grade pages answer once
 * hesap is set; an account with a key waits in anahtarBekleyen until the key has come.
 */
interface Oturum {
  hesap?: Hesap
  /** Signed in, but for the MEB key. */
  anahtarBekleyen?: Hesap
  kod?: string
  /** For whom the detail pages answer. */
  secilen?: SahteOgrenci
  /** Whose photo link was opened last. */
  resmiAcilan?: SahteOgrenci
  /** The hidden fields that each page has handed out, without which it takes nothing back. */
  durumlar: Map<string, string>
}
/** A column of grades on the page where classes are listed. */
export interface NotSutunu {
  baslik: string
  /** By school number. */
  notlar?: Record<number, string>
  kilitli?: number[]
  /** The page's own check takes no score for them. */
  notAlamayan?: number[]
  /** Their cell reaches over this column and the next one, and has no field. */
  muaf?: number[]
}

/**
 * A student can be without a number on the pages although no still identifies him, in the names of
 * grade fields and in the photo link.
 */
const numarasi = ({ no, numarasiz }: SahteOgrenci) => (numarasiz ? '' : `${no}`)

const KACISLAR: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' }
const kacir = (metin: unknown) => `${metin}`.replace(/[&<>"]/g, harf => KACISLAR[harf]!)

/**
 * Pages load /betik.js from the server that sent them, so all three servers have a route for it.
 * The empty icon keeps browsers from asking for one.
 */
const html = (govde: string, basliklar = {}, durum = 200) =>
  new Cevap({
    durum,
    basliklar: { 'Content-Type': 'text/html; charset=utf-8', ...basliklar },
    govde: `<!doctype html><html lang="tr"><head><meta charset="utf-8"><meta name="viewport" content="width=device-width"><link rel="icon" href="data:,"><title>Sahte</title><script src="/betik.js"></script></head><body>${govde}</body></html>`,
  })
const resim = (govde: Uint8Array) =>
  new Cevap({ basliklar: { 'Content-Type': 'image/png' }, govde })
const yonlendir = (adres: string, basliklar = {}) =>
  new Cevap({ durum: 302, basliklar: { Location: adres, ...basliklar } })
/**
 * It comes with status 200, so a client has to tell a lost session by the page and not by the
 * status.
 */
const hataSayfasi = () =>
  html('<img src="/images/hata.jpg" alt=""><p>Hata Açıklaması: Oturumunuz sonlanmıştır.</p>')

/**
 * The name is the id with a $ after the menu's prefix, so OKLMenu1_ddlHizliOgretimYili is sent as
 * OKLMenu1$ddlHizliOgretimYili; other ids serve as names unchanged. Where no option matches
 * secili, a browser takes the first one and sends -1.
 */
const secim = (
  id: string,
  secenekler: readonly (readonly [string, string])[],
  secili: string | null = null,
) =>
  `<select id="${id}" name="${id.replace(/^(OKLMenu1|OGRMenu1|Us_SinifSube1)_/, '$1$')}"><option value="-1">Seçiniz</option>${secenekler
    .map(
      ([deger, metin]) =>
        `<option value="${kacir(deger)}"${deger === secili ? ' selected="selected"' : ''}>${kacir(metin)}</option>`,
    )
    .join('')}</select>`
const gizli = (ad: string, deger: string) =>
  `<input type="hidden" name="${ad}" id="${ad}" value="${kacir(deger)}">`

const YILLAR = [
  ['50', '2025-2026'],
  ['51', '2026-2027'],
] as const
const YIL = '51'

/** What e-Okul's own pages run: fields are checked after they were typed into, and no report is asked for. */
const BETIK = `
addEventListener('change', ({ target }) => {
  if (!target.matches('input[type=text]')) return
  target.dataset.denetlendi = target.value
  if ('kabulEtmez' in target.dataset) target.value = ''
})
addEventListener('submit', ({ target }) => target.elements.RaporEkranKodu?.remove())`

/**
 * The ministry's school system, with e-Devlet and MEBBIS, from which one gets there. It takes what its own pages would
 * send and nothing else, and remembers what was saved.
 */
export async function sahteEokulBaslat({
  okullar = ornekOkullar(),
  hesaplar = [{ kullanici: 'ogretmen', sifre: 'gizli-sifre', okullar }] as Hesap[],
  notSutunlari = [{ baslik: '1. Sınav' }] as NotSutunu[],
} = {}) {
  const oturumlar = new Map<string, Oturum>()
  const biletler = new Map<string, Hesap>()
  /** Records that somebody has changed: Velmora must not. */
  const kaydedilenler: Record<string, string>[] = []
  const ayarlar = {
    /** Cuts the link between the windows: on the way, or on e-Okul's own pages. */
    baglantiKes: undefined as 'yolda' | 'eokulda' | undefined,
  }

  const oturumNo = ({ basliklar }: Istek) =>
    /ASP\.NET_SessionId=([^;]+)/.exec(basliklar.cookie ?? '')?.[1] ?? ''
  // Stores a session and answers the header that ties a browser to it; a caller who doesn't pass
  // that header on leaves the session out of reach.
  const oturumAc = (oturum: Partial<Oturum>) => {
    const no = randomUUID()
    oturumlar.set(no, { durumlar: new Map(), ...oturum })
    return { 'Set-Cookie': `ASP.NET_SessionId=${no}; path=/; HttpOnly; SameSite=Lax` }
  }

  type Islem = (istek: Istek, oturum: Oturum & { hesap: Hesap }) => unknown
  // The session is looked up with each request, so clearing oturumlar takes effect at the next
  // one. A session that still waits for its key counts as not signed in.
  const girisliyse =
    (is: Islem) =>
    (istek: Istek): unknown => {
      const oturum = oturumlar.get(oturumNo(istek))
      return oturum?.hesap ? is(istek, oturum as Oturum & { hesap: Hesap }) : hataSayfasi()
    }

  /** The fields that a page wants back, new each time. */
  const sayfaAlanlari = (oturum: Oturum, yol: string) => {
    // One value is kept for each path, so opening a page again makes the forms it gave out before
    // worthless. The same value stands in __VIEWSTATE and, between +/ and =, in __EVENTVALIDATION,
    // and formuAl compares both.
    const durum = randomUUID()
    oturum.durumlar.set(yol, durum)
    return [
      gizli('__VIEWSTATE', durum),
      gizli('__VIEWSTATEGENERATOR', 'CA0B0334'),
      gizli('__EVENTVALIDATION', `+/${durum}=`),
      gizli('__EVENTTARGET', ''),
      gizli('__EVENTARGUMENT', ''),
    ].join('')
  }
  /** A form that this page has given out, or nothing. */
  const formuAl = (oturum: Oturum, { yol, govde, basliklar }: Istek) => {
    // A form counts if its content type is right and both hidden values are those last given out
    // for the same path. Reading it doesn't use the value up, but the page that answers it brings
    // a new one.
    const alanlar = Object.fromEntries(new URLSearchParams(`${govde}`))
    const durum = oturum.durumlar.get(yol)
    const bizim =
      basliklar['content-type']?.startsWith(ICERIK_TURLERI.form) &&
      durum &&
      alanlar.__VIEWSTATE === durum &&
      alanlar.__EVENTVALIDATION === `+/${durum}=`
    // The grade page hands out RaporEkranKodu, and BETIK takes it away before a browser submits. A
    // client that doesn't run that script has to leave the field out itself, or it gets the error
    // page.
    return bizim && !alanlar.RaporEkranKodu ? alanlar : undefined
  }

  function seviyeSatirlari(seviye: OkulSeviyesi): Satirlar {
    const adresler = OgrenciSayfaAdresleri[seviye]
    const alanAdlari = SayfaAlanAdlari[seviye]
    const okulu = ({ hesap }: { hesap: Hesap }) => hesap.okullar.find(o => o.seviye === seviye)
    const baslik = (okul: SahteOkul) =>
      `<span id="${alanAdlari.okul}">ANKARA / ÇANKAYA / ${kacir(okul.ad)} (712345)</span>`
    /** Only for an account that sees this level. */
    const okuldaysa = (is: (istek: Istek, oturum: Oturum, okul: SahteOkul) => unknown) =>
      girisliyse((istek, oturum) => {
        const okul = okulu(oturum)
        return okul ? is(istek, oturum, okul) : hataSayfasi()
      })

    const listeSayfasi = (istek: Istek, oturum: Oturum, okul: SahteOkul) =>
      html(
        `${baslik(okul)}<form method="post">${sayfaAlanlari(oturum, istek.yol)}${gizli('hdnDonem', YIL)}${gizli('hdnSecimKnt', '')}${secim(alanAdlari.ogretimYili, YILLAR, YIL)}${
          alanAdlari.altTur ? secim(alanAdlari.altTur, Object.entries(okul.altTurler ?? {})) : ''
        }<p>${oturum.secilen ? kacir(oturum.secilen.ad) : ''}</p></form>`,
      )

    // A class is sent by its place in okul.dersler: the first one is s0, the next s1.
    const siniflar = (okul: SahteOkul) =>
      Object.keys(okul.dersler).map((ad, i) => [`s${i}`, ad] as const)
    const sinifAlani = alanAdlari.sinif.replace('_ddlSinifSube', '$ddlSinifSube')

    const notSayfasi = (
      istek: Istek,
      oturum: Oturum,
      okul: SahteOkul,
      form: Record<string, string> = {},
    ) => {
      // With the listing button the class is looked for under ddlSinifiSubesi first and then under
      // the name of the class list; without it just the latter counts.
      const sinif = form.btnListele ? (form.ddlSinifiSubesi ?? form[sinifAlani]) : form[sinifAlani]
      const sinifAdi = siniflar(okul).find(([deger]) => deger === sinif)?.[1]
      const ogrenciler = okul.ogrenciler.filter(o => o.sinif === sinifAdi)
      // The class is judged by the altTur of its first student. If the form names another one, no
      // lessons are offered and so no table either.
      const baskaTur = !!form.hdnOkulAltTur && ogrenciler[0]?.altTur !== form.hdnOkulAltTur
      const dersler = (!baskaTur && sinifAdi && okul.dersler[sinifAdi]) || []
      const ders = dersler[Number(form.ddlDersler?.slice(1))]
      // An exempt student's cell spans two columns, so in the next column he gets no cell at all.
      // With three columns and muaf in the second, his row holds a field and then one cell over
      // columns two and three.
      const hucre = (
        { no }: SahteOgrenci,
        { notlar, kilitli, notAlamayan }: NotSutunu,
        s: number,
      ) =>
        notSutunlari[s - 1]?.muaf?.includes(no)
          ? ''
          : notSutunlari[s]!.muaf?.includes(no)
            ? '<td colspan="2">Muaf</td>'
            : `<td><input type="text" size="3" name="not_${s}_${no}" value="${kacir(notlar?.[no] ?? '')}"${kilitli?.includes(no) ? ' disabled' : ''}${notAlamayan?.includes(no) ? ' data-kabul-etmez' : ''}></td>`
      // The link holds the name escaped for HTML but not for an address. Whoever follows it has to
      // encode the Turkish letters, and OKLResimAc checks that they came through.
      const satir = (o: SahteOgrenci) =>
        `<tr><td>${numarasi(o)}</td><td> ${kacir(o.ad)} ${kacir(o.soyad)} </td>${notSutunlari
          .map((sutun, s) => hucre(o, sutun, s))
          .join('')}${
          o.resimsiz
            ? '<td></td>'
            : `<td><a href="../../ilkOgretim/OKL/OKLResimAc.aspx?no=${o.no}&amp;ad=${kacir(o.ad)} ${kacir(o.soyad)}">Resim</a></td>`
        }</tr>`
      // The page grows with what was sent: the class list at first, the lessons once a class is
      // known, the grades once btnListele came with a lesson. A further request has to bring the
      // hidden fields of the page before it.
      return html(
        `${baslik(okul)}<form method="post">${sayfaAlanlari(oturum, istek.yol)}${gizli('RaporEkranKodu', 'IOK10007')}${gizli('hdnDonem', YIL)}${gizli('hdnListe', '0')}${secim('OKLMenu1_ddlHizliOgretimYili', YILLAR, YIL)}${secim(alanAdlari.sinif, siniflar(okul), sinif ?? null)}<button name="btnSinif" value="1">Sınıfı Seç</button>${
          dersler.length > 0
            ? `${secim(
                'ddlDersler',
                dersler.map((ad, i) => [`d${i}`, ad] as const),
                form.ddlDersler ?? null,
              )}<input type="submit" name="btnListele" value="Listele">`
            : ''
        }${
          form.btnListele && ders
            ? `<table id="dgListem"><tbody><tr><th>No</th><th>Adı Soyadı</th>${notSutunlari.map(({ baslik: ad }) => `<th>${kacir(ad)}</th>`).join('')}<th>Resim</th></tr>${ogrenciler.map(satir).join('')}</tbody></table><input type="submit" name="btnKaydet" value="Kaydet">`
            : ''
        }</form>`,
      )
    }

    // The student comes from the session and not from the request, so one has to be chosen on the
    // list page first. A student marked bozuk gets the error page though he is chosen.
    const veri = (oku: (ogrenci: SahteOgrenci) => object) =>
      okuldaysa((_, { secilen }) =>
        secilen && !secilen.bozuk ? { d: oku(secilen) } : hataSayfasi(),
      )
    const detay = (adres: string, oku: (ogrenci: SahteOgrenci) => object): Satirlar => ({
      [`GET ${adres}`]: okuldaysa((_, _oturum, okul) => html(baslik(okul))),
      [`POST ${adres}/getVeri`]: veri(oku),
    })

    return {
      [`GET ${adresler.baslangic}`]: okuldaysa((_, _oturum, okul) => html(baslik(okul))),
      [`GET ${adresler.notBaslangici}`]: okuldaysa((_, _oturum, okul) => html(baslik(okul))),
      [`GET ${adresler.liste}`]: okuldaysa(listeSayfasi),
      [`POST ${adresler.liste}`]: okuldaysa((istek, oturum, okul) => {
        const form = formuAl(oturum, istek)
        if (!form) return hataSayfasi()
        // At the level lise the page sends tc and number joined in hdnSecimKnt, such as 123@45; at
        // the other one it sends the number together with the search button.
        const aranan =
          seviye === 'lise'
            ? (o: SahteOgrenci) => `${o.tc}@${numarasi(o)}` === form.hdnSecimKnt
            : (o: SahteOgrenci) => !!form.OGRMenu1$btnAra && numarasi(o) === form.txtOkulNo
        // Who isn't found leaves the one before chosen.
        oturum.secilen = okul.ogrenciler.find(aranan) ?? oturum.secilen!
        return listeSayfasi(istek, oturum, okul)
      }),
      [`POST ${adresler.kayitSorgusu}`]: okuldaysa(({ govde }, _, okul) => {
        // Keys and Degerler are parallel lists: the value of OkulAltTur stands at the place that
        // its name has in Keys.
        const { Keys, Degerler } = JSON.parse(`${govde}`)
        const altTur = Degerler[Keys.indexOf('OkulAltTur')]
        const alan = (ad: string, deger: unknown) => `<${ad}>${kacir(deger)}</${ad}>`
        // A query that doesn't have eleven keys, or names another altTur, gets an empty set and no
        // error.
        const satirlar = okul.ogrenciler
          .filter(o => Keys.length === 11 && o.altTur === altTur)
          .map(
            o =>
              `<Table>${alan('TCKIMLIKNO', o.tc)}${alan('OGR_ADI', o.ad)}${alan('OGR_SOYADI', o.soyad)}${alan('OGR_NO', numarasi(o))}${alan('SINIFI', o.sinif)}</Table>`,
          )
        return { d: `<NewDataSet>${satirlar.join('')}</NewDataSet>` }
      }),
      [`GET ${adresler.hizliNot}`]: okuldaysa((istek, oturum, okul) =>
        notSayfasi(istek, oturum, okul),
      ),
      [`POST ${adresler.hizliNot}`]: okuldaysa((istek, oturum, okul) => {
        const form = formuAl(oturum, istek)
        if (!form) return hataSayfasi()
        // sayfaAlanlari gives out __EVENTTARGET empty, so a value in it means that a control of
        // the page sent the form by script; that is noted like a press of Kaydet. Choosing a class
        // or listing grades with the buttons leaves no entry.
        if (form.btnKaydet || form.__EVENTTARGET) kaydedilenler.push(form)
        return notSayfasi(istek, oturum, okul, form)
      }),
      ...detay(adresler.babaBilgileri, ({ baba = '' }) => ({ cepTel: baba })),
      ...detay(adresler.anneBilgileri, ({ anne = '' }) => ({ cepTel: anne })),
      ...detay(adresler.cinsiyet, ({ cinsiyet = '' }) => ({ cinsiyet })),
      [`GET ${adresler.resimListesi.split('?')[0]}`]: okuldaysa(({ sorgu }, _, okul) => {
        const ogrenci = okul.ogrenciler.find(({ tc }) => tc === sorgu.get('dataTC'))
        return ogrenci && !ogrenci.resimsiz ? resim(sahteFotograf(ogrenci)) : html('Resim yok')
      }),
      [`GET ${adresler.resim}`]: girisliyse((_, { resmiAcilan }) =>
        resmiAcilan ? resim(sahteFotograf(resmiAcilan)) : html('Resim yok'),
      ),
    }
  }

  const hesapBul = (kullanici: unknown, sifre: unknown) =>
    hesaplar.find(hesap => hesap.kullanici === kullanici && hesap.sifre === sifre)
  const degerler = ({ govde }: Istek): Record<string, unknown> => {
    const { Keys, Degerler } = JSON.parse(`${govde}`)
    return Object.fromEntries(Keys.map((ad: string, i: number) => [ad, Degerler[i]]))
  }
  const girisCevabi = (ek: object) => ({
    d: [{ success: false, error: false, message: null, errorcode: null, mebanahtar: false, ...ek }],
  })

  const anaSayfa = ({ hesap }: { hesap: Hesap }) =>
    html(
      hesap.okullar
        .map(
          ({ seviye }) =>
            `<div id="${SayfaAlanAdlari[seviye].seviye}"><a href="${OgrenciSayfaAdresleri[seviye].hizliNot}">Hızlı Not Giriş</a></div>`,
        )
        .join(''),
    )

  const eokul = await sahteSunucuBaslat(
    guvenli(ayarlar, {
      'GET /betik.js': () =>
        new Cevap({ basliklar: { 'Content-Type': 'text/javascript' }, govde: BETIK }),
      'GET /': istek =>
        oturumlar.get(oturumNo(istek))?.hesap
          ? yonlendir('/Main.aspx')
          : html(
              `<h1>e-Okul</h1><a href="${adres('edevlet')}/giris">E-Devlet ile giriş</a><form method="post" action="/giris.aspx"><input name="kullanici" aria-label="Kullanıcı"><input name="sifre" type="password" aria-label="Şifre"><button>Giriş</button></form>`,
            ),
      'GET /giris.aspx': istek => {
        const hesap = biletler.get(istek.sorgu.get('bilet') ?? '')
        // The ticket is taken out at once, so the same address opened again leads back to the
        // start page.
        biletler.delete(istek.sorgu.get('bilet') ?? '')
        return hesap ? yonlendir('/Main.aspx', oturumAc({ hesap })) : yonlendir('/')
      },
      'POST /giris.aspx': ({ govde }) => {
        const form = new URLSearchParams(`${govde}`)
        const hesap = hesapBul(form.get('kullanici'), form.get('sifre'))
        return hesap ? yonlendir('/Main.aspx', oturumAc({ hesap })) : yonlendir('/')
      },
      'GET /Main.aspx': girisliyse((_, oturum) => anaSayfa(oturum)),
      'GET /ilkOgretim/OKL/OKLResimAc.aspx': girisliyse(({ sorgu }, oturum) => {
        const ogrenciler = oturum.hesap.okullar.flatMap(okul => okul.ogrenciler)
        const ogrenci = ogrenciler.find(({ no }) => `${no}` === sorgu.get('no'))
        // The name must arrive with its Turkish letters.
        if (sorgu.get('ad') !== `${ogrenci?.ad} ${ogrenci?.soyad}`) return hataSayfasi()
        // The address of the picture itself names nobody and shows the student kept here, so this
        // page has to be opened before it.
        oturum.resmiAcilan = ogrenci!
        return html('<img src="OKLResimGoster.aspx" alt="">')
      }),
      'POST /logineOkul.aspx/generateCaptcha': istek => {
        // Five digits, from 10000 to 99999, kept as text because the sign-in compares them
        // strictly with what was sent.
        const kod = `${Math.floor(10_000 + Math.random() * 90_000)}`
        const eski = oturumlar.get(oturumNo(istek))
        if (eski) eski.kod = kod
        const govde = `data:image/png;base64,${sahteGuvenlikResmi(kod).toString('base64')}`
        return new Cevap({
          basliklar: {
            'Content-Type': 'application/json',
            // A browser that has a cookie gets none.
            ...(!oturumNo(istek) && oturumAc({ kod })),
          },
          govde: JSON.stringify({ d: govde }),
        })
      },
      'POST /logineOkul.aspx/EokulGiris': istek => {
        const oturum = oturumlar.get(oturumNo(istek))
        const { gkod, txtKullaniciAd, sifre } = degerler(istek)
        const kodDogru = !!oturum?.kod && oturum.kod === gkod
        // It serves one attempt.
        if (oturum) delete oturum.kod
        // The code is judged before the password. A wrong code comes with error set, while a wrong
        // password leaves both flags false and says so in message alone.
        if (!kodDogru) return girisCevabi({ error: true, message: 'Güvenlik kodu hatalı' })
        const hesap = hesapBul(txtKullaniciAd, sifre)
        if (!hesap) return girisCevabi({ message: 'Kullanıcı adı veya şifre hatalı' })
        // A right code proves that there is a session. An account with a key is held back here and
        // becomes hesap in MebAnahtar.
        if (hesap.anahtar) oturum!.anahtarBekleyen = hesap
        else oturum!.hesap = hesap
        return girisCevabi({ success: true, mebanahtar: !!hesap.anahtar })
      },
      'POST /logineOkul.aspx/MebAnahtar': istek => {
        const oturum = oturumlar.get(oturumNo(istek))
        const { MebAnahtar, benihatirla, User_Name } = degerler(istek)
        const hesap = oturum?.anahtarBekleyen
        // The key has to arrive as a number and benihatirla as true or false; the same digits as
        // text are refused.
        const uygun =
          hesap?.kullanici === User_Name &&
          hesap?.anahtar === MebAnahtar &&
          typeof benihatirla === 'boolean'
        if (!uygun) return girisCevabi({ error: true, message: 'Meb Anahtar hatalı' })
        oturum!.hesap = hesap!
        return girisCevabi({ success: true })
      },
      ...seviyeSatirlari('ilkOgretim'),
      ...seviyeSatirlari('lise'),
    }),
    { yabanciyaKapali: true },
  )

  // Cookies of one host name don't reach another, so the ticket in the address carries the account
  // over to e-Okul.
  const biletAl = (hesap: Hesap) => {
    const bilet = randomUUID()
    biletler.set(bilet, hesap)
    return `${adres('eokul')}/giris.aspx?bilet=${bilet}`
  }
  const yoldaKes = () =>
    ayarlar.baglantiKes === 'yolda' ? { 'Cross-Origin-Opener-Policy': 'same-origin' } : {}
  const edevlet = await sahteSunucuBaslat({
    'GET /giris': () =>
      html('<h1>e-Devlet</h1><form method="post"><button>Giriş Yap</button></form>', yoldaKes()),
    'POST /giris': () => yonlendir(biletAl(hesaplar[0]!)),
    'GET /betik.js': () => new Cevap({ basliklar: { 'Content-Type': 'text/javascript' } }),
  })
  /** With two accounts it asks which one goes on to e-Okul. */
  const mebbis = await sahteSunucuBaslat({
    'GET /default.aspx': () =>
      html('<h1>MEBBİS</h1><form method="post"><button>Giriş Yap</button></form>', yoldaKes()),
    'POST /default.aspx': () =>
      html(
        hesaplar
          .map(({ kullanici }, i) => `<a href="/eokul?hesap=${i}">e-Okul ${kacir(kullanici)}</a> `)
          .join(''),
      ),
    'GET /eokul': ({ sorgu }) => yonlendir(biletAl(hesaplar[Number(sorgu.get('hesap'))]!)),
    'GET /betik.js': () => new Cevap({ basliklar: { 'Content-Type': 'text/javascript' } }),
  })

  /** Browsers find these names by themselves. */
  function adres(ad: 'eokul' | 'edevlet' | 'mebbis') {
    // Puts the name and a dot before the host. Cookies don't tell ports apart, so servers on one
    // host need names of their own to keep theirs separate. This reads three constants and can be
    // called once mebbis has started; the routes above call it when a request comes.
    return { eokul, edevlet, mebbis }[ad].adres.replace('//', `//${ad}.`)
  }

  return {
    ...eokul,
    ayarlar,
    hesaplar,
    kaydedilenler,
    notSutunlari,
    oturumlariBitir: () => oturumlar.clear(),
    /** What the picture of the newest security code shows. */
    sonGuvenlikKodu: () => [...oturumlar.values()].findLast(({ kod }) => kod)?.kod,
    /** Straight to its pages, with somebody signed in: for tests of what asks them. */
    yolAl(hesap = hesaplar[0]!): EokulYolu {
      const [Cookie] = oturumAc({ hesap })['Set-Cookie'].split(';')
      return {
        async iste({ yontem, adres: yol, tur, govde }) {
          // fetch follows redirects, so adres below is the path where the request ended, by which
          // a caller can tell that he was sent elsewhere.
          const cevap = await fetch(eokul.adres + yol, {
            method: yontem,
            headers: { Cookie: Cookie!, ...(tur && { 'Content-Type': ICERIK_TURLERI[tur] }) },
            ...(yontem === 'POST' && { body: govde ?? '' }),
          })
          return {
            durum: cevap.status,
            icerikTuru: cevap.headers.get('Content-Type') ?? '',
            govde: new Uint8Array(await cevap.arrayBuffer()),
            adres: new URL(cevap.url).pathname,
          }
        },
        async kapat() {
          oturumlar.delete(Cookie!.split('=')[1]!)
          return 'Oturum kapatıldı'
        },
      }
    },
    yapilandirma: {
      eokulAdresi: adres('eokul'),
      eokulKayitAdresi: adres('eokul'),
      eokulIkinciAdresi: adres('eokul'),
      mebbisAdresi: adres('mebbis'),
    },
    // Stands after the spread of eokul, whose own kapat it replaces, since the two other servers
    // have to end too.
    async kapat() {
      await Promise.all([eokul, edevlet, mebbis].map(sunucu => sunucu.kapat()))
    },
  }
}

/** As the real one, its pages stand in no frame and run no foreign script. */
function guvenli(ayarlar: { baglantiKes?: string | undefined }, satirlar: Satirlar): Satirlar {
  // Made anew for each answer, since baglantiKes may change meanwhile. Scripts may come from
  // 'self' alone, so inline script doesn't run and BETIK has to be served as a file.
  const basliklar = () => ({
    'Content-Security-Policy': "default-src 'self'; img-src 'self' data:; frame-ancestors 'none'",
    'X-Frame-Options': 'DENY',
    ...(ayarlar.baglantiKes === 'eokulda' && { 'Cross-Origin-Opener-Policy': 'same-origin' }),
  })
  return Object.fromEntries(
    Object.entries(satirlar).map(([ad, islem]) => [
      ad,
      (istek: Istek) => {
        const cevap = islem(istek)
        // Headers of the answer itself win over these. Plain data isn't a Cevap and goes on
        // without them.
        return cevap instanceof Cevap
          ? new Cevap({ ...cevap.icerik, basliklar: { ...basliklar(), ...cevap.icerik.basliklar } })
          : cevap
      },
    ]),
  )
}
