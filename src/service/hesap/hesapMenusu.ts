/*
 * Puts together the account entry of the menu and what its items do. Account and sync hindrances
 * are read anew with each call of hesapMenusu, so a menu built earlier doesn't change by itself.
 * Hindrances come first, each with its way out, followed by the items for signing in or those of
 * the signed-in account.
 */
import AccountCircleOutlined from '@mui/icons-material/AccountCircleOutlined'
import Add from '@mui/icons-material/Add'
import BadgeOutlined from '@mui/icons-material/BadgeOutlined'
import LockResetOutlined from '@mui/icons-material/LockResetOutlined'
import LoginOutlined from '@mui/icons-material/LoginOutlined'
import LogoutOutlined from '@mui/icons-material/LogoutOutlined'
import ManageAccountsOutlined from '@mui/icons-material/ManageAccountsOutlined'
import QrCodeScannerOutlined from '@mui/icons-material/QrCodeScannerOutlined'
import SyncProblemOutlined from '@mui/icons-material/SyncProblemOutlined'
import { ekranAc, gezgin } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { bilgiMesajiGoster } from '../../common/sorular/bildirimler'
import { onayIste } from '../../common/sorular/onayDialog'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { type EngelNedeni, esitlemeEngeli } from '../esitleme/esitlemeEngeli'
import { silmeleriSor } from '../esitleme/silmeleriSor'
import { servisVarMi } from '../istemci/istemci'
import { KullaniciAyarlariController } from './KullaniciAyarlariController'
import { KullaniciServis } from './kullanici'

/**
 * The order matters: if signing out fails, the screen stays and no message claims that it worked.
 */
const cikisYap = () =>
  komut('HesapKarti->cikisYap', async () => {
    const onaylandi = await onayIste({
      mesaj: yazi('cikisYapmakIstediginizdenEminMisiniz'),
      onayMetni: yazi('evet'),
    })
    if (!onaylandi) return
    await KullaniciServis.kullaniciCikisi()
    gezgin.ilkEkranaDon()
    bilgiMesajiGoster(yazi('cikisYapildi'))
  })

/**
 * A function, not a constant: the texts are asked for with each call instead of once when the
 * module loads.
 */
const girisOgeleri = () => [
  { metin: yazi('girisYap'), Ikon: LoginOutlined, ac: () => ekranAc(ekranlar.GirisSayfasi) },
  { metin: yazi('hesapOlustur'), Ikon: Add, ac: () => ekranAc(ekranlar.HesapOlusturSayfasi) },
]
const hesapOgeleri = () => [
  {
    metin: yazi('itemBilgileri', 'kullanici'),
    Ikon: BadgeOutlined,
    ac: () => ekranAc(ekranlar.KullaniciBilgileriSayfasi),
  },
  {
    metin: yazi('itemGuncelle', 'sifre'),
    Ikon: LockResetOutlined,
    ac: () => ekranAc(ekranlar.SifreGuncelleSayfasi),
  },
  {
    metin: yazi('itemAyarlari', 'kullanici'),
    Ikon: ManageAccountsOutlined,
    ac: () => ekranAc(ekranlar.KullaniciAyarlariSayfasi),
  },
  {
    metin: yazi('cihaziBagla'),
    Ikon: QrCodeScannerOutlined,
    ac: () => ekranAc(ekranlar.CihazBagla),
  },
  { metin: yazi('cikisYap'), Ikon: LogoutOutlined, ac: cikisYap },
]

/** Who no longer wants an account says so, or the mark would stay for ever. */
async function yenidenGir() {
  const girilir = await onayIste({
    mesaj: `${yazi('oturumKapandi')}. ${yazi('simdiOturumAcmakIstermisiniz')}`,
    onayMetni: yazi('girisYap'),
    iptalMetni: yazi('hayir'),
    // Clearing the mark takes the reason out of nedenler, so the next menu no longer shows this
    // entry.
    iptalIslemi: kapat => {
      esitlemeEngeli.gecti('oturumKapandi')
      kapat()
    },
  })
  // The mark stays for now. Only a completed sign-in clears it, so whoever turns back on that
  // screen still finds the entry.
  if (girilir) void ekranAc(ekranlar.GirisSayfasi)
}
const esitlemeyiBaslat = () => new KullaniciAyarlariController().manuelEsitlemeBaslat()

/** Where the teacher ends what holds up the sync. */
const cikislar: Readonly<Record<EngelNedeni, () => unknown>> = {
  // The Record type demands an entry for each EngelNedeni: a new reason doesn't compile until it
  // has a way out here.
  oturumKapandi: () => komut('HesapKarti->yenidenGir', yenidenGir),
  kayitlarBaskasinin: esitlemeyiBaslat,
  silmelerBekliyor: () => komut('HesapKarti->silmeleriSor', silmeleriSor),
  verilerEsitlenemedi: esitlemeyiBaslat,
}
/**
 * A reason is both the key of its text and that of its way out, so yazi must know a text of the
 * same name.
 */
const engelOgeleri = () =>
  esitlemeEngeli.nedenler.map(neden => ({
    metin: yazi(neden),
    Ikon: SyncProblemOutlined,
    ac: cikislar[neden],
    sayac: 1,
  }))

const ogeler = () => {
  if (!servisVarMi()) return []
  // Hindrances don't depend on this choice, as oturumKapandi arises just when the account is gone:
  // the menu then has three items, the hindrance, signing in and creating an account.
  const digerleri = KullaniciServis.oturumAcikMi ? hesapOgeleri() : girisOgeleri()
  return [...engelOgeleri(), ...digerleri]
}

/** The account in the side menu: what it offers depends on whether somebody is signed in. Without a service, nothing. */
export const hesapMenusu = () => ({
  metin: KullaniciServis.oturumAcikMi
    ? KullaniciServis.simdiki.ad || KullaniciServis.simdiki.eposta
    : yazi('itemBilgileri', 'hesap'),
  Ikon: AccountCircleOutlined,
  altOgeler: ogeler(),
})
