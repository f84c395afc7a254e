import type { ListeKaydi } from '../../src/lists/kayitListeTanimi'

export interface Kisi extends ListeKaydi {
  ad: string
  sinif: string
  /** Can't be deleted. */
  kalici: boolean
}

const ADLAR =
  'İbrahim Işıl Çağla Zeynep Ömer Şule Ümit Ali Ayşe Gökçe Irmak Can Elif Mehmet Ecrin Yiğit'.split(
    ' ',
  )
const SOYADLAR = 'Yılmaz Şahin İnce Öztürk Çelik Işık Ünal Demir Güneş Aydın Kılıç'.split(' ')

/** A store in memory. Every tenth of the first records can't be deleted, the first of them is İbrahim Yılmaz. */
export class KisiDeposu {
  kisiler: readonly Kisi[]
  constructor(adet: number) {
    this.kisiler = Array.from({ length: adet }, (_, sira) => ({
      id: sira + 1,
      ad: `${ADLAR[sira % ADLAR.length]} ${SOYADLAR[sira % SOYADLAR.length]}`,
      sinif: `${9 + (sira % 4)}-${'ABCÇ'[sira % 3]}`,
      kalici: sira % 10 === 0,
    }))
  }
  ekle = async (kisi: Kisi): Promise<Kisi> => {
    const eklenen = { ...kisi, id: Date.now() }
    this.kisiler = [...this.kisiler, eklenen]
    return eklenen
  }
  guncelle = async (kisi: Kisi): Promise<Kisi> => {
    this.kisiler = this.kisiler.map(eski => (eski.id === kisi.id ? kisi : eski))
    return kisi
  }
  sil = async ({ id, kalici }: Kisi): Promise<boolean> => {
    if (!kalici) this.kisiler = this.kisiler.filter(kisi => kisi.id !== id)
    return !kalici
  }
}
