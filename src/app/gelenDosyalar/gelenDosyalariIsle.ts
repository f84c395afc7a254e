import { Uyari } from '../../common/hatalar'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { olumluMesajGoster } from '../../common/sorular/bildirimler'
import { onayDialogGoster, onayIste } from '../../common/sorular/onayDialog'
import { type DosyaVerisi, dosyaVerisiOlustur } from '../../document/dosyalar'
import { ekranlar } from '../../ekranlar'
import { anahtarDosyasiOku, butunAnahtariAl } from '../../exam/anahtarDosyalari/dosyaIsleri'
import { kayitSecimSayfasiAc } from '../../exam/kayitSecimSayfasiAc'
import { sinavVerileriniYukle } from '../../exam/sinavVerileriniYukle'
import {
  type GelenTasarim,
  tasarimlariKaydet,
  tasarimOku,
  tasarimUzantilari,
} from '../../form/tasarimDosyasi/tasarimDosyalari'
import { yazi } from '../../i18n/metinler'
import type { GelenDosya } from '../../platform/gelenDosyalar'

/** Opens what a file has changed. */
type Sonra = () => Promise<unknown>

/** Puts the key of a file into an exam that the teacher picks. */
async function cevapAnahtariIceAktar(dosya: DosyaVerisi): Promise<Sonra | undefined> {
  const sorular = await anahtarDosyasiOku(dosya)
  if (!sorular) throw new Uyari(yazi('itemGecersiz', { aynen: dosya.tamAd }))
  const secilir = await onayDialogGoster({
    baslik: yazi('cevapAnahtari'),
    mesaj: yazi('itemIcinSinavSecmelisiniz', { aynen: dosya.tamAd }),
    onayMetni: yazi('tamam'),
  })
  const sinav = secilir && (await kayitSecimSayfasiAc())
  const formSeti = sinav && (await sinavVerileriniYukle(sinav))
  if (!formSeti || !(await butunAnahtariAl(formSeti, sorular))) return undefined
  olumluMesajGoster(yazi('itemEklendi', 'cevapAnahtari'))
  return () => ekranAc(ekranlar.Cevaplar, { sinav: formSeti.sinav })
}

async function optikFormlariIceAktar(
  tasarimlar: readonly GelenTasarim[],
): Promise<Sonra | undefined> {
  let sonra: Sonra | undefined
  if (tasarimlar.length > 0)
    await tasarimlariKaydet(tasarimlar, () => {
      sonra = () => ekranAc(ekranlar.OptikFormListesi)
    })
  return sonra
}

/** Takes designs and answer keys, whatever their files are called. */
export async function gelenDosyalariIsle(gelenler: readonly GelenDosya[]): Promise<void> {
  // Any web page can send files, without a tap. Unasked, one that ends the page would end it at every start.
  const acilir = await onayIste({
    mesaj: [`${yazi('gelenDosyalar')}.`, ...gelenler.map(({ ad }) => ad)].join('\n\n'),
    onayMetni: yazi('devamEt'),
  })
  if (!acilir) {
    for (const { birak } of gelenler) await birak()
    return
  }
  const dosyalar = await Promise.all(
    gelenler.map(async ({ ad, oku, birak }) => ({
      dosya: dosyaVerisiOlustur(new File([await oku()], ad)),
      birak,
    })),
  )
  const taninir = ({ dosya: { uzanti } }: (typeof dosyalar)[number]) =>
    uzanti === 'tpca' || tasarimUzantilari.includes(uzanti)
  let sonra: Sonra | undefined
  // What is wrong with one keeps no other.
  const al = async (is: () => Promise<Sonra | undefined>, birakilacaklar: typeof dosyalar) => {
    sonra = (await komut('gelenDosya', is)) ?? sonra
    for (const { birak } of birakilacaklar) await birak()
  }
  for (const grup of [dosyalar.filter(taninir), dosyalar.filter(gelen => !taninir(gelen))]) {
    const tasarimlar: GelenTasarim[] = []
    const tasarimDosyalari: typeof dosyalar = []
    const digerleri: typeof dosyalar = []
    for (const gelen of grup) {
      const tasarim = gelen.dosya.uzanti === 'tpca' ? undefined : await tasarimOku(gelen.dosya)
      if (tasarim) tasarimlar.push(tasarim)
      ;(tasarim ? tasarimDosyalari : digerleri).push(gelen)
    }
    await al(() => optikFormlariIceAktar(tasarimlar), tasarimDosyalari)
    for (const gelen of digerleri) await al(() => cevapAnahtariIceAktar(gelen.dosya), [gelen])
  }
  // At the end: a question about the next file would come over the screen.
  await sonra?.()
}
