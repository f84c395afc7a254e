/*
 * Describes the list of forms to the general `kayitListesi`, which makes the screen from it: how
 * forms are read, shown, sorted, copied, edited and deleted. Once the rows are read, an empty list
 * may be filled with default forms, and the preview is then loaded ahead of its first use. Copies
 * lose their id and time of change, and their areas get new ids, so that nothing in a copy shares
 * an id with its source.
 */
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { hataKaydet } from '../../common/hatalar'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { yeniKayitId } from '../../db/kayitIdleri'
import { optikFormlar, sinavlar } from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { kayitListesi } from '../../lists/KayitListesi'
import type { KayitListeTanimi } from '../../lists/kayitListeTanimi'
import type { OptikForm } from '../../model/tablolar'
import { formSoruSayisi } from '../alanOlculeri'
import { formlariBekle, varsayilanFormlariKur } from '../builtIn/hazirFormMenuleri'
import { hazirKayitlar, optikFormlariYukle, standartFormlar } from '../builtIn/standartVeriler'
import { BosFormListesi } from './BosFormListesi'
import { formEkleMenusuGoster, formListesiMenusu, formSatirMenusu } from './formMenuleri'

/**
 * Keyed by `kagitType`; a form with another number gets no paper name in its row.
 */
const KAGIT_ADLARI: Readonly<Record<number, string>> = { 1: 'A7', 2: 'A6', 3: 'A5', 4: 'A4' }

/** What a copy begins with: the teacher's own form, whatever it was copied from. It needs a name of its own. */
const formuKopyala = ({
  id,
  degisimZamani,
  alanlar = [],
  bilgilendirmeAlanlari = [],
  ...form
}: OptikForm): Partial<OptikForm> => ({
  ...form,
  ad: '',
  olusturulmaType: 0,
  alanlar: alanlar.map(alan => ({ ...alan, id: yeniKayitId() })),
  bilgilendirmeAlanlari: bilgilendirmeAlanlari.map(alan => ({ ...alan, id: yeniKayitId() })),
})

/** While the teacher looks for a form. */
async function onizlemeyiHazirla() {
  // Not before the rows are on the screen.
  await new Promise(devam => setTimeout(devam, 300))
  await ekranlar.OptikFormOnizlemePage.yukle()
  // Loaded on demand, after the preview page, rather than along with this module.
  const { ciziciyiHazirla } = await import('../../document/belge')
  await ciziciyiHazirla()
}

const optikFormListesiTanimi = (): KayitListeTanimi<OptikForm> => ({
  oge: 'optikForm',
  baslik: 'optikFormlar',
  sahip: ayarSahipleri.OptikFormListesi,
  kayitlar: goster => formlariBekle(optikFormlariYukle, ({ length }) => length > 0, goster),
  okununca: async (formlar, liste) => {
    // An empty list means nothing while the reading goes on; default forms wait until it has
    // ended.
    if (liste.okuma.suruyor) return
    // Only an empty list asks for the default forms, and it is read again only if that call
    // answers yes.
    if (formlar.length === 0 && (await varsayilanFormlariKur())) await liste.listele()
    // Not awaited, so the list doesn't wait for the preview. A failure is only logged, as nothing
    // on this screen depends on it.
    onizlemeyiHazirla().catch(hata => hataKaydet(hata, 'OptikFormListesi->onizlemeyiHazirla'))
  },
  satir: form => ({
    ad: form.ad,
    alt: yazi('itemAdet', 'soru', formSoruSayisi(form)),
    altSon: KAGIT_ADLARI[form.kagitType],
  }),
  siralamaTurleri: [
    'ad',
    { metin: 'tarih', karsilastir: (a, b) => a.degisimZamani - b.degisimZamani },
    {
      metin: () => yazi('itemSayisi', 'soru'),
      karsilastir: (a, b) => formSoruSayisi(a) - formSoruSayisi(b),
    },
    {
      metin: () => yazi('itemBoyutu', 'kagit'),
      // Larger numbers are larger sheets, so this goes from A7 (1) up to A4 (4).
      karsilastir: (a, b) => a.kagitType - b.kagitType,
    },
    {
      metin: () => yazi('itemTuru', 'sinav'),
      karsilastir: (a, b) => a.sinavType - b.sinavType,
    },
  ],
  menu: formListesiMenusu,
  satirMenusu: formSatirMenusu,
  async silmeSorusu(formlar) {
    // One count for all the forms together: two forms used by three exams in all give 3. With 0
    // there is no text.
    const adet = await sinavlar.sayi({ optikFormId: formlar.map(({ id }) => id) })
    const oge = formlar.length === 1 ? 'optikForm' : 'optikFormlar'
    return adet > 0 ? yazi('itemAdetParentIcindeKullaniliyor', oge, adet, 'sinav') : undefined
  },
  hazirlar: hazirKayitlar(standartFormlar),
  sil: (form, toplu) => optikFormlar.sil(form, toplu),
  // With a source the draft goes straight to the editor; without one, a menu first asks how to
  // begin.
  ekle: (taslak, kaynak) =>
    kaynak ? ekranAc(ekranlar.OptikFormEditPage, { taslak }) : formEkleMenusuGoster(),
  klonla: formuKopyala,
  duzenle: kayit => ekranAc(ekranlar.OptikFormEditPage, { kayit }),
  bosGorunum: liste => <BosFormListesi eklenince={liste.listele} />,
})
export default kayitListesi(optikFormListesiTanimi)
