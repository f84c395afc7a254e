/*
 * Names the help screens and ties each one to its module. Every import() stands inside a function,
 * so reading this map loads none of them; a static import would pull them all in at once.
 */
import { ekran } from '../common/katmanlar/gezgin'
import type { OgreticiGrup } from '../model/icerikTablolari'
import type { OgreticiYeri } from './ogretici/asistan'

export const yardimEkranlari = {
  Ogreticiler: ekran(() => import('./ogretici/Ogreticiler')),
  KonuOgreticileri: ekran<OgreticiGrup>(() => import('./ogretici/KonuOgreticileri')),
  Yenilikler: ekran(() => import('./ogretici/Yenilikler')),
  OgreticiOynatici: ekran<OgreticiYeri>(() => import('./ogretici/OgreticiOynatici')),
  NasilKullanilir: ekran(() => import('./nasilKullanilir/NasilKullanilir')),
  KullanimKosullari: ekran(() => import('./hakkinda/KullanimKosullari')),
  DigerUygulamalar: ekran(() => import('./hakkinda/DigerUygulamalar')),
}
