/*
 * Takes accounts through their life against a fake service: making one, signing in on a second
 * phone, changing and replacing the password, deleting it, and what happens when the service fails
 * or the sync stands still. One server is shared by the tests, and they look into servis.hesaplar
 * to see what it really holds. The last two tests empty that list first, because they find their
 * accounts by index. Faults are set before the tap or restart that is to meet them.
 */
import { expect, test } from 'vitest'
import { kusurlar } from './kusurlar'
import type {} from './ornekOkul/main'
import { sahteServisBaslat } from './sahteSunucu/sahteServis'
import { kayitlariYitir, onKezOnayla, type Telefon, telefonAl } from './telefon'

const servis = await sahteServisBaslat()
const { yapilandirma } = servis

async function yaz({ sayfa }: Telefon, alanlar: Readonly<Record<string, string>>) {
  // exact is needed because 'Şifre' is also the beginning of 'Şifre tekrarı', and a loose match
  // would find both fields.
  for (const [ad, metin] of Object.entries(alanlar))
    await sayfa.getByRole('textbox', { name: ad, exact: true }).fill(metin)
}
/** As another phone of the same account would. */
function ucuncuTelefondanEkle(d: string) {
  const { depo } = servis.hesaplar[0]!
  // The first student of the account serves as a pattern of which a few fields are replaced, so
  // one must have been synced before.
  const ogrenci = [...depo.kayitlar.get('h')!.values()][0]!.satir!
  const yeni = { ...ogrenci, a: Date.now(), b: Math.floor(Date.now() / 1000), d }
  // Every section of the store is passed on, but only 'h' carries a row; the others are empty.
  const bolumler = [...depo.kayitlar.keys()].map(harf => {
    const b = harf === 'h' ? [yeni] : []
    return [harf, { a: [], b }] as const
  })
  depo.esitle(new Map(bolumler), 99, 1)
}
const hesabiAc = (telefon: Telefon, ad: string, ...adlar: string[]) =>
  telefon.dokun('Sayfalar', ad, ...adlar)

test('a teacher makes an account and finds everything on a second phone; what was refused stays as typed', async () => {
  const ev = await telefonAl({
    yapilandirma,
    beklenenHata: /records are gone|favicon/,
    kayitlar: async () => void (await veri.ornekOkulEkle({ okul: 2, ogrenci: 20, kagit: 3 })),
  })
  await hesabiAc(ev, 'Hesap Bilgileri', 'Hesap oluştur')
  // The address is typed with spaces around it and must be shown without them later. The passwords
  // differ in their last letter.
  await yaz(ev, {
    'Ad soyad': 'Ayşe Işık',
    'E-posta': ' ayse@example.com ',
    Şifre: 'abc',
    'Şifre tekrarı': 'abd',
  })
  await ev.dokun('Oluştur')
  await ev.gor('Şifreler aynı değil')
  await yaz(ev, { 'Şifre tekrarı': 'abc' })
  // Now the two passwords agree, and this time 'abc' itself is refused. The other fields must
  // survive both refusals.
  await ev.dokun('Oluştur')
  await ev.gor('Şifre Geçersiz')
  expect(await ev.sayfa.getByRole('textbox', { name: 'Ad soyad' }).inputValue()).toBe('Ayşe Işık')
  await yaz(ev, { Şifre: 'gizli şifre', 'Şifre tekrarı': 'gizli şifre' })
  await ev.dokun('Oluştur')
  await hesabiAc(ev, 'Ayşe Işık', 'Kullanıcı Ayarları')
  await ev.gor('ayse@example.com')
  expect(await kusurlar(ev)).toEqual([])
  await ev.dokun('Şimdi eşitle', 'Tamam')
  await ev.gor('Veriler eşitlendi')
  const hesaptakiler = servis.hesaplar[0]!.depo.kayitlar.get('h')!
  // Two schools with 20 students each.
  expect(hesaptakiler.size).toBe(40)

  // Where the browser has dropped them, all come back, not only what has changed since.
  await kayitlariYitir(ev)
  await ev.baslat()
  await ev.dokun('Hesabımdaki kayıtları al')
  await ev.gor('Veriler eşitlendi')
  await ev.dokun('Sınavlar')
  await ev.gor('Deneme 2')
  // Counts rows and not just entries. Forty of them mean that the loss on the phone wasn't passed
  // on to the account as deletions.
  expect([...hesaptakiler.values()].filter(({ satir }) => satir)).toHaveLength(40)

  const okul = await telefonAl({ yapilandirma, koyu: true })
  await hesabiAc(okul, 'Hesap Bilgileri', 'Giriş yap')
  await yaz(okul, { 'E-posta': 'ayse@example.com', Şifre: 'yanlış' })
  await okul.dokun('Giriş yap')
  await okul.gor('Şifre Hatalı')
  await yaz(okul, { Şifre: 'gizli şifre' })
  // Holds the sync back for two seconds, so that the exam list is opened before the records have
  // come.
  servis.arizalan({ tur: 'gec', sure: 2000 }, 'POST /velmora/esitle')
  await okul.dokun('Giriş yap')
  await okul.gor('Giriş yapıldı')
  // Nobody is asked which forms he wants while his own are on their way.
  await okul.dokun('Sınavlar')
  await okul.gor('Deneme 1')
  await okul.geri()
  // The first sync runs by itself, and the open list takes up what it brings.
  await okul.dokun('Öğrenciler')
  await okul.sayfa.getByRole('listitem').first().waitFor()

  // A student who comes while the list is open takes neither its place nor the search.
  servis.arizalan({ tur: 'gec', sure: 6000 }, 'POST /velmora/esitle')
  // Added before the restart, so that the sync after it has a new student to bring. The six
  // seconds leave time to open the list and scroll it.
  ucuncuTelefondanEkle('Zeynep Yeni')
  await okul.baslat()
  await okul.dokun('Öğrenciler')
  // The element that scrolls is the parent of the list, not the list itself.
  const liste = okul.sayfa.getByRole('list').locator('..').last()
  await okul.sayfa.getByRole('listitem').first().waitFor()
  await liste.evaluate(oge => oge.scrollTo(0, 700))
  const yer = () => liste.evaluate(oge => oge.scrollTop)
  // Makes sure that the list is long enough to scroll this far, or the same check after the sync
  // would prove nothing.
  expect(await yer()).toBe(700)
  // The 40 students and the new one.
  await expect.poll(() => okul.sayfa.getByText('(41)').count()).toBe(1)
  expect(await yer()).toBe(700)
})

test('with a service that is down the app is as before, and says so when it is asked', async () => {
  const telefon = await telefonAl({ yapilandirma, beklenenHata: /502|503|status/ })
  await hesabiAc(telefon, 'Hesap Bilgileri', 'Giriş yap')
  await yaz(telefon, { 'E-posta': 'ayse@example.com', Şifre: 'gizli' })
  // The service answers with an error page here, and the user is told its status.
  servis.arizalan({ tur: 'hataSayfasi', durum: 503 }, 'POST /servis/islem')
  await telefon.dokun('Giriş yap')
  await telefon.sayfa.getByText('Status code 503').waitFor()
  await telefon.dokun('Tamam')
  // One that never answers can be left.
  servis.arizalan({ tur: 'sessiz' }, 'POST /servis/islem')
  await telefon.dokun('Giriş yap', 'İptal')
  expect(await telefon.sayfa.getByRole('textbox', { name: 'E-posta' }).inputValue()).toBe(
    'ayse@example.com',
  )
})

test('name and password change, a forgotten one is replaced, and the account can be deleted', async () => {
  // Empties the array in place, so servis.hesaplar stays the same array and the account made next
  // has index 0.
  servis.hesaplar.length = 0
  // By way of the app's own server, for a service that lets no page ask it.
  const telefon = await telefonAl({
    yapilandirma: { servisAdresi: '/tasiyici/velmora' },
    ortam: { VELMORA_SERVIS_ADRESI: servis.adres },
  })
  await hesabiAc(telefon, 'Hesap Bilgileri', 'Hesap oluştur')
  await yaz(telefon, {
    'Ad soyad': 'Can',
    'E-posta': 'can@example.com',
    Şifre: 'gizli',
    'Şifre tekrarı': 'gizli',
  })
  await telefon.dokun('Oluştur')
  await hesabiAc(telefon, 'Can', 'Kullanıcı Bilgileri')
  await yaz(telefon, { 'Ad soyad': 'Can Su', 'E-posta': 'cansu@example.com' })
  expect(await kusurlar(telefon)).toEqual([])
  await telefon.dokun('Güncelle')
  await telefon.gor('Kullanıcı bilgileri güncellendi')
  await telefon.geri()
  // The changed user is the one that a new start finds.
  await telefon.baslat()
  await hesabiAc(telefon, 'Can Su', 'Şifre Güncelle')
  await yaz(telefon, { Şifre: 'yeni şifre', 'Şifre tekrarı': 'yeni şifre' })
  expect(await kusurlar(telefon)).toEqual([])
  await telefon.dokun('Güncelle')
  await telefon.gor('Şifre güncellendi')
  // Asks the service itself, so that the change is known to have arrived there and not just to be
  // shown as done.
  expect(servis.hesaplar[0]!.sifre).toBe('yeni şifre')

  await hesabiAc(telefon, 'Can Su', 'Çıkış yap', 'Evet')
  await telefon.gor('Çıkış yapıldı')
  await hesabiAc(telefon, 'Hesap Bilgileri', 'Giriş yap', 'Şifremi unuttum')
  await yaz(telefon, { 'E-posta': 'cansu@example.com' })
  await telefon.dokun('Sıfırlama Kodu Gönder')
  await telefon.gor('Sıfırlama kodu e-posta adresinize gönderildi')
  const sifre = { 'Yeni Şifre': 'üçüncü', 'Şifre tekrarı': 'üçüncü' }
  // A wrong code comes first. Afterwards only the code is typed again, so the new passwords must
  // have stayed in their fields.
  await yaz(telefon, { 'Sıfırlama kodu': '0', ...sifre })
  await telefon.dokun('Güncelle')
  await telefon.gor('Sıfırlama kodu yanlış')
  await yaz(telefon, { 'Sıfırlama kodu': servis.hesaplar[0]!.kod! })
  await telefon.dokun('Güncelle')
  await telefon.ekraniBekle('GirisSayfasi')
  // Signing in with the replaced password shows that the service took it over.
  await yaz(telefon, { 'E-posta': 'cansu@example.com', Şifre: 'üçüncü' })
  await telefon.dokun('Giriş yap')

  await hesabiAc(telefon, 'Can Su', 'Kullanıcı Ayarları', 'Hesabımı sil')
  await onKezOnayla(telefon, 'Sil')
  await telefon.dokun('Sil')
  await expect.poll(() => servis.hesaplar).toEqual([])
  // The menu entry no longer has the user's name, so deleting the account has also signed him out.
  await hesabiAc(telefon, 'Hesap Bilgileri')
  await telefon.gor('Giriş yap')
})

test('a phone on which the sync stands still tells why, and leads on', async () => {
  servis.hesaplar.length = 0
  const telefon = await telefonAl({
    yapilandirma,
    kayitlar: async () => void (await veri.ornekOkulEkle({ okul: 1, ogrenci: 5, kagit: 0 })),
  })
  // Undefined as long as there is no such account, which lets a poll wait until it is made.
  const ogrenciSayisi = (hesap: number) => servis.hesaplar[hesap]?.depo.kayitlar.get('h')?.size
  const hesapOlustur = async (ad: string, eposta: string) => {
    await yaz(telefon, {
      'Ad soyad': ad,
      'E-posta': eposta,
      Şifre: 'gizli',
      'Şifre tekrarı': 'gizli',
    })
    await telefon.dokun('Oluştur')
  }
  await hesabiAc(telefon, 'Hesap Bilgileri', 'Hesap oluştur')
  await hesapOlustur('Ayşe Işık', 'ayse@example.com')
  await expect.poll(() => ogrenciSayisi(0)).toBe(5)

  // Removed from the account on another phone.
  servis.yalanSoyle('1/2', { m: 11, d: '{}' })
  // The restart brings about the request that gets the false answer set just before.
  await telefon.baslat()
  const kapandi = 'Bu telefonda oturumunuz kapatıldı, kayıtlar artık eşitlenmiyor'
  await telefon.gor(kapandi)
  await hesabiAc(telefon, 'Hesap Bilgileri')
  // The message can itself be tapped and leads to signing in. From there a second account is made,
  // which gets index 1.
  await telefon.dokun(kapandi)
  await telefon.dokun('Giriş yap', 'Hesap Oluştur')
  await hesapOlustur('Can Su', 'can@example.com')

  const baskasinin = 'Bu telefondaki kayıtlar başka bir hesabın, bu yüzden eşitlenmiyor'
  await telefon.gor(baskasinin)
  await hesabiAc(telefon, 'Can Su', baskasinin)
  await telefon.dokun('Tamam')
  await telefon.gor('ayse@example.com')
  // None of the five students has gone to the second account, since the phone's records still
  // belong to the first.
  expect(ogrenciSayisi(1)).toBe(0)
  await telefon.dokun('Devam et')
  await telefon.gor('Veriler eşitlendi')
  // They go up once the question has been answered with 'Devam et'.
  expect(ogrenciSayisi(1)).toBe(5)
})
