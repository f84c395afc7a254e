/*
 * Makes a predictable list of people and keeps changes to it in localStorage. Until the first
 * write the generated list is served; from then on the stored one replaces it whole. Objects with
 * the same `adet` share their data, those with another don't.
 */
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

/**
 * Everything follows from the position: 16 gives id 17, "İbrahim Işık" and class 9-B. With 16
 * first names and 11 surnames a full name comes again after 176 people.
 */
const ornekKisiler = (adet: number): readonly Kisi[] =>
  Array.from({ length: adet }, (_, sira) => ({
    id: sira + 1,
    ad: `${ADLAR[sira % ADLAR.length]} ${SOYADLAR[sira % SOYADLAR.length]}`,
    sinif: `${9 + (sira % 4)}-${'ABCÇ'[sira % 3]}`,
    kalici: sira % 10 === 0,
  }))

/**
 * A store that survives a reload. Every tenth of its first records can't be deleted, the first of them is İbrahim
 * Yılmaz.
 */
export class KisiDeposu {
  readonly #ad: string
  readonly #ilkler: readonly Kisi[]
  constructor(adet: number) {
    this.#ad = `kisiler${adet}`
    this.#ilkler = ornekKisiler(adet)
  }
  get kisiler(): readonly Kisi[] {
    const yazilan = localStorage.getItem(this.#ad)
    // A list emptied by deleting is stored as "[]", a non-empty string, so the first records don't
    // come back.
    return yazilan ? JSON.parse(yazilan) : this.#ilkler
  }
  set kisiler(kisiler: readonly Kisi[]) {
    localStorage.setItem(this.#ad, JSON.stringify(kisiler))
  }
  ekle = async (kisi: Kisi): Promise<Kisi> => {
    // The clock in milliseconds lies far above the first ids, which run from 1 to `adet`.
    const eklenen = { ...kisi, id: Date.now() }
    this.kisiler = [...this.kisiler, eklenen]
    return eklenen
  }
  degistir = async (id: number, degisen: Partial<Kisi>): Promise<Kisi | undefined> => {
    this.kisiler = this.kisiler.map(kisi => (kisi.id === id ? { ...kisi, ...degisen } : kisi))
    // Gives undefined for an unknown id; the list is then written back as it was.
    return this.kisiler.find(kisi => kisi.id === id)
  }
  sil = async ({ id, kalici }: Kisi): Promise<boolean> => {
    if (!kalici) this.kisiler = this.kisiler.filter(kisi => kisi.id !== id)
    return !kalici
  }
}
