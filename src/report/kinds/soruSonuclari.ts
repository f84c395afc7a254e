/*
 * Turns the graded papers of an exam into a tree whose rows are questions, each with the answers
 * given to it and the totals counted from them. The papers are first narrowed to the chosen
 * booklet, then sinavAgaci asks for the rows of one group of papers in one lesson at a time. Those
 * rows start from the answer key, so a question without answers still gets its row.
 */
import { dersVeKitapcikSorulari } from '../../exam/grading/cevapAnahtari'
import type { SonucluKagit } from '../../exam/sinavVerisi'
import { cevapOkuyucu, type KagitCevabi } from '../kagitCevaplari'
import { soruKazanimlari } from '../karne/kazanimSayimi'
import type { RaporSecenekleri } from '../raporSecenekleri'
import type { SinavRaporVerisi } from '../raporVerisi'
import { basariyaGoreMi, type DersDali, type SinifGrubu } from '../sonucAgaci'
import { sayiyaGore } from '../tables/siralama'
import { type Sonuc, sonucTopla } from '../tables/toplamlar'
import { sinavAgaci } from './sinavAgaci'

export interface SoruCevabi extends KagitCevabi {
  readonly kagit: SonucluKagit
}
/** One question with all answers to it. Every number of its row counts some of them. */
export interface SoruSatiri {
  /** In the first booklet. */
  readonly soruNo: number
  readonly kazanim: string
  readonly cevaplar: readonly SoruCevabi[]
  readonly sonuc: Sonuc
}
export type SoruSinifGrubu = SinifGrubu<SoruSatiri>
export type SoruDersGrubu = DersDali<SoruSatiri>

const soruSonucu = (cevaplar: readonly SoruCevabi[]): Sonuc => {
  const say = (harf: string) => cevaplar.filter(({ not }) => not === harf).length
  // Marks other than these three stay in the row's list but don't count in the divisor: 6 D, 3 Y,
  // 1 B and 2 without a mark are shares of 10, not of 12.
  const [dogru, yanlis, bos] = [say('D'), say('Y'), say('B')]
  // An average is a share of the graded answers, as in the table.
  return sonucTopla([{ dogru, yanlis, bos, net: 0, puan: 0 }], 0, dogru + yanlis + bos)
}

/** An exam by lesson, class and question. */
export function soruSonuclari(
  veri: SinavRaporVerisi,
  secenekler: RaporSecenekleri,
): SoruDersGrubu[] {
  const { kitapcikTuru } = secenekler
  const { anahtar } = veri.formSeti
  const cevaplariOku = cevapOkuyucu(veri.formSeti)
  const kazanimi = soruKazanimlari(veri)
  // A kitapcikTuru of -1 lets papers of every booklet through.
  const kagitlar = veri.kagitlar.filter(
    kagit => kitapcikTuru === -1 || kagit.kitapcikType === kitapcikTuru,
  )
  return sinavAgaci({ ...veri, kagitlar }, secenekler, {
    satirlar: (girenler, { id }) => {
      const sorular = new Map(
        dersVeKitapcikSorulari(anahtar, id, 0).map(({ soruNo }) => [soruNo, [] as SoruCevabi[]]),
      )
      // An answer is filed under asilNo, so that the same question lands in one row whichever
      // booklet the paper had. If the key's list lacks that number, the answer is dropped.
      for (const { kagit } of girenler)
        for (const cevap of cevaplariOku(kagit, id))
          sorular.get(cevap.asilNo)?.push({ ...cevap, kagit })
      return [...sorular].map(([soruNo, cevaplar]) => ({
        soruNo,
        kazanim: kazanimi(id, soruNo) ?? '',
        cevaplar,
        sonuc: soruSonucu(cevaplar),
      }))
    },
    satirSirasi: sayiyaGore(satir =>
      basariyaGoreMi(secenekler) ? satir.sonuc.yuzde.dogru : satir.soruNo,
    ),
    basari: ({ yuzde }) => yuzde.dogru,
  })
}
