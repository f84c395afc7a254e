import type { EokulIstek } from '../sayfalar/istekTablosu.mjs'

/** Goes up when a bookmark of before can't do what the app asks. */
export const DUGME_SURUMU = 1

/** What the app writes into each bookmark that it gives away. */
export interface DugmeAyarlari {
  /** The page of the app that passes on what can't reach it directly; its address is the only one that is answered. */
  readonly aktarmaAdresi: string
  /** Where it runs. */
  readonly sunucular: readonly string[]
}

/** A score on its way to the grade page. */
export interface AktarilacakPuan {
  /** As it was marked: "0012" is student 12. */
  readonly numara: string
  readonly puan: number
  /** On the paper; empty when it tells none. */
  readonly adSoyad: string
}

/** What became of the scores on the page. The rows that wait are asked about there. */
export interface PuanSonucu {
  readonly yazilan: number
  readonly bekleyen: number
}

export type UygulamadanGelen =
  | { readonly tur: 'kabul' }
  | { readonly tur: 'iste'; readonly no: number; readonly istek: EokulIstek }
  | { readonly tur: 'sinif'; readonly no: number }
  | { readonly tur: 'puan'; readonly no: number; readonly puanlar: readonly AktarilacakPuan[] }

export type SayfadanGelen =
  /** `sinif` is the class that the page lists, as `sinifListesiMetni` tells it. */
  | { readonly tur: 'merhaba'; readonly surum: number; readonly sinif: string }
  | { readonly tur: 'cevap'; readonly no: number; readonly cevap: unknown }
  /** It was asked for what it doesn't do, or e-Okul couldn't be reached. */
  | { readonly tur: 'hata'; readonly no: number; readonly neden: 'ag' | 'izinsiz' }
  | { readonly tur: 'gitti' }

/** The window channel's name: what else a page sends is none of ours. */
export const KANAL = 'velmora-yan-pencere'
