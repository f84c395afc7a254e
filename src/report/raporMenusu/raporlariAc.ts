import { ekranAc } from '../../common/gezgin'
import { Uyari } from '../../common/hatalar'
import { komut } from '../../common/komut'
import { ekranlar } from '../../ekranlar'
import { kayitCokluSecimSayfasiAc, sinavSec } from '../../exam/kayitSecimSayfasiAc'
import { ogrencininSinavlariniGetir } from '../../exam/ogrenciKagitlari'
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

export const ogrenciRaporlariniAc = (secilen?: Ogrenci): Promise<unknown> =>
  komut('Raporlar->ogrenci', async () => {
    const ogrenci = secilen ?? (await ogrenciSecimSayfasiAc())
    if (!ogrenci) throw new Uyari(yazi('itemSecmediniz', 'ogrenci'))
    const girdikleri = await ogrencininSinavlariniGetir(ogrenci.numara, ogrenci.okulId)
    const sinavlar = await ogrenciSinavlariniSec(girdikleri)
    return ekranAc(ekranlar.OgrenciRaporlari, { ogrenci, sinavlar })
  })
