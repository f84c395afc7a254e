/*
 * Gathers into one object what the engine needs to read a form. The printed layout gives the
 * measures and the place of each area, the answer key gives the accepted symbols, and the
 * teacher's options are passed on unchanged. Places are moved from the layout's origin to that of
 * the symbol centres, since those are what areas are measured from.
 */
import { kutuMerkezi, type Nokta } from '../document/kutu'
import { alanTurleri, blokSayisi, DIKEY, etiketSatiri, numaraSatiri } from '../form/alanOlculeri'
import {
  type AlanYerlesimi,
  BALONCUK_PAYI,
  formYerlesimiOlustur,
  SEMBOL_PAYI,
} from '../form/formYerlesimi'
import type { CevapAnahtariSoru, OptikForm } from '../model/tablolar'
import { yanitKabulEdiyorMu } from '../model/yanitType'
import type { OkumaAlani, OkumaAyarlari, SoruSecenekleri } from './bellekDuzeni'

/** What the teacher has chosen for reading this exam. */
export type OkumaSecenekleri = Pick<
  OkumaAyarlari,
  'birdenFazlaSecenek' | 'parlamaTespiti' | 'odaklamaSiniri' | 'doluKabulSiniri' | 'ayar35SifirMi'
>

const mesafe = (a: Nokta, b: Nokta) => Math.hypot(a.x - b.x, a.y - b.y)

/** All that the engine is told of a form: its measures, its areas and which answers are right. */
export function okumaAyarlariOlustur(
  form: OptikForm,
  anahtar: readonly CevapAnahtariSoru[],
  secenekler: OkumaSecenekleri,
): OkumaAyarlari {
  const yerlesim = formYerlesimiOlustur(form)
  const { disCerceve, sembolMerkezleri, isaretBolgesi, sembolKenari, cerceveKalinligi } = yerlesim
  // Relies on the order of the layout's symbols: upper left, lower left, upper right, one that
  // isn't needed here, then the first middle one.
  const [solUst, solAlt, sagUst, , ilkOrta] = yerlesim.semboller.map(kutuMerkezi)
  const dikey = form.yonType === DIKEY

  const alanOku = ({ alan }: AlanYerlesimi): OkumaAlani => {
    const alanDikey = alan.yonType === DIKEY
    // Spreading counts whole characters, where length would count a character outside the basic
    // plane twice.
    const sembolSayisi = [...alan.desen].length
    // Turns an answer type into the positions it accepts: with five symbols and a type that takes
    // the first two, secenekler is [0, 1]. It is empty when none is accepted.
    const soruOku = ({ kitapcikType, soruNo, yanitType }: CevapAnahtariSoru): SoruSecenekleri => ({
      kitapcikType,
      soruNo,
      secenekler: [...Array(sembolSayisi).keys()].filter(sira =>
        yanitKabulEdiyorMu(yanitType, sira),
      ),
    })
    // With the marking region at 30, the symbol centres at 10 and an area at 5, x begins at 30 -
    // 10 + 5 = 25. The strip of question numbers then shifts a vertical area to the right and any
    // other downwards, while the label row always shifts downwards.
    return {
      x: isaretBolgesi.x - sembolMerkezleri.x + alan.x + (alanDikey ? numaraSatiri(alan) : 0),
      y:
        isaretBolgesi.y -
        sembolMerkezleri.y +
        alan.y +
        etiketSatiri(alan) +
        (alanDikey ? 0 : numaraSatiri(alan)),
      formAlanType: alan.formAlanType,
      dersId: alan.dersId,
      sembolSayisi,
      dikey: alanDikey,
      blokSayisi: blokSayisi(alan),
      bloktakiVeriSayisi: alan.bloktakiVeriSayisi,
      bosluklu: alan.bloklarArasinaBoslukBirak === 1,
      ilkSoruNumarasi: alan.ilkSoruNumarasi,
      etiketGizli: alan.etiketiGizle === 1,
      sorular:
        alan.formAlanType === alanTurleri.cevaplar
          ? anahtar.filter(({ dersId }) => dersId === alan.dersId).map(soruOku)
          : [],
    }
  }

  // The middle symbol stands on the left side of a vertical form and on the upper side of any
  // other, so the second distance runs to the lower left or the upper right corner.
  return {
    cerceveGenisligi: disCerceve.genislik,
    cerceveYuksekligi: disCerceve.yukseklik,
    dikey,
    kagitType: form.kagitType,
    sembolMerkezUzakligi: cerceveKalinligi + SEMBOL_PAYI + sembolKenari / 2,
    sembolKenari,
    koseOrtaMesafesi: mesafe(solUst!, ilkOrta!),
    ortaKoseMesafesi: mesafe(ilkOrta!, dikey ? solAlt! : sagUst!),
    sembolMerkezleriGenisligi: sembolMerkezleri.genislik,
    sembolMerkezleriYuksekligi: sembolMerkezleri.yukseklik,
    isaretBolgesiSol: isaretBolgesi.x,
    isaretBolgesiUst: isaretBolgesi.y,
    isaretBolgesiGenisligi: isaretBolgesi.genislik,
    isaretBolgesiYuksekligi: isaretBolgesi.yukseklik,
    birim: 1,
    baloncukPayi: BALONCUK_PAYI,
    ...secenekler,
    alanlar: yerlesim.alanlar.map(alanOku),
  }
}
