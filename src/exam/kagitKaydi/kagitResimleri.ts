import { hataKaydet } from '../../common/hatalar'
import type { Kagit, Sinav } from '../../model/tablolar'
import { uygulamaKlasoruGetir } from '../../platform/dosyaSistemi'

/** The pictures of stored papers, in a folder for each exam. */
const kagitResimKlasoru = uygulamaKlasoruGetir('kagit_resim')
/** Where the reader leaves the picture of each reading. */
const okuyucuKlasoru = uygulamaKlasoruGetir('')

type ResimliKagit = Pick<Kagit, 'id' | 'sinavId'>
const kagitResimYolu = ({ id, sinavId }: ResimliKagit) => `${sinavId}/${id}.jpeg`

export const kagitResmiOku = (kagit: ResimliKagit): Promise<File | undefined> =>
  kagitResimKlasoru.oku(kagitResimYolu(kagit))

/** Papers are good without their pictures: a failure is logged, and nothing else follows. */
const dene = (etiket: string, is: () => Promise<unknown>) =>
  is().then(
    () => undefined,
    hata => hataKaydet(hata, etiket),
  )

/** Gives a stored paper the picture that its reading has left. */
export const okunanResmiSakla = (kagit: ResimliKagit, geciciYol = ''): Promise<void> =>
  dene('kagitResimleri->sakla', async () => {
    const resim = geciciYol && (await okuyucuKlasoru.oku(geciciYol))
    if (!resim) return
    await kagitResimKlasoru.yaz(kagitResimYolu(kagit), resim)
    await okuyucuKlasoru.sil(geciciYol)
  })

/** For readings that aren't stored. */
export const okunanResmiSil = (geciciYol = ''): Promise<void> =>
  dene('kagitResimleri->sil', async () => {
    if (geciciYol) await okuyucuKlasoru.sil(geciciYol)
  })

export const kagitResminiKopyala = (kaynak: ResimliKagit, hedef: ResimliKagit): Promise<void> =>
  dene('kagitResimleri->kopyala', async () => {
    const resim = await kagitResmiOku(kaynak)
    if (resim) await kagitResimKlasoru.yaz(kagitResimYolu(hedef), resim)
  })

/** To be called once the papers are deleted: before, a failed delete would cost their pictures. */
export const kagitResimleriniSil = (kagitlar: readonly ResimliKagit[]): Promise<void> =>
  dene('kagitResimleri->sil', () =>
    Promise.all(kagitlar.map(kagit => kagitResimKlasoru.sil(kagitResimYolu(kagit)))),
  )

/** The same for whole exams. */
export const sinavResimleriniSil = (sinavlar: readonly Pick<Sinav, 'id'>[]): Promise<void> =>
  dene('kagitResimleri->sil', () =>
    Promise.all(sinavlar.map(({ id }) => kagitResimKlasoru.sil(`${id}`))),
  )
