/*
 * Builds the definition by which the shared list shows exams: rows, sorting, groups, filter,
 * menus, and what happens on adding, editing, deleting and going back. Data and actions come from
 * the controller c, and the list's settings decide how much a row shows. Members given as
 * functions read c.arsivde and the settings when they are called, whereas secim is worked out
 * once, when the definition is built.
 */
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import * as db from '../../db/kayitlar'
import { yazi } from '../../i18n/metinler'
import { dogalKarsilastir } from '../../i18n/siralama'
import { tarihMetni } from '../../i18n/tarih'
import type { KayitListeTanimi } from '../../lists/kayitListeTanimi'
import type { Sinav, SinavGrup } from '../../model/tablolar'
import { sinavResimleriniSil } from '../kagitKaydi/kagitResimleri'
import { sinavGrupSatiri } from '../sinavGrupSatiri'
import { ArsivCubugu, ArsivEylemi } from './Arsiv'
import type {
  GrupSecimi,
  SinavListesiController,
  SinavListesiControllerArgument,
} from './SinavListesiController'
import { sinavListesiAyarlari } from './sinavListesiAyarlari'
import { grupMenusu, sinavListesiMenusu, sinavMenusu } from './sinavMenuleri'

const { grubaTiklayinca, eylemDugmesi, kagitBilgileri, listeGorunum } = sinavListesiAyarlari
/**
 * Position of 'ad' in siralamaTurleri below, so the two have to change together.
 */
const ADA_GORE = 0
const basitGorunum = () => listeGorunum.oku() === 1

export const sinavListesiTanimi = (
  c: SinavListesiController,
  {
    tekSecim,
    cokluSecim,
    listeModu = 2,
    seciliSinavlar = [],
    grupSec,
  }: SinavListesiControllerArgument & GrupSecimi,
): KayitListeTanimi<Sinav> => ({
  oge: 'sinav',
  baslik: () => yazi(c.arsivde ? 'arsivlenmis' : 'sinavlar'),
  sahip: ayarSahipleri.SinavListesi,
  kayitlar: c.sinavlariOku,
  okununca: c.formlariSor,
  satir: sinav => ({
    ad: sinav.ad,
    adSon:
      kagitBilgileri.oku() === 0 ? yazi('itemAdet', 'kagit', c.kagitOzeti(sinav).sayi) : undefined,
    ...(!basitGorunum() && {
      alt: c.formAdi(sinav),
      altSon: tarihMetni(sinav.tarihOlusturulma),
    }),
  }),
  siralamaTurleri: [
    'ad',
    {
      metin: 'tarih',
      // Exams created at the same moment differ by 0, and then their ids decide, which keeps their
      // order fixed.
      karsilastir: (a, b) => a.tarihOlusturulma - b.tarihOlusturulma || a.id - b.id,
    },
    {
      metin: 'kagitOkumaTarihi',
      karsilastir: (a, b) => c.kagitOzeti(a).sonId - c.kagitOzeti(b).sonId,
    },
  ],
  varsayilanSiralama: 1,
  gruplar: () => {
    // Groups know two orders only: by name, or for both of the other sort kinds by degisimZamani,
    // smallest first.
    const karsilastir = (a: SinavGrup, b: SinavGrup) =>
      c.liste.siralamaTuru === ADA_GORE
        ? dogalKarsilastir(a.ad, b.ad)
        : a.degisimZamani - b.degisimZamani
    // Copied first because sort works in place and would reorder the controller's own array. As
    // long as deger is unset there are no groups.
    return [...(c.gruplar.deger ?? [])].sort(karsilastir).map(grup => ({
      id: grup.id,
      satir: ({ length }) => ({
        ...sinavGrupSatiri(grup),
        alt: basitGorunum() ? undefined : yazi('adetItem', length, 'sinav'),
      }),
      menu: () => grupMenusu(c, grup),
      dokununcaAcilir: grubaTiklayinca.oku() === 1,
      sec: grupSec && (() => grupSec(grup)),
    }))
  },
  // Has to match the id given to a group above, as this is what ties an exam to its group.
  grupNo: ({ sinavGrupId }) => sinavGrupId,
  filtre: () => ({ arsivlendi: c.arsivde ? 1 : 0 }),
  filtreCubugu: <ArsivCubugu c={c} />,
  eylemler: () => <ArsivEylemi c={c} />,
  menu: (ortak, liste) => sinavListesiMenusu(c, ortak, liste),
  satirMenusu: (sinav, ortak) => sinavMenusu(c, sinav, ortak),
  // Takes over whatever sinavListesiAyarlari holds, so a setting added there turns up here after
  // the common ones.
  ayarlar: ortak => [...ortak, ...Object.values(sinavListesiAyarlari)],
  sil: (sinav, toplu) => db.sinavlar.sil(sinav, toplu),
  silinince: sinavResimleriniSil,
  ekle: c.ekle,
  // A new exam wouldn't be seen there.
  eklemeDugmeleri: () => (c.arsivde ? [] : undefined),
  dugmeSabit: () => eylemDugmesi.oku() === 1,
  // It is neither archived nor published.
  klonla: ({ okulId, optikFormId, sinavGrupId, duzeltmeType, soruSayisi, tarihOlusturulma }) => ({
    okulId,
    optikFormId,
    sinavGrupId,
    duzeltmeType,
    soruSayisi,
    tarihOlusturulma,
  }),
  duzenle: c.duzenle,
  // In the archive, going back only leaves the archive and answers true; elsewhere nothing is done
  // here and the answer is false.
  geri() {
    if (!c.arsivde) return false
    c.arsiviAcKapat()
    return true
  },
  secim: tekSecim
    ? 'tek'
    : cokluSecim
      ? { enAz: listeModu, secililer: seciliSinavlar.map(({ id }) => id) }
      : undefined,
})
