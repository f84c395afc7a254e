import { ekranAc } from '../../common/gezgin'
import { Uyari } from '../../common/hatalar'
import { komut } from '../../common/komut'
import { ekranlar } from '../../ekranlar'
import { kayitCokluSecimSayfasiAc, sinavSec } from '../../exam/kayitSecimSayfasiAc'
import { ogrencininSinavlariniGetir } from '../../exam/ogrenciKagitlari'
import { yazi } from '../../i18n/metinler'
import type { Ogrenci, Sinav } from '../../model/tablolar'
import { ogrenciSecimSayfasiAc } from '../../school/ogrenciSecimSayfasiAc'

/** His own exams are picked already; one of them is enough. */
export const ogrencininSinavlariniSec = async ({ numara, okulId }: Ogrenci) =>
  kayitCokluSecimSayfasiAc({
    listeModu: 1,
    seciliSinavlar: await ogrencininSinavlariniGetir(numara, okulId),
  })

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
    const sinavlar = await ogrencininSinavlariniSec(ogrenci)
    return ekranAc(ekranlar.OgrenciRaporlari, { ogrenci, sinavlar })
  })
