import { eksikEkran, type TembelEkran } from '../common/gezgin'
import type { SonucluKagit } from '../exam/sinavVerisi'
import type { Sinav } from '../model/tablolar'
import type { KameraControllerArgument } from './kamera/KameraController'

const kamera: typeof eksikEkran | TembelEkran<KameraControllerArgument, SonucluKagit> = eksikEkran
const ayarlar: typeof eksikEkran | TembelEkran<{ readonly sinav: Sinav }> = eksikEkran

export const taramaEkranlari = { KameraSayfasi: kamera, TaramaAyarlariEkrani: ayarlar }
