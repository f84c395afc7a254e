import { TextField } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { yazi } from '../../i18n/metinler'
import {
  type Dogrulama,
  dosyaAdiDogrula,
  ondalikDogrula,
  ondalikOku,
  sayiDogrula,
  tamSayiOku,
} from '../alanlar/dogrulama'
import { type EkranOzellikleri, pencereAc } from '../katmanlar/gezgin'
import { bildirimler, uyariGoster } from './bildirimler'
import { Pencere } from './Pencere'

interface Giris {
  baslik: string
  etiket: string
}
interface GirisArgumani extends Giris {
  ilkMetin?: string
  klavye?: 'numeric' | 'decimal'
  iptalMetni: string
  disariDokununcaKapat?: boolean
  /** Shown under the field from the first typed letter on. */
  dogrula: Dogrulama
  /** The answer that a text gives; without one the dialog stays open. */
  cevapla: (metin: string) => string | number | undefined
}

const GirisPenceresi = observer(
  ({ arguman: o, cevapla, kapat }: EkranOzellikleri<GirisArgumani, string | number>) => {
    const [metin, setMetin] = useState(o.ilkMetin ?? '')
    const [yazildi, setYazildi] = useState(false)
    const hata = yazildi ? o.dogrula(metin) : undefined
    const gonder = () => {
      const cevap = o.cevapla(metin)
      if (cevap === undefined) return
      // A warning about the text that was put right would stay over the screen below.
      bildirimler.yeniEkran()
      cevapla(cevap)
    }
    return (
      <Pencere
        baslik={o.baslik}
        kapat={kapat}
        disariDokununcaKapat={o.disariDokununcaKapat}
        gonder={gonder}
        dugmeler={[{ metin: o.iptalMetni, bas: kapat }, { metin: yazi('tamam') }]}
      >
        <TextField
          autoFocus
          fullWidth
          // Room for the label, which sits on the border.
          sx={{ marginTop: 1 }}
          label={o.etiket}
          value={metin}
          error={!!hata}
          helperText={hata}
          // A new number replaces the old one, which nobody wants to delete first.
          onFocus={olay => olay.target.select()}
          onChange={olay => {
            setMetin(olay.target.value)
            setYazildi(true)
          }}
          slotProps={{
            htmlInput: { inputMode: o.klavye, 'aria-label': o.baslik },
          }}
        />
      </Pencere>
    )
  },
)

/** Asks for a whole number, or for one with decimals. */
export const sayiGirisDialogGoster = ({
  ilkDeger,
  ondalikli = false,
  ...giris
}: Giris & {
  ilkDeger?: number
  ondalikli?: boolean
  disariDokununcaKapat?: boolean
}): Promise<number | undefined> =>
  pencereAc(GirisPenceresi, {
    ...giris,
    ilkMetin: ilkDeger?.toString(),
    klavye: ondalikli ? 'decimal' : 'numeric',
    iptalMetni: yazi('iptal'),
    dogrula: ondalikli ? ondalikDogrula : sayiDogrula,
    cevapla: ondalikli ? ondalikOku : tamSayiOku,
  }) as Promise<number | undefined>

/** Asks for a text that passes `dogrula`, without the blanks around it. */
export const metinGirisDialogGoster = ({
  iptalMetni = yazi('iptal'),
  ...giris
}: Giris & { dogrula: Dogrulama; iptalMetni?: string }): Promise<string | undefined> =>
  pencereAc(GirisPenceresi, {
    ...giris,
    iptalMetni,
    cevapla: metin => {
      const hata = giris.dogrula(metin)
      if (hata) uyariGoster(hata)
      return hata ? undefined : metin.trim()
    },
  }) as Promise<string | undefined>

/** Asks for the name of a file; undefined when the teacher leaves that to the app. */
export const adGirisDialogGoster = (giris: Giris): Promise<string | undefined> =>
  metinGirisDialogGoster({ ...giris, iptalMetni: yazi('atla'), dogrula: dosyaAdiDogrula })
