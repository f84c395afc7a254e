/*
 * Opens the three report pages, each as a command that first collects what the page needs. What
 * the caller already has isn't asked for again: exams to compare or a student can be handed in.
 */
import { Uyari } from '../../common/hatalar'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import * as db from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { kayitCokluSecimSayfasiAc, sinavSec } from '../../exam/kayitSecimSayfasiAc'
import { ogrencininKagitlari } from '../../exam/ogrenciKagitlari'
import { yazi } from '../../i18n/metinler'
import type { Ogrenci, Sinav } from '../../model/tablolar'
import { ogrenciSecimSayfasiAc } from '../../school/ogrenciSecimSayfasiAc'

/** Reports of one student need no second exam. */
export const ogrenciSinavlariniSec = (seciliSinavlar: readonly Sinav[]) =>
  kayitCokluSecimSayfasiAc({ listeModu: 1, seciliSinavlar })

export const sinavRaporlariniAc = (): Promise<unknown> =>
  komut('Raporlar->sinav', async () =>
    ekranAc(ekranlar.SinavRaporlari, { sinav: await sinavSec() }),
  )

/** Compares these exams; without any, the teacher chooses. */
export const karsilastirmaRaporlariniAc = (sinavlar: readonly Sinav[] = []): Promise<unknown> =>
  komut('Raporlar->karsilastirma', async () =>
    ekranAc(ekranlar.KarsilastirmaRaporlari, {
      sinavlar: sinavlar.length > 0 ? sinavlar : await kayitCokluSecimSayfasiAc(),
    }),
  )

/**
 * Goes from the student to the exams of the school, then to the student's papers, and offers the
 * exams that these belong to.
 */
export const ogrenciRaporlariniAc = (secilen?: Ogrenci): Promise<unknown> =>
  komut('Raporlar->ogrenci', async () => {
    const ogrenci = secilen ?? (await ogrenciSecimSayfasiAc())
    // Without a student the command ends here, before okulId is needed.
    if (!ogrenci) throw new Uyari(yazi('itemSecmediniz', 'ogrenci'))
    const okulunSinavlari = await db.sinavlar.sorgula({ okulId: ogrenci.okulId })
    const kagitlar = await ogrencininKagitlari(ogrenci, okulunSinavlari)
    // A set, so several papers of one exam count once: papers of the exams 3, 3 and 5 leave the
    // exams 3 and 5, in the order of the query.
    const girdikleri = new Set(kagitlar.map(({ sinavId }) => sinavId))
    const sinavlar = await ogrenciSinavlariniSec(
      okulunSinavlari.filter(({ id }) => girdikleri.has(id)),
    )
    return ekranAc(ekranlar.OgrenciRaporlari, { ogrenci, sinavlar })
  })
