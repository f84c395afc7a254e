import { observable, runInAction } from 'mobx'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { ogreticiler } from '../../db/ogreticiKayitlari'
import { ayarlar } from '../../store/ayar'

const gorulenSurum = ayarlar(ayarSahipleri.Ogreticiler)(2, '')

const yeniler = observable.box(0)
/** How many tutorials this version has brought, until the teacher has seen what's new. */
export const yenilikSayaci = (): number => yeniler.get()

export async function yenilikleriKontrolEt(): Promise<void> {
  const { surum } = UygulamaYapilandirma
  const sayi = gorulenSurum.oku() === surum ? 0 : await ogreticiler.sayi({ surum })
  runInAction(() => yeniler.set(sayi))
}

export function yenilikleriGorulduIsaretle(): void {
  gorulenSurum.yaz(UygulamaYapilandirma.surum)
  runInAction(() => yeniler.set(0))
}
