/*
 * Offers records by name in a drop-down and hands back the id of the chosen one. `FormKayitAlani`
 * wraps that field for a form: the form holds the chosen id and the error, and the field reports
 * each choice back to it. Buttons beside it read the records again or add one.
 */
import AddCircleOutlined from '@mui/icons-material/AddCircleOutlined'
import RefreshOutlined from '@mui/icons-material/RefreshOutlined'
import { observer } from 'mobx-react-lite'
import { useDeferredValue } from 'react'
import { SecimAlani } from '../common/alanlar/SecimAlani'
import type { Okuma } from '../common/Okuma'
import type { DuzAnahtar } from '../i18n/anahtarlar'
import { yazi } from '../i18n/metinler'
import { dogalKarsilastir } from '../i18n/siralama'
import { AlanSatiri } from './AlanSatiri'
import type { KayitForm } from './KayitForm'
import type { AdliKayit, KayitAlani } from './kayitFormTanimi'
import type { ListeKaydi } from './kayitListeTanimi'

interface KayitSecimAlaniOzellikleri {
  etiket: DuzAnahtar
  kayitlar: Okuma<readonly AdliKayit[]>
  /** An id; 0 stands for none. */
  deger: number
  /**
   * Has to take 0 as well, as that is one of the choices.
   */
  degisince: (id: number) => void
  hata?: string
  yok?: DuzAnahtar
}

/** A drop-down field for a record, by its name. */
export const KayitSecimAlani = observer(
  ({ etiket, kayitlar, yok, ...alan }: KayitSecimAlaniOzellikleri) => {
    // What else is on the screen is awaited, the choices only once the field is tapped.
    const okunanlar = useDeferredValue(kayitlar.deger) ?? []
    // The entry for none stays first because it is put in before the sorted names: ids 4 "B" and 9
    // "A" give the values 0, 9, 4. Until records are read it is the only entry. `toSorted` copies,
    // so the shared array keeps its order.
    return (
      <SecimAlani
        etiket={yazi(etiket)}
        secenekler={[
          { deger: 0, metin: yok ? yazi(yok) : yazi('itemSec', etiket) },
          ...okunanlar
            .toSorted((a, b) => dogalKarsilastir(a.ad, b.ad))
            .map(({ id, ad }) => ({ deger: id, metin: ad })),
        ]}
        {...alan}
      />
    )
  },
)

/** The same in a form, with a button that adds such a record. */
export const FormKayitAlani = observer(
  <K extends ListeKaydi>({ form, alan }: { form: KayitForm<K>; alan: KayitAlani<K> }) => {
    const { etiket, kayitlar, yok, ekle } = alan
    // Two different errors meet here: `kayitlar.hata` is about reading the choices and brings the
    // retry button, `form.hata(alan)` belongs to the field.
    return (
      <AlanSatiri
        kontrol={alan.alan}
        dugmeler={[
          ...(kayitlar.hata
            ? [{ metin: yazi('tekrarDene'), Ikon: RefreshOutlined, bas: kayitlar.yenile }]
            : []),
          ...(ekle
            ? [
                {
                  metin: yazi('itemEkle', etiket),
                  Ikon: AddCircleOutlined,
                  bas: () => form.kayitEkle(alan),
                },
              ]
            : []),
        ]}
      >
        <KayitSecimAlani
          etiket={etiket}
          kayitlar={kayitlar}
          yok={yok}
          deger={form.secilenId(alan)}
          degisince={id => form.kayitSec(alan, id)}
          hata={form.hata(alan)}
        />
      </AlanSatiri>
    )
  },
)
