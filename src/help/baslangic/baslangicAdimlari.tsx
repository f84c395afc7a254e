import SmartDisplayOutlined from '@mui/icons-material/SmartDisplayOutlined'
import { when } from 'mobx'
import { adresAc } from '../../common/adresAc'
import { hataKaydet } from '../../common/hatalar'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { gezgin } from '../../common/katmanlar/katman'
import { onayDialogGoster, onayIste, uyariDialogGoster } from '../../common/sorular/onayDialog'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { simdi } from '../../db/veriDegisiklikServis'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { KullaniciServis } from '../../service/hesap/kullanici'
import { servisVarMi } from '../../service/istemci/istemci'
import { destegeYaz } from '../hakkinda/destegeYaz'
import { asistaniAc } from '../ogretici/asistan'
import { asistanAyari } from '../ogretici/asistanAyari'
import { turuGoster } from '../tur/turGoster'
import { turlar } from '../tur/turlar'
import { ekranDuruldu, ogreticiGoruldu } from '../tur/turlariIzle'
import { baslangicAyarlari as ayarlar } from './baslangicAyarlari'
import { degerlendirmeIste } from './degerlendirme'
import MeslekSorusu from './MeslekSorusu'

const IKI_GUN = 172_800
const EN_COK_HESAP_DAVETI = 3

/** Only a teacher goes on: who leaves the question unanswered is left alone until the next start. */
async function meslekSorusu() {
  if (ayarlar.ogretmenMi.oku()) return true
  if (!(await ekranAc(MeslekSorusu))) return false
  ayarlar.ogretmenMi.yaz(true)
  return true
}

async function hesapDaveti() {
  const sayi = ayarlar.hesapOlusturSayisi.oku()
  if (!servisVarMi() || sayi >= EN_COK_HESAP_DAVETI) return
  if (KullaniciServis.oturumAcikMi) return
  ayarlar.hesapOlusturSayisi.yaz(sayi + 1)
  const acilir = await onayIste({
    baslik: yazi('hesapOlustur'),
    mesaj: yazi('lutfenKullaniciHesabiOlusturun'),
    onayMetni: yazi('tamam'),
    disariDokununcaKapat: false,
  })
  if (acilir) await ekranAc(ekranlar.HesapOlusturSayfasi)
}

async function nasilKullanilirDaveti() {
  if (ayarlar.nasilKullanilirSoruldu.oku()) return
  const acilir = await onayIste({
    baslik: yazi('nasilKullanilir'),
    mesaj: yazi('nasilKullanilirAciklama'),
    onayMetni: yazi('evet'),
    iptalMetni: yazi('atla'),
  })
  if (acilir) await ekranAc(ekranlar.NasilKullanilir)
  ayarlar.nasilKullanilirSoruldu.yaz(true)
}

/** What is opened may end before it stands there. */
const acildiMi = (kapandi: Promise<unknown>) =>
  Promise.race([
    when(() => gezgin.katmanlar.length > 1).then(() => true),
    kapandi.then(() => false),
  ])

/** Shows where the assistant is, then the assistant itself. */
async function asistaniTanit() {
  if (!(await turuGoster(turlar.AnaEkranOgretici))) return
  const kapandi = asistaniAc()
  if (await acildiMi(kapandi))
    await uyariDialogGoster(
      yazi(destegeYaz() ? 'asistanAramaVeMesajAciklama' : 'asistanAramaAciklama'),
      yazi('asistan'),
    )
  await kapandi
}

async function menuyuTanit(yanMenuyuAc: () => Promise<unknown>) {
  const kapandi = yanMenuyuAc()
  if (!(await acildiMi(kapandi))) return
  const menu = gezgin.ust!
  if (await ekranDuruldu(menu)) {
    await turuGoster(turlar.SolMenuOgretici)
    menu.kapat()
  }
  await kapandi
}

async function yardimVideoDaveti() {
  const { videoListesiAdresi } = UygulamaYapilandirma
  if (!videoListesiAdresi || ayarlar.yardimVideoDaveti.oku()) return
  if (simdi() < ayarlar.ilkKullanimZamani.oku() + IKI_GUN) return
  for (const { id } of [turlar.SolMenuOgretici, turlar.AnaEkranOgretici])
    if (!(await ogreticiGoruldu(id))) return
  ayarlar.yardimVideoDaveti.yaz(true)
  const izlenir = await onayDialogGoster({
    baslik: yazi('yardim'),
    mesaj: yazi('yardimVideolariniIzleyin'),
    icerik: <SmartDisplayOutlined color="primary" sx={{ fontSize: 64, margin: 1 }} />,
    iptalMetni: yazi('atla'),
    onayMetni: yazi('izle'),
  })
  if (izlenir) adresAc(videoListesiAdresi)
}

/** Home lies before a teacher who waits. Windows over it are waited for; who has gone on isn't called back. */
async function anaSayfaBekliyor() {
  await when(() => gezgin.bosta || gezgin.ilkGorunen > 0)
  return gezgin.bosta && ekranDuruldu()
}

/**
 * What home tells and asks a new teacher, one after the other, and later now and then. Each step decides by what is
 * stored, so whatever was missed comes at the next start.
 */
export async function baslangicAdimlari(yanMenuyuAc: () => Promise<unknown>): Promise<void> {
  const { ilkKullanimZamani, sonKullanimZamani } = ayarlar
  if (ilkKullanimZamani.oku() === 0) ilkKullanimZamani.yaz(simdi())
  sonKullanimZamani.yaz(simdi())

  const adimlar = {
    meslekSorusu,
    hesapDaveti,
    nasilKullanilirDaveti,
    turlar: async () => {
      // Put outside of the screen, the assistant isn't there to be shown.
      const sirada =
        asistanAyari.oku() === 0 && !(await ogreticiGoruldu(turlar.AnaEkranOgretici.id))
      if (sirada) await asistaniTanit()
      else if (!(await ogreticiGoruldu(turlar.SolMenuOgretici.id))) await menuyuTanit(yanMenuyuAc)
    },
    yardimVideoDaveti,
    degerlendirmeIste,
  }
  for (const [ad, adim] of Object.entries(adimlar)) {
    if (!(await anaSayfaBekliyor())) return
    try {
      if ((await adim()) === false) return
    } catch (hata) {
      hataKaydet(hata, `baslangicAdimlari:${ad}`)
    }
  }
}
