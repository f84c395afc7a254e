import { yazi } from '../../i18n/metinler'
import { latinRakamlaraCevir } from '../../i18n/rakamlar'

/** Says what is wrong with the text of a field; undefined when it can be taken. */
export type Dogrulama = (metin: string | null | undefined) => string | undefined

export const ilkHata =
  (...kurallar: readonly Dogrulama[]): Dogrulama =>
  metin => {
    for (const kural of kurallar) {
      const hata = kural(metin)
      if (hata) return hata
    }
    return undefined
  }

export const enFazla =
  (sinir: number): Dogrulama =>
  metin =>
    (metin?.length ?? 0) > sinir ? yazi('enFazlaAdetKarakterOlabilir', sinir) : undefined

/** Blanks alone count as empty, or a record without a visible name is stored. */
export const bosBirakilamazDogrula: Dogrulama = metin =>
  metin?.trim() ? undefined : yazi('bosBirakmayiniz')

/** Looks at the beginning only: what follows the first letter that ends a domain is free. */
export const gecerliEpostaMi = (metin: string): boolean =>
  /^[a-zA-Z0-9.!#$%&'*+,\-/=?^_`{|}~]+@[a-zA-Z0-9][a-zA-Z0-9-]*(\.[a-zA-Z0-9-]+)*\.[a-zA-Z]/.test(
    metin,
  )

/** What two addresses are compared by: they are the same one however they are typed. */
export const epostaAnahtari = (metin: string): string => metin.trim().toLowerCase()
export const ayniEpostaMi = (a: string, b: string): boolean =>
  epostaAnahtari(a) === epostaAnahtari(b)

export const zorunluMetinDogrula = ilkHata(bosBirakilamazDogrula, enFazla(100))
export const istegeBagliMetinDogrula = enFazla(100)
export const adSoyadDogrula = ilkHata(bosBirakilamazDogrula, enFazla(40))
export const HESAP_TELEFONU_UZUNLUGU = 10
/** The phone number of an account; it may stay empty. */
export const telefonDogrula = enFazla(HESAP_TELEFONU_UZUNLUGU)
export const okulAdiDogrula = ilkHata(bosBirakilamazDogrula, enFazla(150))
export const epostaUzunlukDogrula = ilkHata(bosBirakilamazDogrula, enFazla(50))
export const epostaDogrula = ilkHata(epostaUzunlukDogrula, metin =>
  gecerliEpostaMi(metin ?? '') ? undefined : yazi('emailAdresiGecerliDegil'),
)

export function tamSayiOku(metin: string): number | undefined {
  const rakamlar = latinRakamlaraCevir(metin).trim()
  return /^\d{1,15}$/.test(rakamlar) ? Number(rakamlar) : undefined
}

/** With a point or a comma. */
export function ondalikOku(metin: string): number | undefined {
  const sayi = latinRakamlaraCevir(metin).trim().replace(/[,٫]/g, '.')
  return /^(\d{1,15}(\.\d*)?|\.\d+)$/.test(sayi) ? Number(sayi) : undefined
}

/** The same for what can be below 0, such as a net. */
export function isaretliOndalikOku(metin: string): number | undefined {
  const [, eksi, sayi] = /^\s*([-−]?)(.*)$/s.exec(metin)!
  const okunan = ondalikOku(sayi!)
  return okunan && eksi ? -okunan : okunan
}

const sayisal =
  (oku: (metin: string) => number | undefined): Dogrulama =>
  metin =>
    oku(metin ?? '') === undefined ? yazi('sayisalDegerGiriniz') : undefined
export const ondalikDogrula = sayisal(ondalikOku)
export const isaretliOndalikDogrula = sayisal(isaretliOndalikOku)
/** An empty field passes: nobody is told off before the first digit. */
export const sayiDogrula: Dogrulama = metin => {
  if (!metin || tamSayiOku(metin) !== undefined) return undefined
  return metin.indexOf(',') > 0
    ? yazi('itemKullanmayin', { aynen: ',' })
    : yazi('sayisalDegerGiriniz')
}

export const dosyaAdiDogrula = ilkHata(bosBirakilamazDogrula, metin => {
  const yasak = ['\\', '/'].find(isaret => metin?.includes(isaret))
  return yasak && yazi('itemKullanmayin', { aynen: yasak })
})

/** Files get the name of a form. */
export const formAdiDogrula = ilkHata(dosyaAdiDogrula, enFazla(100))
