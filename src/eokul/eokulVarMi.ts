import { UygulamaYapilandirma } from '../common/yapilandirma'
import { dilTurkceMi } from '../i18n/yerel'

/** Whether anything may lead to e-Okul. Whoever publishes the app names its addresses; its pages are Turkish. */
export const eokulVarMi = (): boolean => dilTurkceMi() && UygulamaYapilandirma.eokulAdresi !== ''

/** The tutorial that leads there. */
const EOKUL_OGRETICISI = 45

export const ogreticiGosterilirMi = (id: number): boolean => id !== EOKUL_OGRETICISI || eokulVarMi()
