import { afterAll, expect, test, vi } from 'vitest'
import { type EsitlenenTelefon, esitlenenTelefonAl } from '../../../test/esitlenenTelefon'
import { sahteServisBaslat } from '../../../test/sahteSunucu/sahteServis'
import { saat } from '../../../test/sahteSunucu/sahteSunucu'

const servis = await sahteServisBaslat()
afterAll(servis.kapat)
afterAll(() => void vi.useRealTimers())

/** The same numbers for the same seed. */
function zar(tohum: number) {
  let durum = tohum
  return (n: number) => {
    durum = (durum * 48271) % 2147483647
    return Math.floor((durum / 2147483647) * n)
  }
}

/** By how many seconds each clock is ahead. */
const SAATLER = [0, 3 * 3600, -2 * 3600]
const EPOSTA = 'ayse@example.com'
type Kayit = Readonly<Record<string, unknown>> & { readonly id: number }

async function yasa(tohum: number, adimSayisi: number) {
  const sec = zar(tohum + 1)
  vi.useFakeTimers({ toFake: ['Date'] })
  servis.hesaplar.length = 0
  const basla = Date.UTC(2027, 0, 1)
  let gecen = 0
  const gunluk: string[] = []
  const telefonlar: EsitlenenTelefon[] = []
  const eline = (no: number) => {
    gecen += 3000 + sec(60_000)
    telefonlar[no]?.eline()
    vi.setSystemTime(basla + gecen + SAATLER[no]! * 1000 + no)
    saat.telefonIleri = SAATLER[no]!
    return telefonlar[no]!
  }
  for (const no of SAATLER.keys()) {
    eline(no)
    const telefon = await esitlenenTelefonAl(servis.yapilandirma, no + 1)
    telefonlar.push(telefon)
    if (no === 0) await telefon.hesapOlustur({ ad: 'Ayşe', telefon: '', eposta: EPOSTA }, 'gizli')
    else await telefon.hesapGirisYap(EPOSTA, 'gizli')
  }

  /** All that was ever made, and of that what somebody wanted gone. */
  const yapilanlar = new Map<number, string>()
  const silinenler = new Set<number>()
  const idleri = async (t: EsitlenenTelefon) =>
    ((await t.hepsi()) as Kayit[][]).flat().map(({ id }) => id)
  const birini = (liste: readonly Kayit[]) => liste[sec(liste.length)]

  type Is = (t: EsitlenenTelefon, no: number) => Promise<string | undefined>
  const yedekler: Awaited<ReturnType<EsitlenenTelefon['yedekle']>>[][] = SAATLER.map(() => [])
  const isler: Record<string, Is> = {
    async ekle(t) {
      const okul = birini(await t.okullar.sorgula()) ?? (await t.okulEkle('Okul'))
      yapilanlar.set(okul.id, 'okul')
      const ogrenci = await t.ogrenciEkle(okul.id, `Öğrenci ${yapilanlar.size}`)
      yapilanlar.set(ogrenci.id, 'ogrenci')
      return `${ogrenci.id}`
    },
    async kagitOku(t) {
      const sinav = birini(await t.sinavlar.sorgula()) ?? (await t.sinavEkle())
      yapilanlar.set(sinav.id, 'sinav')
      const kagit = await t.kagitEkle(sinav.id)
      yapilanlar.set(kagit.id, 'kagit')
      return `${kagit.id} of ${sinav.id}`
    },
    async sinavEkle(t) {
      const { id } = await t.sinavEkle()
      yapilanlar.set(id, 'sinav')
      await t.cevapYaz(id, 2 ** (1 + sec(4)))
      return `${id}`
    },
    async degistir(t) {
      const ogrenci = birini(await t.ogrenciler.sorgula())
      if (ogrenci) await t.ogrenciler.degistir(ogrenci.id, { adSoyad: `Yeni ${sec(1000)}` })
      return ogrenci && `${ogrenci.id}`
    },
    async ogrenciSil(t) {
      const ogrenci = birini(await t.ogrenciler.sorgula())
      if (!ogrenci) return undefined
      silinenler.add(ogrenci.id)
      await t.ogrenciler.sil(ogrenci as never)
      return `${ogrenci.id}`
    },
    async sinavSil(t) {
      const sinav = birini(await t.sinavlar.sorgula())
      if (!sinav) return undefined
      silinenler.add(sinav.id)
      for (const { id } of await t.kagitlar.sorgula({ sinavId: sinav.id })) silinenler.add(id)
      await t.sinavlar.sil(sinav as never)
      return `${sinav.id}`
    },
    async yedekle(t, no) {
      yedekler[no]!.push(await t.yedekle())
      return ''
    },
    async geriYukle(t, no) {
      const yedek = yedekler[no]!.at(-1)
      if (!yedek) return undefined
      const once = await idleri(t)
      await t.geriYukle(yedek)
      const sonra = new Set(await idleri(t))
      for (const id of once) if (!sonra.has(id)) silinenler.add(id)
      return `without ${once.filter(id => !sonra.has(id))}`
    },
    async bosalt(t) {
      // All that the account has goes with it.
      for (const bolum of servis.hesaplar[0]!.depo.kayitlar.values())
        for (const id of bolum.keys()) silinenler.add(id)
      for (const id of await idleri(t)) silinenler.add(id)
      await t.anaVeritabani.hepsiniDegistir({ gelenden: false, yeniResimler: false })
      return ''
    },
  }
  const siklik = [
    'ekle',
    'ekle',
    'ekle',
    'kagitOku',
    'kagitOku',
    'kagitOku',
    'sinavEkle',
    'degistir',
    'degistir',
    'ogrenciSil',
    'sinavSil',
    'yedekle',
    'yedekle',
    'geriYukle',
  ] as const

  const kesintiler = [
    () => servis.arizalan({ tur: 'hataSayfasi' }),
    () => servis.arizalan({ tur: 'kopuk' }),
    () => servis.arizalan({ tur: 'yarim' }),
    () => servis.arizalan({ tur: 'kopuk' }, 'POST /velmora/esitle'),
    () => servis.arizalan({ tur: 'yarim' }, 'POST /velmora/esitle'),
    () => servis.arizalan({ tur: 'kopuk' }, 'POST /servis/islem'),
  ]
  async function esitle(no: number, kesilir: boolean) {
    const t = eline(no)
    if (kesilir) {
      const kesinti = sec(kesintiler.length + 2)
      if (kesinti < kesintiler.length) kesintiler[kesinti]!()
      else if (kesinti === kesintiler.length) t.bozul('uygulamadan')
      else t.bozul('uyguladiktan')
    }
    const sonuc = await t.esitle().then(
      () => 'ok',
      hata => `${hata.message}`,
    )
    vi.restoreAllMocks()
    servis.arizalariUnut()
    gunluk.push(`${no} esitle ${kesilir ? 'cut' : ''} ${sonuc} ${t.esitlemeEngeli.nedenler}`)
    if (t.esitlemeEngeli.nedenler.length > 0 && (!kesilir || sec(2) === 0)) {
      // Somebody did want them gone.
      await t.anaVeritabani.silmeleriBitir(sec(2) === 0 ? 'sil' : 'kalsin')
      t.esitlemeEngeli.gecti('silmelerBekliyor')
    }
  }

  for (let adim = 0; adim < adimSayisi; adim++) {
    const no = sec(3)
    const t = eline(no)
    const ad = tohum % 4 === 3 && sec(25) === 0 ? 'bosalt' : siklik[sec(siklik.length)]!
    gunluk.push(`${no} ${ad} ${await isler[ad]!(t, no)}`)
    if (sec(2) === 0) await esitle(sec(3), sec(2) === 0)
  }
  for (let tur = 0; tur < 6; tur++) for (const no of SAATLER.keys()) await esitle(no, false)

  const sonlar = []
  for (const no of SAATLER.keys()) sonlar.push(await eline(no).hepsi())
  const duranlar = new Set((sonlar[0] as Kayit[][]).flat().map(({ id }) => id))
  const kayiplar = [...yapilanlar].filter(([id]) => !duranlar.has(id) && !silinenler.has(id))
  return { sonlar, kayiplar, gunluk }
}

test.each([1, 2, 3, 4, 6, 8, 27, 43])(
  'three phones with clocks hours apart end with the same records, and none is missing that nobody deleted (%i)',
  async tohum => {
    const { sonlar, kayiplar, gunluk } = await yasa(tohum, tohum % 2 ? 25 : 60)
    expect(kayiplar, gunluk.join('\n')).toEqual([])
    expect(sonlar[1], gunluk.join('\n')).toEqual(sonlar[0])
    expect(sonlar[2], gunluk.join('\n')).toEqual(sonlar[0])
  },
)
