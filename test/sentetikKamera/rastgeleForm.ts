/*
 * Builds a form from a seed by trial and error. One generator is handed through all helpers, so
 * the order of its draws decides the outcome. Each round draws a marking or an information area,
 * gives it a place and keeps it only if the checker names no element at fault. A result that ends
 * up empty or faulty is dropped for one from another seed.
 */
import { alanTurleri, DIKEY, FOTOGRAF } from '../../src/form/alanOlculeri'
import { RAKAMLAR, varsayilanDesenler } from '../../src/form/builtIn/hazirDesenler'
import { ilkBosYer, ogeyiCikar, ogeyiYaz } from '../../src/form/duzenleyici/yerlesim'
import {
  type FormOgesi,
  formKusurlari,
  formOgeleri,
  izgaraBoyutu,
  ogeKutusu,
} from '../../src/form/formKusurlari'
import { yeniKayit } from '../../src/model/tablo'
import {
  bilgilendirmeAlaniTablosu,
  type OptikForm,
  optikFormAlanTablosu,
  optikFormTablosu,
} from '../../src/model/tablolar'
import { Rastgele } from './rastgele'

const desenler = varsayilanDesenler().map(({ desen }) => desen)

function isaretAlani(r: Rastgele, id: number, cokDersli: boolean): FormOgesi {
  // The three extra 5s make that type come up more often.
  const formAlanType = r.biri([...Object.values(alanTurleri), 5, 5, 5])
  const cevapMi = formAlanType === alanTurleri.cevaplar
  return yeniKayit(optikFormAlanTablosu, {
    id,
    formAlanType,
    yonType: 1 + r.tam(2),
    desen: formAlanType === alanTurleri.numara ? RAKAMLAR : r.biri(desenler),
    blokSayisi: cevapMi ? 1 + r.tam(4) : 1,
    bloktakiVeriSayisi: formAlanType === alanTurleri.kitapcik ? 1 : 1 + r.tam(r.biri([4, 12, 30])),
    bloklarArasinaBoslukBirak: r.tam(2),
    etiketiGizle: r.tam(2),
    etiket: `Alan ${id}`,
    dersId: cevapMi && cokDersli ? id : 0,
    ilkSoruNumarasi: cokDersli ? r.biri([1, 1, 21, 96]) : 1,
  })
}
const bilgiAlani = (r: Rastgele, id: number): FormOgesi =>
  yeniKayit(bilgilendirmeAlaniTablosu, {
    id,
    tur: r.sans(0.3) ? FOTOGRAF : 1,
    metin: r.biri(['Not', 'Adınızı ve soyadınızı büyük harflerle yazın', 'A B C D E A B C D E']),
    genislik: 1 + r.tam(12),
    yukseklik: 1 + r.tam(6),
  })

/** A form as no teacher would make it, but could: nothing is wrong with it. */
export function rastgeleForm(tohum: number): OptikForm {
  const r = new Rastgele(tohum)
  const sinavType = 1 + r.tam(2)
  let form: OptikForm = {
    ...yeniKayit(optikFormTablosu, {
      ad: `Form ${tohum}`,
      kagitType: 1 + r.tam(4),
      yonType: r.biri([1, DIKEY, DIKEY]),
      sinavType,
    }),
    alanlar: [],
    bilgilendirmeAlanlari: [],
  }
  const { genislik, yukseklik } = izgaraBoyutu(form)
  const istenen = 1 + r.tam(12)
  // Runs at least `istenen` rounds, and goes on up to id 79 while faults remain. Ids count rounds,
  // not kept elements, so they may have gaps.
  for (let id = 1; id < 80 && (id <= istenen || formKusurlari(form).length > 0); id++) {
    const oge = r.sans(0.7) ? isaretAlani(r, id, sinavType === 2) : bilgiAlani(r, id)
    // Placed anywhere, a box 20 wide on a grid of 60 gets an x from 0 to 40. One too large for the
    // grid gets 0, and the checker decides.
    const kutu = ogeKutusu(oge)
    // Side by side as the editor puts them, or anywhere.
    const yer = r.sans(0.5)
      ? ilkBosYer(form, oge)
      : {
          x: r.tam(Math.max(1, genislik - kutu.genislik + 1)),
          y: r.tam(Math.max(1, yukseklik - kutu.yukseklik + 1)),
        }
    const denenen = ogeyiYaz(form, { ...oge, ...yer })
    // Only answers may still be missing.
    const kusurlu = formKusurlari(denenen).some(({ ogeler }) => ogeler.length > 0)
    form = kusurlu ? ogeyiCikar(denenen, oge) : denenen
  }
  // After a retry the form's name holds the raised seed, not the one asked for.
  return formOgeleri(form).length > 0 && formKusurlari(form).length === 0
    ? form
    : rastgeleForm(tohum + 1e6)
}
