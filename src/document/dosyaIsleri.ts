import type { Calisma } from '../common/komut'
import type { Deger } from '../i18n/anahtarlar'
import { yazi } from '../i18n/metinler'
import { ilerlemeMetni } from '../i18n/rakamlar'
import { ciziciyiBirak } from './belge'
import { kitapYaziciyiBirak } from './calismaKitabi'
import { DosyaVerisi, zipOlustur } from './dosyalar'

const TUR_ADLARI = {
  pdf: { aynen: 'Pdf' },
  png: 'resim',
  xlsx: 'excel',
  csv: { aynen: 'Csv' },
  txt: 'text',
} as const satisfies Record<string, Deger>

/** A file to be made. */
export interface DosyaIsi {
  readonly ad: string
  readonly uzanti: keyof typeof TUR_ADLARI
  /** How often it tells that it goes on. */
  readonly adim: number
  /** `ilerleme` is told what it is at, and ends the work when it was cancelled. */
  readonly yap: (ilerleme: (neyin?: string) => void) => Promise<BlobPart>
}

/** A worker may take long until it tells that it goes on: a cancel ends it at once. */
async function iptaleKadar<T>(is: Promise<T>, calisma: Calisma): Promise<T> {
  try {
    return await calisma.bekle(is)
  } finally {
    if (calisma.iptalEdildi) {
      ciziciyiBirak()
      kitapYaziciyiBirak()
    }
  }
}

/** Makes files one after another, tells how far it is, and packs them when there is a name for that. */
export async function dosyalariYap(
  isler: readonly DosyaIsi[],
  calisma: Calisma,
  zipAdi?: string,
): Promise<DosyaVerisi[]> {
  const zipli = zipAdi !== undefined && isler.length > 0
  const toplam = isler.reduce((adet, { adim }) => adet + adim, Number(zipli))
  let yapilan = 0
  const ilerle = (neyin: string, tur: Deger) => {
    calisma.devam()
    const sayac = ilerlemeMetni(++yapilan, toplam)
    calisma.ilerlemeYaz([sayac, neyin, yazi('itemOlusturuluyor', tur)].join('\n'))
  }
  const dosyalar: DosyaVerisi[] = []
  for (const { ad, uzanti, yap } of isler) {
    const icerik = yap(neyin => ilerle(neyin || ad, TUR_ADLARI[uzanti]))
    dosyalar.push(new DosyaVerisi(ad, uzanti, await iptaleKadar(icerik, calisma)))
  }
  if (!zipli) return dosyalar
  ilerle(zipAdi, { aynen: 'Zip' })
  return [new DosyaVerisi(zipAdi, 'zip', await zipOlustur(dosyalar))]
}
