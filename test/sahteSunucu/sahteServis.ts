import { EsitlemeDeposu } from './esitlemeDeposu'
import { Cevap, type Istek, sahteSunucuBaslat } from './sahteSunucu'

type Deger = 'metin' | 'sayi'
type Bicim = { readonly [anahtar: string]: Deger | readonly [Deger | Bicim] }
/** Checked before: each operation knows what stands under its letters. */
type Veri = Readonly<Record<'a' | 'b' | 'c' | 'd' | 'e' | 'f', never>>

interface Hesap {
  id: number
  belirtec: string
  telefon: string
  eposta: string
  sifre: string
  ad: string
  durum: number
  kod?: string
  readonly depo: EsitlemeDeposu
}
interface Mesaj {
  id: number
  cihazNo: number
  metin: string
  /** In the teacher's own language. */
  ikinciMetin: string
  zaman: number
  okunma: number
  /** Written by the support side. */
  destekten: boolean
  /** When something of it changed last. */
  degisim: number
  dosya?: { ad: string; icerik: Buffer }
}

const TURLER = {
  metin: (deger: unknown) => typeof deger === 'string',
  sayi: (deger: unknown) => Number.isInteger(deger),
}
function uyarMi(deger: unknown, tur: Bicim[string]): boolean {
  if (typeof tur === 'string') return TURLER[tur](deger)
  const [ogeTuru] = tur as readonly [Deger | Bicim]
  if (!Array.isArray(deger)) return false
  return typeof ogeTuru === 'string'
    ? deger.every(TURLER[ogeTuru])
    : deger.every(oge => denetle(oge, ogeTuru, 'list'))
}

/** What the app must never send: the status says it, and the reason stands in the console of the test. */
class KuralDisi extends Error {}

/** Refuses missing keys, unknown ones and values of another kind. */
export function denetle(gelen: unknown, bicim: Bicim, nerede: string): Veri {
  if (typeof gelen !== 'object' || gelen === null) throw new KuralDisi(`${nerede}: no object`)
  const anahtarlar = [...new Set([...Object.keys(bicim), ...Object.keys(gelen)])]
  const yanlis = anahtarlar.find(
    anahtar =>
      !bicim[anahtar] || !uyarMi((gelen as Record<string, unknown>)[anahtar], bicim[anahtar]),
  )
  if (yanlis) throw new KuralDisi(`${nerede}: ${yanlis} is unknown, missing or of another kind`)
  return gelen as Veri
}

/** A student in the app in which exams are taken. */
interface OgrenciHesabi {
  readonly id: number
  readonly eposta: string
  sifre: string
  /** Who has made it: nobody else may change its password. */
  readonly ogretmen: number
  /** Gets notifications. */
  cihazli: boolean
}

const simdi = () => Math.floor(Date.now() / 1000)
const sonuc = (m: number, d: string | object | null = null) => ({
  m,
  d: typeof d === 'string' || d === null ? d : JSON.stringify(d),
})

/** The parts of a form, by their names. */
const formuOku = async ({ govde, basliklar }: Istek) =>
  new Response(new Uint8Array(govde), {
    headers: { 'Content-Type': `${basliklar['content-type']}` },
  }).formData()

/**
 * The service that keeps accounts, devices and messages, as the app has to speak to it. What breaks the protocol is
 * refused with status 400.
 */
export async function sahteServisBaslat() {
  const hesaplar: Hesap[] = []
  const cihazlar: Veri[] = []
  const mesajlar: Mesaj[] = []
  /** Shown by browsers on computers, each for one sign-in. */
  const kodlar = new Set<string>()
  const ogrenciHesaplari: OgrenciHesabi[] = []
  /** What students were told, and by whom. */
  const bildirimler: { kimden: string; metin: string; hesaplar: readonly number[] }[] = []
  /** What the operations of the help content answer. */
  const icerik = {
    ogreticiler: { a: [], b: [], c: [], d: [], e: [] } as object,
    /** The how-to guide as a text; empty while there is no newer one. */
    kullanim: '',
    resimler: new Map<number, Buffer>(),
    /** The times since which the tutorials were asked for. */
    istenenler: [] as number[],
  }
  const yalanlar = new Map<string, unknown[]>()
  let sonNo = 0

  const yeniBelirtec = () => `belirtec${++sonNo}`
  const hesapBul = (eposta: string) => hesaplar.find(hesap => hesap.eposta === eposta)
  const ogrenciHesabiBul = (eposta: string) =>
    ogrenciHesaplari.find(hesap => hesap.eposta === eposta.toLowerCase())
  const sifreUygunMu = (sifre: string) => sifre.length >= 4

  /** By group and number: where it is taken, what the data must look like, and the answer. */
  interface Islem {
    /** `servis/islem` if not told. */
    yer?: string
    bicim?: Bicim
    /** Carries a token: that of who is signed in, or any. All others carry none. */
    belirtec?: 'gecerli' | 'herhangi'
    yap: (veri: Veri, hesap: Hesap, dosya: Mesaj['dosya']) => object
  }
  const mesajBicimi: Bicim = { a: 'sayi', b: 'metin', c: 'sayi', d: 'sayi', e: 'sayi' }
  const mesajEkle = (mesaj: Pick<Mesaj, 'cihazNo' | 'metin'> & Partial<Mesaj>): Mesaj => {
    const an = simdi()
    const yeni = {
      id: ++sonNo,
      ikinciMetin: '',
      zaman: an,
      okunma: 0,
      destekten: false,
      degisim: an,
    }
    mesajlar.push({ ...yeni, ...mesaj })
    return mesajlar.at(-1)!
  }
  const mesajAl = ({ a: cihazNo, b: metin }: Veri, dosya?: Mesaj['dosya']) => {
    // Who isn't registered can't be answered.
    if (cihazNo < 1) throw new KuralDisi('2/1: the phone has no number')
    const { id, zaman } = mesajEkle({ cihazNo, metin, dosya })
    return sonuc(1, { a: id, b: zaman, c: '' })
  }
  const islemler: Readonly<Record<string, Islem>> = {
    '1/1': {
      bicim: {
        a: 'sayi',
        b: 'sayi',
        c: 'metin',
        d: 'sayi',
        e: 'metin',
        f: 'metin',
        g: 'metin',
        h: 'metin',
        j: 'sayi',
        k: 'sayi',
        m: 'sayi',
        n: 'metin',
        o: 'metin',
      },
      yap: cihaz => {
        const eskisi = cihazlar.findIndex(({ c }) => c === cihaz.c)
        return sonuc(1, { a: eskisi < 0 ? cihazlar.push(cihaz) : eskisi + 1, c: 0, d: '' })
      },
    },
    '1/2': {
      bicim: {
        a: 'sayi',
        b: 'sayi',
        c: 'sayi',
        d: 'sayi',
        e: 'metin',
        g: 'metin',
        h: 'metin',
      },
      yap: ({ b }) => (cihazlar[b - 1] ? sonuc(1, { a: b, c: 0, d: '' }) : sonuc(10, {})),
    },
    '2/1': { bicim: mesajBicimi, yap: veri => mesajAl(veri) },
    '2/2': {
      yer: 'servis/DosyaYukle',
      bicim: mesajBicimi,
      yap: (veri, _, dosya) => mesajAl(veri, dosya),
    },
    '2/3': {
      bicim: { a: 'sayi', b: 'sayi' },
      yap: ({ a, b }) =>
        sonuc(1, {
          a: mesajlar
            .filter(({ cihazNo, degisim }) => cihazNo === a && degisim >= b)
            .map(mesaj => ({
              a: mesaj.id,
              b: mesaj.zaman,
              c: mesaj.okunma,
              d: Number(mesaj.destekten),
              e: mesaj.metin,
              f: mesaj.ikinciMetin,
              g: mesaj.dosya?.ad ?? '',
              h: 0,
              k: 0,
            })),
        }),
    },
    '2/8': {
      yer: 'servis/DosyaIndir',
      bicim: { a: 'sayi' },
      yap: ({ a }) =>
        new Cevap({ govde: mesajlar.find(({ id }) => id === a)?.dosya?.icerik ?? '' }),
    },
    '2/4': {
      bicim: { a: 'sayi', b: 'sayi' },
      yap: ({ a }) => {
        for (const mesaj of mesajlar)
          if (mesaj.cihazNo === a && mesaj.destekten && mesaj.okunma === 0)
            Object.assign(mesaj, { okunma: simdi(), degisim: simdi() })
        return sonuc(1)
      },
    },
    '4/1': {
      bicim: { a: 'metin', b: 'metin', c: 'metin', d: 'metin', e: 'metin', f: 'sayi' },
      yap: ({ a: telefon, b: eposta, c: sifre, d: ad, f: durum }) => {
        if (hesapBul(eposta)) return sonuc(11)
        if (!sifreUygunMu(sifre)) return sonuc(15)
        const belirtec = yeniBelirtec()
        const depo = new EsitlemeDeposu()
        hesaplar.push({ id: ++sonNo, belirtec, telefon, eposta, sifre, ad, durum, depo })
        return sonuc(1, { a: belirtec, b: sonNo })
      },
    },
    '4/2': {
      bicim: { a: 'metin', b: 'metin' },
      yap: ({ a, b }) => {
        const hesap = hesapBul(a)
        if (!hesap) return sonuc(12)
        if (hesap.sifre !== b) return sonuc(13)
        const { id, belirtec, telefon, eposta, ad, durum } = hesap
        return sonuc(1, { a: id, b: belirtec, c: telefon, d: eposta, e: ad, f: durum })
      },
    },
    '4/3': {
      bicim: { a: 'metin', b: 'metin', c: 'metin', d: 'metin' },
      belirtec: 'gecerli',
      yap: ({ a: telefon, b: eposta, c: ad }, hesap) => {
        if (![hesap, undefined].includes(hesapBul(eposta))) return sonuc(11)
        Object.assign(hesap, { telefon, eposta, ad })
        return sonuc(1)
      },
    },
    '4/4': {
      bicim: { a: 'metin' },
      belirtec: 'gecerli',
      yap: ({ a: sifre }, hesap) => {
        if (!sifreUygunMu(sifre)) return sonuc(15)
        Object.assign(hesap, { sifre, belirtec: yeniBelirtec() })
        return sonuc(1, { a: hesap.belirtec })
      },
    },
    '4/5': {
      bicim: { a: 'metin' },
      belirtec: 'herhangi',
      yap: ({ a }) => {
        const hesap = hesapBul(a)
        if (!hesap) return sonuc(12)
        hesap.kod = `${++sonNo}`
        return sonuc(1)
      },
    },
    '4/6': {
      bicim: { a: 'metin', b: 'metin', c: 'metin' },
      belirtec: 'herhangi',
      yap: ({ a, b, c }) => {
        const hesap = hesapBul(a)
        if (!hesap) return sonuc(12)
        if (hesap.kod !== b) return sonuc(hesap.kod ? 17 : 16)
        if (!sifreUygunMu(c)) return sonuc(15)
        Object.assign(hesap, { sifre: c, kod: undefined, belirtec: yeniBelirtec() })
        return sonuc(1)
      },
    },
    '4/8': {
      bicim: { a: 'sayi', b: 'metin' },
      belirtec: 'gecerli',
      yap: ({ b }) => sonuc(kodlar.delete(b) ? 1 : 18),
    },
    '4/9': {
      bicim: {},
      belirtec: 'gecerli',
      yap: (_, hesap) => {
        hesaplar.splice(hesaplar.indexOf(hesap), 1)
        return sonuc(1)
      },
    },
    '13/1': {
      bicim: { a: 'sayi', b: 'sayi', c: 'sayi', d: 'metin', e: 'metin' },
      yap: ({ a }) => {
        icerik.istenenler.push(a)
        return sonuc(1, icerik.ogreticiler)
      },
    },
    '13/2': {
      yer: 'servis/DosyaIndir',
      bicim: { a: 'sayi', b: 'metin' },
      yap: ({ a }) => new Cevap({ govde: icerik.resimler.get(a) ?? '' }),
    },
    '15/1': {
      bicim: { a: 'sayi', b: 'sayi', c: 'metin' },
      yap: () => sonuc(1, { a: icerik.kullanim }),
    },
    '50/2': {
      belirtec: 'gecerli',
      yap: (_, hesap) => {
        hesap.depo.sifirla()
        return sonuc(1)
      },
    },
    '50/3': {
      yer: 'velmora/islem',
      bicim: { a: ['metin'] },
      belirtec: 'gecerli',
      yap: ({ a }) => {
        const girdi = (eposta: string) => ({ a: ogrenciHesabiBul(eposta)?.id ?? 0, b: eposta })
        return sonuc(1, { a: (a as string[]).map(girdi) })
      },
    },
    '50/4': {
      yer: 'velmora/islem',
      bicim: { a: 'metin', b: [{ a: 'metin', b: 'metin', c: 'metin', d: 'metin' }] },
      belirtec: 'gecerli',
      yap: ({ b }, { id: ogretmen }) => {
        const epostalar = (b as { b: string }[]).map(({ b: eposta }) => eposta)
        const olanlar = epostalar.flatMap(eposta => ogrenciHesabiBul(eposta) ?? [])
        const yeniler = epostalar
          .filter(eposta => !ogrenciHesabiBul(eposta))
          .map(eposta => ({
            id: ++sonNo,
            eposta: eposta.toLowerCase(),
            sifre: `sifre${sonNo}`,
            ogretmen,
            cihazli: true,
          }))
        ogrenciHesaplari.push(...yeniler)
        return sonuc(1, {
          a: yeniler.map(({ id, eposta, sifre }) => ({ a: id, b: eposta, c: sifre })),
          b: olanlar.map(({ id, eposta }) => ({ a: id, b: eposta })),
          c: [],
        })
      },
    },
    '50/6': {
      yer: 'velmora/islem',
      bicim: { a: 'metin', b: 'metin', c: ['sayi'] },
      belirtec: 'gecerli',
      yap: ({ a: kimden, b: metin, c: hesaplar }) => {
        bildirimler.push({ kimden, metin, hesaplar })
        const cihazi = (id: number) => ogrenciHesaplari.find(hesap => hesap.id === id)?.cihazli
        const idler: number[] = hesaplar
        return sonuc(1, {
          a: idler.filter(id => cihazi(id) === undefined),
          b: idler.filter(id => cihazi(id) === false),
          c: [],
          d: idler.filter(cihazi),
        })
      },
    },
    '50/9': {
      yer: 'velmora/islem',
      bicim: { a: ['sayi'] },
      belirtec: 'gecerli',
      yap: ({ a }, { id: ogretmen }) => {
        const idler: number[] = a
        const bulunanlar = ogrenciHesaplari.filter(({ id }) => idler.includes(id))
        const kendininkiler = bulunanlar.filter(hesap => hesap.ogretmen === ogretmen)
        for (const hesap of kendininkiler) hesap.sifre = `sifre${++sonNo}`
        return sonuc(1, {
          a: kendininkiler.map(({ id, eposta, sifre }) => ({ a: id, b: eposta, c: sifre })),
          b: [],
          c: bulunanlar.filter(hesap => hesap.ogretmen !== ogretmen).map(({ id }) => id),
          d: idler.filter(id => !bulunanlar.some(hesap => hesap.id === id)),
        })
      },
    },
    '4/10': {
      bicim: { a: 'sayi', b: 'sayi', c: 'sayi' },
      belirtec: 'gecerli',
      yap: () => sonuc(1),
    },
  }

  function islemYap(yer: string, talep: string, dosya?: Mesaj['dosya']) {
    const { s, i, d, o, ...digerleri } = JSON.parse(talep)
    const ad = `${s}/${i}`
    const islem = islemler[ad]
    if (!islem || (islem.yer ?? 'servis/islem') !== yer || Object.keys(digerleri).length > 0)
      throw new KuralDisi(`${ad} is unknown at ${yer}`)
    if (islem.belirtec ? typeof o !== 'string' : o !== null)
      throw new KuralDisi(`${ad}: ${islem.belirtec ? 'no token' : 'a token'}`)
    const veri = islem.bicim ? denetle(JSON.parse(d), islem.bicim, ad) : ({} as Veri)
    const yalan = yalanlar.get(ad)?.shift()
    if (yalan !== undefined) return yalan
    const hesap = hesaplar.find(({ belirtec }) => belirtec === o)
    if (islem.belirtec === 'gecerli' && !hesap) return sonuc(14)
    return islem.yap(veri, hesap!, dosya)
  }

  function esitle(govde: string) {
    const { o, d } = JSON.parse(govde)
    let bolumler: ReturnType<typeof EsitlemeDeposu.oku>
    try {
      bolumler = EsitlemeDeposu.oku(d)
    } catch (hata) {
      throw new KuralDisi(`esitle: ${(hata as Error).message}`)
    }
    const yalan = yalanlar.get('esitle')?.shift()
    const hesap = hesaplar.find(({ belirtec }) => belirtec === o)
    if (!hesap) return sonuc(14)
    const cevap = { m: 1, d: hesap.depo.esitle(bolumler, d['1'], d['2']) }
    return typeof yalan === 'function' ? yalan(cevap) : (yalan ?? cevap)
  }

  /** Has a request that breaks the protocol fail the test that made it. */
  const kurallica = (is: (istek: Istek) => unknown) => async (istek: Istek) => {
    try {
      return await is(istek)
    } catch (hata) {
      if (!(hata instanceof KuralDisi)) throw hata
      console.error('Refused:', hata.message)
      return new Cevap({ durum: 400 })
    }
  }
  const sunucu = await sahteSunucuBaslat({
    'GET /servis/get': () => 'ok',
    'GET /velmora/get': () => 'ok',
    'POST /servis/islem': kurallica(({ govde }) => islemYap('servis/islem', `${govde}`)),
    'POST /velmora/islem': kurallica(({ govde }) => islemYap('velmora/islem', `${govde}`)),
    'POST /velmora/esitle': kurallica(({ govde }) => esitle(`${govde}`)),
    'POST /servis/DosyaYukle': kurallica(async istek => {
      const form = await formuOku(istek)
      const dosya = form.get('file') as File
      const icerik = Buffer.from(await dosya.arrayBuffer())
      return islemYap('servis/DosyaYukle', `${form.get('talep')}`, { ad: dosya.name, icerik })
    }),
    'POST /servis/DosyaIndir': kurallica(async istek =>
      islemYap('servis/DosyaIndir', `${(await formuOku(istek)).get('talep')}`),
    ),
  })
  return {
    ...sunucu,
    hesaplar,
    cihazlar,
    mesajlar,
    kodlar,
    /** What support writes to a phone. */
    destekYazsin: (metin: string, mesaj: Partial<Mesaj> = {}): Mesaj =>
      mesajEkle({ cihazNo: cihazlar.length, metin, destekten: true, ...mesaj }),
    ogrenciHesaplari,
    bildirimler,
    icerik,
    /**
     * Has the next request of this operation, such as `4/2` or `esitle`, answered so, whatever it asks. A function
     * twists the right answer to a sync.
     */
    yalanSoyle(islem: string, cevap: unknown): void {
      yalanlar.set(islem, [...(yalanlar.get(islem) ?? []), cevap])
    },
    yapilandirma: { servisAdresi: sunucu.adres },
  }
}
