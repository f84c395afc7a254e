/*
 * Makes the form for an exam group, with a name that must be filled in and a colour. A group can
 * also be looked up by its name.
 */
import { zorunluMetinDogrula } from '../../common/alanlar/dogrulama'
import { sinavGruplari } from '../../db/kayitlar'
import { yazi } from '../../i18n/metinler'
import { KayitForm } from '../../lists/KayitForm'
import { kayitFormu } from '../../lists/KayitFormu'
import { yeniKayit } from '../../model/tablo'
import { type SinavGrup, sinavGrupTablosu } from '../../model/tablolar'
import { RenkAlani } from './RenkAlani'

export default kayitFormu<SinavGrup>(arguman => {
  // RenkAlani gets a function, since `form` has no value yet while its own constructor's argument
  // is built. The written type is needed for the same reason.
  const form: KayitForm<SinavGrup> = new KayitForm<SinavGrup>(
    {
      oge: 'sinavGrup',
      yeni: () => yeniKayit(sinavGrupTablosu),
      ad: grup => grup.ad,
      alanlar: [
        { alan: 'ad', etiket: () => yazi('itemAd', 'sinavGrup'), dogrula: zorunluMetinDogrula },
        <RenkAlani key="renk" formu={() => form} />,
      ],
      adiylaBul: ad => sinavGruplari.bul({ ad }),
      depo: sinavGruplari,
    },
    arguman,
  )
  return { form }
})
