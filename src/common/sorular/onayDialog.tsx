import { Link, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { yazi } from '../../i18n/metinler'
import { adresAc } from '../adresAc'
import { Iptal } from '../hatalar'
import { type EkranOzellikleri, pencereAc } from '../katmanlar/gezgin'
import { KayitOzeti, type OzetKaydi } from './KayitOzeti'
import { Pencere } from './Pencere'

interface Onay {
  baslik?: string
  mesaj?: string
  /** The records it is about, as their rows show them. */
  kayitlar?: readonly OzetKaydi[]
  icerik?: ReactNode
  /** Without it there is no confirm button. */
  onayMetni?: string
  /** Deletes, or does something else that can't be taken back: the confirm button is red. */
  kirmizi?: boolean
  iptalMetni?: string
  /** Run by the cancel button in place of closing; `kapat` ends the dialog with a no. */
  iptalIslemi?: (kapat: () => void) => void
  disariDokununcaKapat?: boolean
  /** How many further confirmations a yes needs. */
  tekrarSayisi?: number
}

export const OnayPenceresi = observer(
  ({ arguman: o, cevapla, kapat }: EkranOzellikleri<Onay, boolean>) => (
    <Pencere
      baslik={o.baslik}
      kapat={kapat}
      disariDokununcaKapat={o.disariDokununcaKapat}
      gonder={() => cevapla(true)}
      dugmeler={[
        ...(o.iptalMetni
          ? [
              {
                metin: o.iptalMetni,
                bas: () => (o.iptalIslemi ? o.iptalIslemi(kapat) : cevapla(false)),
              },
            ]
          : []),
        ...(o.onayMetni ? [{ metin: o.onayMetni, kirmizi: o.kirmizi }] : []),
      ]}
    >
      {o.mesaj && (
        <Typography
          sx={{
            whiteSpace: 'pre-line',
            overflowWrap: 'anywhere',
            unicodeBidi: 'plaintext',
            textAlign: 'left',
          }}
        >
          {o.mesaj}
        </Typography>
      )}
      {o.kayitlar && <KayitOzeti kayitlar={o.kayitlar} />}
      {o.icerik}
    </Pencere>
  ),
)

/** The dialog behind all questions and messages. True only when it, and every repeat of it, was confirmed. */
export async function onayDialogGoster(onay: Onay): Promise<boolean> {
  if (!(await pencereAc(OnayPenceresi, onay))) return false
  for (let kalan = onay.tekrarSayisi ?? 0; kalan > 0; kalan--) {
    const tekrar = yazi('adetKezDahaOnaylamalisiniz', kalan)
    const onaylandi = await pencereAc(OnayPenceresi, {
      ...onay,
      baslik: yazi('uyari'),
      iptalMetni: yazi('iptal'),
      iptalIslemi: undefined,
      ...(onay.icerik
        ? {
            icerik: (
              <>
                {onay.icerik}
                <Typography sx={{ marginTop: 2 }}>{tekrar}</Typography>
              </>
            ),
          }
        : { mesaj: `${onay.mesaj ?? ''}\n\n${tekrar}` }),
    })
    if (!onaylandi) return false
  }
  return true
}

/** Asks where a no is an answer too. Who leaves the question, as with the back key, ends the whole command. */
export async function evetHayirSor(
  soru: Onay & { onayMetni: string; iptalMetni: string },
): Promise<boolean> {
  const cevap = await pencereAc(OnayPenceresi, soru)
  if (cevap === undefined) throw new Iptal()
  return cevap
}

/** Asks before something is done: under "warning" and with "cancel", unless told otherwise. */
export const onayIste = (soru: Onay & { onayMetni: string }): Promise<boolean> =>
  onayDialogGoster({ baslik: yazi('uyari'), iptalMetni: yazi('iptal'), ...soru })

/** The same before anything is deleted. */
export const silmeOnayiIste = (soru: Omit<Onay, 'onayMetni' | 'kirmizi'>): Promise<boolean> =>
  onayIste({ ...soru, onayMetni: yazi('sil'), kirmizi: true })

/** What will happen, as a question. */
export const eminMisiniz = (olacak: string): string =>
  `${olacak}. ${yazi('devamEtmekIstediginizdenEminMisiniz')}`

/** Tells what must be read before it goes on. */
export async function uyariDialogGoster(mesaj: string, baslik = yazi('uyari')): Promise<void> {
  await onayDialogGoster({ baslik, mesaj, onayMetni: yazi('tamam') })
}

/** A message with a link to more about it. While the address is empty, there is no link. */
export const mesajDialogGoster = ({
  baglanti,
  baglantiMetni,
  ...onay
}: Omit<Onay, 'icerik'> & { baglanti: string; baglantiMetni: string }): Promise<boolean> =>
  onayDialogGoster({
    ...onay,
    icerik: baglanti && (
      <Link
        component="button"
        type="button"
        onClick={() => adresAc(baglanti)}
        sx={{ display: 'block', minHeight: 48, marginTop: 1, textAlign: 'start' }}
      >
        {baglantiMetni}
      </Link>
    ),
  })
