/*
 * Plays Google's sign-in page and the calls of Drive that deal with files, keeping the files in
 * memory. Signing in hands out a token, without which the calls answer 401. An upload is opened
 * with a name and a length, gets an address of its own, and is filled there by PUT requests until
 * it is complete and becomes a file in dosyalar. Tests get that list, can sign in without the
 * page, and can end the sessions.
 */
import { Cevap, type Istek, type SahteSunucu, sahteSunucuBaslat } from './sahteSunucu'

interface Dosya {
  id: string
  name: string
  modifiedTime: string
  icerik: Buffer
  trashed: boolean
}
interface Yukleme {
  id: string | undefined
  name: string
  boy: number
  gelen: Buffer
}

const hata = (durum: number, reason: string) =>
  new Cevap({ durum, govde: JSON.stringify({ error: { code: durum, errors: [{ reason }] } }) })

/** Google's sign-in page and the calls of Drive, as its public documentation tells them. */
export async function sahteDriveBaslat(eposta = 'ayse@example.com') {
  const dosyalar: Dosya[] = []
  const yuklemeler = new Map<string, Yukleme>()
  const belirtecler = new Set<string>()
  // Tokens and uploads share this counter, so the ids of files can have gaps.
  let sonNo = 0

  /** Answers the value of the header with which the next requests may come. */
  const girisYap = () => {
    const yetki = `Bearer belirtec${++sonNo}`
    belirtecler.add(yetki)
    return yetki
  }
  // The token is looked up when the request comes, so oturumlariBitir also stops an upload that is
  // under way. What has arrived stays in yuklemeler, and the upload can go on with a new token.
  const girisliyse =
    (is: (istek: Istek) => unknown) =>
    (istek: Istek): unknown =>
      belirtecler.has(istek.basliklar.authorization ?? '') ? is(istek) : hata(401, 'authError')

  const ozet = ({ icerik, ...dosya }: Dosya) => ({ ...dosya, size: `${icerik.length}` })

  const yuklemeAc = girisliyse(({ govde, basliklar, yoldan }) => {
    // A new file comes without an id and passes; an update needs a file that is there.
    if (yoldan.id && !dosyalar.some(({ id }) => id === yoldan.id)) return hata(404, 'notFound')
    const no = `${++sonNo}`
    yuklemeler.set(no, {
      id: yoldan.id,
      name: JSON.parse(`${govde}`).name,
      boy: Number(basliklar['x-upload-content-length']),
      gelen: Buffer.alloc(0),
    })
    return new Cevap({ basliklar: { Location: `${sunucu.adres}/yukleme/${no}` } })
  })

  const yuklemeAl = girisliyse(({ govde, basliklar, yoldan }) => {
    const yukleme = yuklemeler.get(yoldan.no!)
    if (!yukleme) return hata(404, 'notFound')
    const [, basi] = /^bytes (\d+|\*)/.exec(basliklar['content-range'] ?? '') ?? []
    if (basi !== '*') {
      // Pieces have to follow on without gap or overlap. A missing header gives NaN, which equals
      // no length, and is refused too.
      if (Number(basi) !== yukleme.gelen.length) return hata(400, 'badRange')
      yukleme.gelen = Buffer.concat([yukleme.gelen, govde])
    }
    const { gelen, boy, id, name } = yukleme
    // When 100 of 250 bytes are there, the answer is 308 with the range 0-99. Before the first
    // byte there is no range to tell.
    if (gelen.length < boy)
      return new Cevap({
        durum: 308,
        basliklar: gelen.length > 0 ? { Range: `bytes=0-${gelen.length - 1}` } : {},
      })
    // Asked once more, it answers the same file.
    const eski = dosyalar.find(dosya => dosya.id === (id ?? `dosya${yoldan.no}`))
    const yeni = eski ?? {
      id: `dosya${yoldan.no}`,
      trashed: false,
      name,
      icerik: gelen,
      modifiedTime: '',
    }
    if (!eski) dosyalar.push(yeni)
    // An update changes the stored object itself, which keeps its id and name.
    Object.assign(yeni, { icerik: gelen, modifiedTime: new Date().toISOString() })
    return ozet(yeni)
  })

  const sunucu: SahteSunucu = await sahteSunucuBaslat({
    'GET /giris': ({ sorgu }) => {
      // The answer stands behind the #, which a browser doesn't send to the server; the page that
      // is opened has to read it.
      const donus = `${sorgu.get('redirect_uri')}#`
      const ek = { token_type: 'Bearer', expires_in: '3599', state: sorgu.get('state')! }
      const access_token = girisYap().replace('Bearer ', '')
      const evet = donus + new URLSearchParams({ access_token, ...ek })
      const hayir = donus + new URLSearchParams({ error: 'access_denied', ...ek })
      return new Cevap({
        // Cuts the link between the windows, as Google does.
        basliklar: { 'Content-Type': 'text/html', 'Cross-Origin-Opener-Policy': 'same-origin' },
        govde: `<link rel="icon" href="data:,"><a href="${evet}">Allow</a> <a href="${hayir}">Refuse</a>`,
      })
    },
    'GET /drive/v3/about': girisliyse(() => ({ user: { emailAddress: eposta } })),
    'GET /drive/v3/files': girisliyse(({ sorgu }) => {
      // Two forms of the query are understood, with and without the part about trashed files.
      // Another query leaves name undefined and finds nothing.
      const [, name, copsuz] =
        /^name = '(.+?)'( and trashed = false)?$/.exec(sorgu.get('q') ?? '') ?? []
      return {
        files: dosyalar.filter(d => d.name === name && !(copsuz && d.trashed)).map(ozet),
      }
    }),
    'GET /drive/v3/files/:id': girisliyse(({ yoldan, basliklar, sorgu }) => {
      const dosya = dosyalar.find(({ id }) => id === yoldan.id)
      if (!dosya) return hata(404, 'notFound')
      if (sorgu.get('alt') !== 'media') return ozet(dosya)
      const [, basi, sonu] = /^bytes=(\d+)-(\d+)$/.exec(basliklar.range ?? '') ?? []
      if (basi === undefined) return new Cevap({ govde: dosya.icerik })
      // The last byte of a range belongs to it, but the end of subarray doesn't, hence + 1: the
      // range 0-99 gives 100 bytes.
      return new Cevap({
        durum: 206,
        govde: dosya.icerik.subarray(Number(basi), Number(sonu) + 1),
      })
    }),
    'POST /upload/drive/v3/files': yuklemeAc,
    'PATCH /upload/drive/v3/files/:id': yuklemeAc,
    'PUT /yukleme/:no': yuklemeAl,
  })
  return {
    ...sunucu,
    dosyalar,
    girisYap,
    /** As after an hour. */
    oturumlariBitir: () => belirtecler.clear(),
    yapilandirma: {
      googleIstemciNo: 'istemci',
      googleGirisAdresi: `${sunucu.adres}/giris`,
      googleDriveAdresi: sunucu.adres,
    },
  }
}
