import { grupla } from '../common/grupla'
import { Iptal } from '../common/hatalar'
import type { Calisma } from '../common/komut'
import { MaddeListesi } from '../common/sayfa/MaddeListesi'
import { bilgiMesajiGoster, olumluMesajGoster } from '../common/sorular/bildirimler'
import { onayDialogGoster } from '../common/sorular/onayDialog'
import { yazi } from '../i18n/metinler'
import { yerelRakamliMetin } from '../i18n/rakamlar'
import { dosyalariSec } from './dosyalar'
import { ExcelOkuyucu } from './ExcelOkuyucu'
import type { Bulgu, OkunanDosya } from './tablo'

/** Lets the teacher pick files with tables, and reads them. One that can't be read ends it. */
export async function tabloDosyalariniAl(calisma: Calisma): Promise<OkunanDosya[]> {
  const hazir = await onayDialogGoster({
    baslik: yazi('bilgi'),
    mesaj: yazi('uygulamaExcelSablonunuSecin'),
    onayMetni: yazi('tamam'),
    iptalMetni: yazi('iptal'),
  })
  if (!hazir) throw new Iptal()
  const okunanlar: OkunanDosya[] = []
  for (const dosya of await calisma.bekle(dosyalariSec())) {
    calisma.ilerlemeYaz(dosya.tamAd)
    const sayfalar = await ExcelOkuyucu.sayfalariOku(dosya, calisma)
    okunanlar.push({ ad: dosya.tamAd, sayfalar })
  }
  if (okunanlar.length === 0) throw new Iptal()
  return okunanlar
}

/** The last notice of an import, with what it has done: to have changed nothing is no success. */
export function aktarimSonucuGoster(
  ...sonuclar: readonly (readonly [adet: number, metin: string])[]
): void {
  if (sonuclar.some(([adet]) => adet > 0))
    olumluMesajGoster(sonuclar.map(([, metin]) => metin).join('\n'))
  else bilgiMesajiGoster(yazi('kayitDegismedi'))
}

/** Tells what isn't taken as the files have it, before anything is stored. */
export async function bulgulariGoster(bulgular: readonly Bulgu[]) {
  if (bulgular.length === 0) return
  const yerler = grupla(bulgular, ({ yer }) => [yer.dosya, yer.sayfa].filter(Boolean).join(' · '))
  const devam = await onayDialogGoster({
    baslik: yazi('uyari'),
    icerik: (
      <MaddeListesi
        gruplar={[...yerler].map(([baslik, icindekiler]) => ({
          baslik,
          maddeler: icindekiler.map(({ yer, kim, neden }) =>
            [`${yazi('satir')} ${yerelRakamliMetin(yer.satir)}`, kim, neden]
              .filter(Boolean)
              .join(' · '),
          ),
        }))}
      />
    ),
    onayMetni: yazi('devamEt'),
    iptalMetni: yazi('iptal'),
  })
  if (!devam) throw new Iptal()
}
