import { Uyari } from '../../common/hatalar'
import type { Calisma } from '../../common/komut'
import { eminMisiniz, onayIste } from '../../common/sorular/onayDialog'
import { ilkHarfiBuyut } from '../../i18n/harfler'
import { yazi } from '../../i18n/metinler'
import { ilerlemeMetni } from '../../i18n/rakamlar'
import { okunduMu } from '../../scan/okumaSonuclari'
import { okuyucuBaslat } from '../../scan/okuyucuBaslat'
import { kagitSorulari } from '../grading/degerlendirme'
import { okunanResmiSil } from '../kagitKaydi/kagitResimleri'
import { anahtariDegistir } from '../notlar'
import { degisecekCevaplar, okunanAnahtar } from '../okunanAnahtar'
import type { SinavFormSeti } from '../sinavFormSeti'
import type { SonucluKagit } from '../sinavVerisi'

/** The sheets that can be read in these pictures. */
export async function resimlerdekiFormlariOku(
  formSeti: SinavFormSeti,
  resimler: readonly Blob[],
  calisma: Calisma,
): Promise<readonly SonucluKagit[]> {
  const kagitlar: SonucluKagit[] = []
  const okuyucu = await okuyucuBaslat(formSeti)
  try {
    for (const [sira, resim] of resimler.entries()) {
      calisma.devam()
      calisma.ilerlemeYaz(ilerlemeMetni(sira + 1, resimler.length))
      for (const okuma of await okuyucu.resimDosyalariniOku([resim])) {
        if (okunduMu(okuma)) kagitlar.push(okuma.kagit)
        await okunanResmiSil(okunduMu(okuma) ? okuma.kagit.geciciResimYolu : okuma.resimYolu)
      }
    }
  } finally {
    await okuyucu.durdur()
  }
  if (kagitlar.length === 0) throw new Uyari(yazi('kagitOkunamadi'))
  return kagitlar
}

/** A sheet without a mark is no key: it would leave its booklet without an answer. */
export const isaretliMi = (formSeti: SinavFormSeti, { sonuclar }: SonucluKagit): boolean =>
  kagitSorulari(formSeti, sonuclar).some(({ yanit }) => yanit >= 0)

/** Makes sheets with the right answers the keys of their booklets, one after the other. Asks before answers are lost. */
export async function formlariAnahtarYap(
  formSeti: SinavFormSeti,
  kagitlar: readonly SonucluKagit[],
): Promise<void> {
  let { anahtar } = formSeti
  for (const kagit of kagitlar) {
    const simdiki = { ...formSeti, anahtar }
    if (degisecekCevaplar(simdiki, kagit).length > 0) {
      const kitapcik = { aynen: formSeti.kitapciklar[kagit.kitapcikType] ?? '' }
      const onaylandi = await onayIste({
        // Without a letter the sentence would begin with a blank.
        mesaj: eminMisiniz(ilkHarfiBuyut(yazi('kitapcikCevaplariDegisecek', kitapcik).trim())),
        onayMetni: yazi('evet'),
      })
      if (!onaylandi) throw new Uyari(yazi('iptalEdildi'))
    }
    const degisiklik = okunanAnahtar(simdiki, kagit)
    await anahtariDegistir(formSeti.sinav.id, degisiklik)
    anahtar = degisiklik(anahtar)
  }
}
