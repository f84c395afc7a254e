import { hataKaydet } from '../../common/hatalar'
import { anaVeritabani } from '../../db/sqliteDb'
import type { Kagit, Sinav } from '../../model/tablolar'
import { uygulamaKlasoruGetir } from '../../platform/dosyaSistemi'
import { isci } from '../../platform/isci'
import type { islemler } from './kagitResimleri.isci'

const dosyalar = uygulamaKlasoruGetir('')
const resimIscisi = isci<typeof islemler>(
  () => new Worker(new URL('./kagitResimleri.isci.ts', import.meta.url), { type: 'module' }),
)

type ResimliKagit = Pick<Kagit, 'id' | 'sinavId'>
/** A restored backup brings a folder of its own, which counts from the moment in which its records do. */
export const kagitResimKokKlasoru = (no = anaVeritabani.resimKlasoru): string =>
  `kagit_resim${no || ''}`
/** The pictures of stored papers lie in a folder for each exam. */
const sinavKlasoru = (sinavId: number, kok = kagitResimKokKlasoru()) => `${kok}/${sinavId}`
export const kagitResimYolu = ({ id, sinavId }: ResimliKagit, kok?: string): string =>
  `${sinavKlasoru(sinavId, kok)}/${id}.jpeg`

/** Also of a paper that was read and isn't stored yet: whoever corrects it has to see what is marked. */
export const kagitResmiOku = ({
  geciciResimYolu,
  ...kagit
}: ResimliKagit & Pick<Kagit, 'geciciResimYolu'>): Promise<File | undefined> =>
  dosyalar.oku(geciciResimYolu || kagitResimYolu(kagit))

/** Papers are good without their pictures: a failure is logged, and nothing else follows. */
const dene = (etiket: string, is: () => Promise<unknown>) =>
  is().then(
    () => undefined,
    hata => hataKaydet(hata, etiket),
  )

/** Gives a paper this picture. To be called before the paper is stored: a phone that dies then leaves no paper without one. */
export const kagitResminiKopyala = (kaynakYol: string, hedef: ResimliKagit): Promise<void> =>
  resimIscisi.kopyala(kaynakYol, kagitResimYolu(hedef))

/**
 * The same for the picture that a reading has left. Answers no when there is none, or it can't be stored: the reader
 * leaves an empty path then. A typed paper has no path.
 */
export async function okunanResmiSakla(
  kagit: ResimliKagit,
  geciciYol: string | undefined,
): Promise<boolean> {
  if (!geciciYol) return geciciYol === undefined
  try {
    await kagitResminiKopyala(geciciYol, kagit)
    return true
  } catch (hata) {
    hataKaydet(hata, 'kagitResimleri->sakla')
    return false
  }
}

/** For readings that are stored by now, or won't be. */
export const okunanResmiSil = (geciciYol = ''): Promise<void> =>
  dene('kagitResimleri->sil', async () => {
    if (geciciYol) await dosyalar.sil(geciciYol)
  })

/** To be called once the papers are deleted: before, a failed delete would cost their pictures. */
export const kagitResimleriniSil = (kagitlar: readonly ResimliKagit[]): Promise<void> =>
  dene('kagitResimleri->sil', () =>
    Promise.all(kagitlar.map(kagit => dosyalar.sil(kagitResimYolu(kagit)))),
  )

/** Deletes all pictures of these exams' papers. */
export const sinavKlasorleriniSil = (sinavlar: readonly Pick<Sinav, 'id'>[]): Promise<unknown> =>
  Promise.all(sinavlar.map(({ id }) => dosyalar.sil(sinavKlasoru(id))))

/** The same once the exams are deleted. */
export const sinavResimleriniSil = (sinavlar: readonly Pick<Sinav, 'id'>[]): Promise<void> =>
  dene('kagitResimleri->sil', () => sinavKlasorleriniSil(sinavlar))
