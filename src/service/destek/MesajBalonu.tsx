/*
 * Draws one message of the support conversation as a list item, with either its attachment or its
 * text, then the time and the state of delivery. The message comes as a pair of local key and
 * record; the record decides what is shown, the key is what a repeated sending needs. Taps on the
 * text open a menu, taps on an attachment open the file, and links in the text go their own way.
 */
import AttachFileOutlined from '@mui/icons-material/AttachFileOutlined'
import DoneOutlined from '@mui/icons-material/DoneOutlined'
import { Link } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { type SyntheticEvent, useCallback, useState } from 'react'
import { adresAc } from '../../common/adresAc'
import { Okuma } from '../../common/Okuma'
import { resmiYukle } from '../../common/resim/ProfilResmi'
import { type DosyaVerisi, resimDosyasiMi } from '../../document/dosyalar'
import { yazi } from '../../i18n/metinler'
import { saatMetni } from '../../i18n/tarih'
import { mesajEkiniAc, mesajMenusuAc } from './mesajEkleri'
import { baglantilariBul, mesajMetniSec } from './mesajMetni'
import { type MesajKaydi, MesajServis, type SakliMesaj, yonler } from './mesajServis'

const EkResmi = ({ resim, ad }: { resim: Blob; ad: string }) => {
  // The function depends on the blob, so another picture makes React call it again for the same
  // element.
  const goster = useCallback(
    (oge: HTMLImageElement | null) => (oge ? resmiYukle(oge, resim) : undefined),
    [resim],
  )
  return <img ref={goster} alt={ad} />
}

interface EkOzellikleri {
  mesaj: MesajKaydi
  geriGonder: (dosya: DosyaVerisi) => unknown
}

/** A picture shows itself once it is on the phone, every other file its name. */
const Ek = observer(({ mesaj, geriGonder }: EkOzellikleri) => {
  // Made once per mount, so a file that arrives later would go unnoticed; MesajBalonu therefore
  // changes the key of Ek when ekiGeldiMi changes, which mounts it anew. Files that are no
  // pictures are never read here.
  const [okuma] = useState(() =>
    resimDosyasiMi(mesaj.ekAdresi!) ? new Okuma(() => MesajServis.sakliDosya(mesaj)) : undefined,
  )
  return (
    <button type="button" className="ek" onClick={() => mesajEkiniAc(mesaj, geriGonder)}>
      {okuma?.deger ? (
        <EkResmi resim={okuma.deger} ad={mesaj.metin} />
      ) : (
        <>
          <AttachFileOutlined fontSize="small" />
          <bdi>{mesaj.metin || mesaj.ekAdresi}</bdi>
        </>
      )}
    </button>
  )
})

const Metin = ({ mesaj }: { mesaj: MesajKaydi }) => {
  const ac = (adres: string) => (olay: SyntheticEvent) => {
    // Without this the click would also reach the paragraph and open the message menu.
    olay.stopPropagation()
    adresAc(adres)
  }
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: links stand in it, so it can't be a button; by keyboard it is copied as any text
    <p dir="auto" onClick={() => mesajMenusuAc(mesaj)}>
      {baglantilariBul(mesajMetniSec(mesaj)).map(({ metin, adres }, sira) =>
        adres ? (
          <Link key={sira} component="button" type="button" onClick={ac(adres)}>
            {metin}
          </Link>
        ) : (
          metin
        ),
      )}
    </p>
  )
}

interface BalonOzellikleri {
  mesaj: SakliMesaj
  tekrarGonder: (anahtar: number) => unknown
  geriGonder: (dosya: DosyaVerisi) => unknown
}

export const MesajBalonu = observer(
  ({ mesaj: [anahtar, mesaj], tekrarGonder, geriGonder }: BalonOzellikleri) => {
    const benden = mesaj.yon === yonler.ogretmen
    // An id of 0 marks a message that has not reached the support. An own message thus has three
    // looks: a tick with any other id, nothing extra while it is being sent, and the button to
    // repeat once it has 0 and is no longer on its way.
    const ulasti = mesaj.mesajId !== 0
    return (
      <li className={benden ? 'benden' : undefined}>
        {mesaj.ekAdresi ? (
          <Ek key={`${MesajServis.ekiGeldiMi(mesaj)}`} mesaj={mesaj} geriGonder={geriGonder} />
        ) : (
          <Metin mesaj={mesaj} />
        )}
        <small>
          {saatMetni(mesaj.zaman)}
          {benden && ulasti && (
            <DoneOutlined sx={{ fontSize: 16 }} color="primary" titleAccess={yazi('mesajUlasti')} />
          )}
        </small>
        {benden && !ulasti && !MesajServis.gonderiliyorMu(anahtar) && (
          <button type="button" className="hata" onClick={() => tekrarGonder(anahtar)}>
            {`${yazi('gonderilemedi')}. ${yazi('tekrarGondermekIcinDokunun')}`}
          </button>
        )}
      </li>
    )
  },
)
