import { uygulamaEkranlari } from './app/ekranlar'
import { yedekEkranlari } from './backup/ekranlar'
import { belgeEkranlari } from './document/ekranlar'
import { eokulEkranlari } from './eokul/ekranlar'
import { sinavEkranlari } from './exam/ekranlar'
import { formEkranlari } from './form/ekranlar'
import { yardimEkranlari } from './help/ekranlar'
import { mesajEkranlari } from './message/ekranlar'
import { kazanimEkranlari } from './outcome/ekranlar'
import { raporEkranlari } from './report/ekranlar'
import { taramaEkranlari } from './scan/ekranlar'
import { okulEkranlari } from './school/ekranlar'
import { servisEkranlari } from './service/ekranlar'

/** Every screen that another part of the app opens, by the name of its module. Its code is loaded when it is first opened. */
export const ekranlar = {
  ...uygulamaEkranlari,
  ...okulEkranlari,
  ...formEkranlari,
  ...sinavEkranlari,
  ...kazanimEkranlari,
  ...taramaEkranlari,
  ...belgeEkranlari,
  ...raporEkranlari,
  ...yedekEkranlari,
  ...servisEkranlari,
  ...mesajEkranlari,
  ...eokulEkranlari,
  ...yardimEkranlari,
}

// The log names a screen by it, and a page that was ended is opened again by it.
for (const [ad, ekran] of Object.entries(ekranlar)) if ('yukle' in ekran) ekran.ad = ad
