import { Uyari } from '../../common/hatalar'
import type { EokulOgrenci } from '../sayfalar/ogrenciler'

/** The class list as the e-Okul page gives it: `12:Ali Can,13:Ece Kaya`, or `null` where it shows none. */
export function sinifListesiniCoz(metin: string): readonly EokulOgrenci[] {
  const sade = metin.replaceAll('"', '').trim()
  if (!sade || sade === 'null') return []
  return sade.split(',').map(oge => {
    const [numara = '', ad] = oge.split(':').map(parca => parca.trim())
    if (!/^\d{1,9}$/.test(numara) || !ad) throw new Uyari('Panodaki metin bir sınıf listesi değil')
    return { okulNo: Number(numara), ad }
  })
}
