import { gonderilebilirAlanlar, type OkulSeviyesi } from './istekTablosu.mjs'
import type { EokulOgrenci } from './ogrenciler'
import { gizliAlanlariTopla } from './sayfaOkuma'

export type FormAlanlari = Readonly<Record<string, string>>

/** What a page gets back: its hidden fields, with the step's own over them. */
export function formGovdesi(adres: string, sayfa: Document, alanlar: FormAlanlari): string {
  const bilinen = gonderilebilirAlanlar(adres)
  const gizliler = Object.entries(gizliAlanlariTopla(sayfa)).filter(([ad]) => bilinen(ad))
  return `${new URLSearchParams({ ...Object.fromEntries(gizliler), ...alanlar })}`
}

/** Chooses the student for whom the detail pages answer from then on; sent to the list page. */
export const ogrenciSecmeFormu: Record<
  OkulSeviyesi,
  (ogrenci: EokulOgrenci, yil: string) => FormAlanlari
> = {
  ilkOgretim: ({ okulNo }, yil) => ({
    hdnDonem: yil,
    OGRMenu1$ddlHizliOgretimYili: yil,
    OGRMenu1$Ara: 'rdOkulNo',
    OGRMenu1$txtTC: `${okulNo}`,
    txtOkulNo: `${okulNo}`,
    OGRMenu1$btnAra: 'Ara',
  }),
  lise: ({ tcKimlikNo, okulNo }, yil) => ({
    hdnSecimKnt: `${tcKimlikNo}@${okulNo}`,
    hdnDonem: yil,
  }),
}

/** Chooses a class on the page of quick grades, which then offers its lessons. */
export const sinifSecmeFormu: Record<
  OkulSeviyesi,
  (sinif: string, yil: string, altTur?: string) => FormAlanlari
> = {
  ilkOgretim: (sinif, yil) => ({
    ddlSinifiSubesi: sinif,
    hdnDonem: yil,
    OKLMenu1$ddlHizliOgretimYili: yil,
    ddlDersler: '-1',
  }),
  lise: (sinif, yil, altTur = '') => ({
    Us_SinifSube1$ddlSinifSube: sinif,
    OKLMenu1$ddlHizliOgretimYili: yil,
    hdnDonem: yil,
    OKLMenu1$ddlOkulAltTur: altTur,
    hdnOkulAltTur: altTur,
  }),
}

/** Lists the class of a lesson, at both school levels. */
export const dersListelemeFormu = (ders: string, sinif: string, yil: string): FormAlanlari => ({
  ddlDersler: ders,
  ddlSinifiSubesi: sinif,
  hdnDonem: yil,
  OKLMenu1$ddlHizliOgretimYili: yil,
  btnListele: 'Listele',
  hdnListe: '1',
  hdnGizli: '0',
  hdnCheck: '-1',
  hdnDersKodu: '-1',
})

const KAYIT_SORGUSU = {
  txtTCKimlikNo: '',
  txtOkulNo: '',
  txtAdi: '',
  txtSoyadi: '',
  cmbAlani: '-1',
  cmbSinifi: '-1',
  cmbYabanciDil: '-1',
  cmbDurumu: '0',
  cmbSubeler: '-1',
  OkulAltTur: '',
  lblMYDurum: '0',
}

/** How the page methods of e-Okul take their arguments. */
export const yontemGovdesi = (degerler: Readonly<Record<string, string | number | boolean>>) =>
  JSON.stringify({ Keys: Object.keys(degerler), Degerler: Object.values(degerler) })

/** All students of one kind of school. */
export const kayitSorgusu = (altTur: string): string =>
  yontemGovdesi({ ...KAYIT_SORGUSU, OkulAltTur: altTur })
export const CINSIYET_SORGUSU = yontemGovdesi({ state: '-1' })
