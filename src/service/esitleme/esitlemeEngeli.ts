import { uyariGoster } from '../../common/sorular/bildirimler'
import { yazi } from '../../i18n/metinler'
import { uygulamaAyari } from '../../store/ayar'

/** Why the sync, or a part of it, waits for the teacher: the texts that he reads. `hesapMenusu` knows the way out of each. */
const NEDENLER = [
  'oturumKapandi',
  'kayitlarBaskasinin',
  'silmelerBekliyor',
  'verilerEsitlenemedi',
] as const
export type EngelNedeni = (typeof NEDENLER)[number]

const duranlar = uygulamaAyari(64, '')

/** Said once; the mark at the account in the side menu stays until it is over. */
export const esitlemeEngeli = {
  get nedenler(): readonly EngelNedeni[] {
    const olanlar = duranlar.oku().split(',')
    return NEDENLER.filter(neden => olanlar.includes(neden))
  },
  olustu(neden: EngelNedeni): void {
    const { nedenler } = esitlemeEngeli
    if (nedenler.includes(neden)) return
    duranlar.yaz([...nedenler, neden].join())
    uyariGoster(yazi(neden))
  },
  gecti(neden: EngelNedeni): void {
    const { nedenler } = esitlemeEngeli
    if (nedenler.includes(neden)) duranlar.yaz(nedenler.filter(n => n !== neden).join())
  },
}
