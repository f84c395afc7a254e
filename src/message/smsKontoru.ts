/** Letters that take two places in an SMS. */
const CIFT_HARFLER = /[\r\n€{}[~\]^|çşğıŞİĞ]/g
const ILK_KONTOR = 155
const SONRAKI_KONTOR = 147
/** As the counter names it; nothing ends there. */
const EN_FAZLA_KONTOR = 6

/** How long a message counts as. */
export const smsKarakterSayisi = (metin: string): number =>
  metin.length + (metin.match(CIFT_HARFLER)?.length ?? 0)

/** What it costs to send a message to one phone. */
export function smsKontorSayisi(metin: string): number {
  const fazla = smsKarakterSayisi(metin) - ILK_KONTOR
  return fazla <= 0 ? 1 : 1 + Math.ceil(fazla / SONRAKI_KONTOR)
}

/** What stands under a message while it is written. */
export function smsSayaci(metin: string): { readonly kalan: string; readonly kontor: string } {
  const kontor = smsKontorSayisi(metin)
  const kalan = ILK_KONTOR + (kontor - 1) * SONRAKI_KONTOR - smsKarakterSayisi(metin)
  return {
    kalan: `Kalan : ${kalan}/${kontor === 1 ? ILK_KONTOR : SONRAKI_KONTOR}`,
    kontor: `Kontör : ${kontor}/${EN_FAZLA_KONTOR}`,
  }
}
