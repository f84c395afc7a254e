import { ekranAc } from '../../common/katmanlar/gezgin'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { ekranlar } from '../../ekranlar'
import { destekEpostasiGonder } from '../../service/destek/destekEpostasi'
import { servisVarMi } from '../../service/istemci/istemci'

/** How the teacher reaches the support: by messages in the app, or else by mail. Undefined where there is no way. */
export function destegeYaz(): (() => unknown) | undefined {
  if (servisVarMi()) return () => ekranAc(ekranlar.MesajSayfasi)
  return UygulamaYapilandirma.destekEpostasi ? destekEpostasiGonder : undefined
}
