/*
 * Binds the tutorial tables to `sistemVeritabani` through the second constructor argument; that
 * database is opened as not synced, so writes there neither notify screens nor start a sync.
 */
import * as t from '../model/icerikTablolari'
import { DbTablo } from './dbTablo'
import { sistemVeritabani } from './sqliteDb'

export const ogreticiler = new DbTablo<t.Ogretici>(t.ogreticiTablosu, sistemVeritabani)

export const ogreticiGruplari = new DbTablo<t.OgreticiGrup>(t.ogreticiGrupTablosu, sistemVeritabani)

export const ogreticiAdimlari = new DbTablo<t.OgreticiAdim>(t.ogreticiAdimTablosu, sistemVeritabani)

export const ogreticiAdimBaglari = new DbTablo<t.OgreticiAdimBag>(
  t.ogreticiAdimBagTablosu,
  sistemVeritabani,
)
