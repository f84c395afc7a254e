import type { Sinav } from '../model/tablolar'
import type { OkumaSecenekleri } from './okumaAyarlari'
import { ayar35, taramaAyarlari } from './taramaAyarlari'

/** What the teacher has set for reading this exam. */
export const okumaSecenekleriGetir = (sinav: Sinav): OkumaSecenekleri => ({
  birdenFazlaSecenek: taramaAyarlari.birdenFazlaSecenek.oku(sinav),
  parlamaTespiti: taramaAyarlari.parlamaTespiti.oku(sinav),
  odaklamaSiniri: taramaAyarlari.odaklamaKontrolu.oku(sinav) * 200,
  doluKabulSiniri: taramaAyarlari.doluKabulSiniri.oku(sinav),
  ayar35SifirMi: ayar35.oku(sinav) === 0,
})
