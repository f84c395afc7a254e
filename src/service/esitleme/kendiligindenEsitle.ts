import { runInAction, when } from 'mobx'
import { internetBaglantisiVarMi } from '../../common/adresAc'
import { hataKaydet, Iptal, Uyari } from '../../common/hatalar'
import { gezgin } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { olumluMesajGoster, uyariGoster } from '../../common/sorular/bildirimler'
import {
  EsitlemeOlayIsleyici,
  type EsitlemeOlayType,
  ilkEsitleme,
} from '../../db/esitlemeOlayIsleyici'
import { sonEsitlemeZamani } from '../../db/veriDegisiklikServis'
import { yazi } from '../../i18n/metinler'
import { agGelince } from '../../platform/varliklar'
import { KullaniciServis } from '../hesap/kullanici'
import { servisVarMi } from '../istemci/istemci'
import { esitle, esitlemeTurleri } from './appEsitlemeServis'
import { esitlemeModu } from './esitlemeAyarlari'
import { kayitlariSahiplen } from './kayitSahibi'
import { hesaptanGelecekMi, sifirlamaBekliyorMu, sifirlamayiNotEt } from './sifirlama'

/** In which modes a moment starts a run. */
const MODLAR: Readonly<Record<EsitlemeOlayType, readonly number[]>> = {
  manuel: [0, 1, 2, 3],
  uygulamaBasladi: [1, 2, 3],
  ekranKapatildi: [2],
  veriDegisti: [3],
}
/** Forty papers that are stored one after the other start a few runs, not forty. */
export const kosuArasi = { sure: 10_000 }
/** While a stack of papers is read, nothing else may use the phone. */
const KAGIT_OKUYANLAR = ['KameraSayfasi', 'ResimOkumaSonuclari']

const rahatMi = () =>
  gezgin.katmanlar.every(
    ({ Bilesen, calismalar }) =>
      calismalar.length === 0 && !KAGIT_OKUYANLAR.includes(`${Bilesen.displayName}`),
  )

let esitlemeIstendi = false
let kosuyor = false
let yeniden = false
let internetYokSoylendi = false

/** Said once until the network is back. */
function internetiBekle() {
  if (internetYokSoylendi) return
  internetYokSoylendi = true
  uyariGoster(yazi('internetBaglantisiYok'))
  agGelince(() => {
    internetYokSoylendi = false
    void basla()
  })
}

async function kos() {
  if (!KullaniciServis.oturumAcikMi) return
  if (!internetBaglantisiVarMi()) return internetiBekle()
  const istendi = esitlemeIstendi
  esitlemeIstendi = false
  // A copy that has to go is followed by the new one at once, or other phones would lose their records meanwhile.
  if (istendi || sifirlamaBekliyorMu()) await esitle(esitlemeTurleri.guncelVeriler)
}

/** What comes while a run is under way starts one more after it. */
async function basla() {
  yeniden = true
  if (kosuyor) return
  kosuyor = true
  while (yeniden) {
    await when(rahatMi)
    yeniden = false
    try {
      await kos()
    } catch (hata) {
      // What the teacher would read was logged where it happened.
      if (!(hata instanceof Uyari || hata instanceof Iptal)) hataKaydet(hata, 'kendiligindenEsitle')
    }
    runInAction(() => ilkEsitleme.set(false))
    await new Promise(devam => setTimeout(devam, kosuArasi.sure))
  }
  kosuyor = false
}

/** The teacher waits for these records, whatever the mode. */
const hesaptanAl = () =>
  komut(
    'hesaptanAl',
    async calisma => {
      await esitle(esitlemeTurleri.guncelVeriler, calisma)
      olumluMesajGoster(yazi('verilerEsitlendi'))
    },
    { iptalEdilebilir: true },
  )

/** Has the sync follow what is stored, as the chosen mode says. */
export function esitlemeyiBaslat(): void {
  if (!servisVarMi()) return
  EsitlemeOlayIsleyici.hepsiDegismeden = sifirlamayiNotEt
  EsitlemeOlayIsleyici.hepsiSilindi = kayitlariSahiplen
  EsitlemeOlayIsleyici.esitle = olay => {
    // A sign-in is such a moment itself, and its first run shouldn't have to wait for one that did nothing.
    if (!KullaniciServis.oturumAcikMi) return
    const istendi = MODLAR[olay].includes(esitlemeModu.oku())
    if (istendi) esitlemeIstendi = true
    if (istendi && sonEsitlemeZamani.oku() === 0) runInAction(() => ilkEsitleme.set(true))
    if (istendi || sifirlamaBekliyorMu()) void basla()
  }
  if (hesaptanGelecekMi()) void hesaptanAl()
  else EsitlemeOlayIsleyici.olayIsle('uygulamaBasladi')
}
