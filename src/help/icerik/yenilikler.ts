import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { ogreticiler } from '../../db/ogreticiKayitlari'
import { ogreticiGosterilirMi } from '../../eokul/eokulVarMi'
import { ayarlar } from '../../store/ayar'

const ogreticiAyari = ayarlar(ayarSahipleri.Ogreticiler)
const gorulenSurum = ogreticiAyari(2, '')
// Stored: they aren't counted again at each start.
const yeniler = ogreticiAyari(3, 0)

/** How many tutorials this version has brought, until the teacher has seen what's new. */
export const yenilikSayaci = (): number => yeniler.oku()

export async function yenilikleriKontrolEt(): Promise<void> {
  const { surum } = UygulamaYapilandirma
  const gelenler = gorulenSurum.oku() === surum ? [] : await ogreticiler.sorgula({ surum })
  yeniler.yaz(gelenler.filter(({ id }) => ogreticiGosterilirMi(id)).length)
}

export function yenilikleriGorulduIsaretle(): void {
  gorulenSurum.yaz(UygulamaYapilandirma.surum)
  yeniler.yaz(0)
}
