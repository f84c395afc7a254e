import { ayar35, parlamaTespitiAyari, taramaAyarlari } from '../common/ayarlar/taramaAyarlari'
import type { AyarSahibi } from '../store/ayarDepo'
import type { OkumaSecenekleri } from './okumaAyarlari'

/** What the teacher has set for reading this exam. */
export const okumaSecenekleriGetir = (sinav: AyarSahibi): OkumaSecenekleri => ({
  birdenFazlaSecenek: taramaAyarlari.birdenFazlaSecenek.oku(sinav),
  parlamaTespiti: parlamaTespitiAyari.oku(sinav),
  odaklamaSiniri: taramaAyarlari.odaklamaKontrolu.oku(sinav) * 200,
  doluKabulSiniri: taramaAyarlari.doluKabulSiniri.oku(sinav),
  ayar35SifirMi: ayar35.oku(sinav) === 0,
})
