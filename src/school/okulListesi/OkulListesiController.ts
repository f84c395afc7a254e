import { makeAutoObservable, runInAction } from 'mobx'
import { uyariGoster } from '../../common/bildirimler'
import { ilkHata, okulAdiDogrula } from '../../common/dogrulama'
import { metinGirisDialogGoster } from '../../common/girisDialog'
import { komut } from '../../common/komut'
import { onayDialogGoster } from '../../common/onayDialog'
import { ogrenciler, okullar } from '../../db/kayitlar'
import { yazi } from '../../i18n/metinler'
import { KayitListe } from '../../lists/KayitListe'
import type { Okul } from '../../model/tablolar'
import { okulListesiTanimi } from './okulListesiTanimi'
import { okullariBirlestir } from './okullariBirlestir'

/** What the school list knows beyond its records. */
export class OkulListesiController {
  ogrenciSayilari: ReadonlyMap<number, number> = new Map()
  readonly liste: KayitListe<Okul>
  constructor() {
    makeAutoObservable(this, { liste: false }, { deep: false, autoBind: true })
    this.liste = new KayitListe(okulListesiTanimi(this))
  }

  ogrenciSayisi({ id }: Okul): number {
    return this.ogrenciSayilari.get(id) ?? 0
  }

  async okullariOku(): Promise<readonly Okul[]> {
    const [kayitlar, sayilar] = await Promise.all([okullar.sorgula(), ogrenciler.sayilar('okulId')])
    runInAction(() => {
      this.ogrenciSayilari = sayilar
    })
    return kayitlar
  }

  async silmeSorusu(silinecekler: readonly Okul[]): Promise<string | undefined> {
    return silinecekler.some(this.ogrenciSayisi)
      ? yazi('itemAltindaOgrencilerVar', this.liste.oge)
      : undefined
  }

  birlestir(): Promise<void> {
    return komut('OkulListesi->birlestir', async () => {
      const { oge, kayitlar, seciliKayitlar } = this.liste
      const [ilk, ikinci, ...digerleri] = seciliKayitlar
      if (!ilk || !ikinci) return uyariGoster(yazi('enAzAdetItemSecmelisiniz', 2, oge))
      const onaylandi = await onayDialogGoster({
        baslik: yazi('okullariBirlestir'),
        mesaj: `${yazi('okullariBirlestirUyari')}\n\n${yazi('devamEtmekIstediginizdenEminMisiniz')}`,
        onayMetni: yazi('devamEt'),
        iptalMetni: yazi('iptal'),
      })
      if (!onaylandi) return
      // The names of the merged schools are free again.
      const digerAdlar = kayitlar?.filter(o => !seciliKayitlar.includes(o)).map(o => o.ad)
      const ad = await metinGirisDialogGoster({
        baslik: yazi('ad'),
        etiket: yazi('itemAd', oge),
        dogrula: ilkHata(okulAdiDogrula, metin =>
          digerAdlar?.includes(metin!.trim())
            ? yazi('itemZatenMevcut', { aynen: metin! })
            : undefined,
        ),
      })
      if (!ad) return
      await okullariBirlestir([ilk, ikinci, ...digerleri], ad)
      this.liste.secimleriKaldir()
      this.liste.veriDegisti()
      await this.liste.listele()
    })
  }
}
