import CheckBox from '@mui/icons-material/CheckBox'
import CheckBoxOutlineBlank from '@mui/icons-material/CheckBoxOutlineBlank'
import RadioButtonChecked from '@mui/icons-material/RadioButtonChecked'
import RadioButtonUnchecked from '@mui/icons-material/RadioButtonUnchecked'
import { List, ListItemButton, ListItemText, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { type EkranOzellikleri, pencereAc } from '../katmanlar/gezgin'
import { KayitOzeti, type OzetKaydi } from './KayitOzeti'
import { seceneklerdeGez } from './oklaGez'
import { Pencere } from './Pencere'

/** One choice of a pick list or a setting. */
export interface Secenek<D = number> {
  readonly deger: D
  readonly metin: string
  /** Under the label: what the choice means, or a sample of it. */
  readonly altMetin?: string
}
interface SecimListesi<D> {
  baslik: string
  /** What the choice leads to, above the list. */
  mesaj?: string
  /** The records it is about, as their rows show them. */
  kayitlar?: readonly OzetKaydi[]
  secenekler: readonly Secenek<D>[]
  /** Without it the first pick is the answer. */
  onayMetni?: string
  iptalMetni?: string
}
interface SecimArgumani extends SecimListesi<unknown> {
  coklu: boolean
  secili: readonly unknown[]
}

const SecimPenceresi = observer(
  ({
    arguman: o,
    cevapla,
    kapat,
  }: EkranOzellikleri<SecimArgumani, readonly Secenek<unknown>[]>) => {
    const [secilenler, setSecilenler] = useState(() =>
      o.secili.flatMap(deger => o.secenekler.find(secenek => secenek.deger === deger) ?? []),
    )
    const sec = (secenek: Secenek<unknown>) => {
      const yeni = !o.coklu
        ? [secenek]
        : secilenler.includes(secenek)
          ? secilenler.filter(secilen => secilen !== secenek)
          : [...secilenler, secenek]
      if (!o.onayMetni) return cevapla(yeni)
      setSecilenler(yeni)
    }
    const [Secili, Secilmemis] = o.coklu
      ? [CheckBox, CheckBoxOutlineBlank]
      : [RadioButtonChecked, RadioButtonUnchecked]
    return (
      <Pencere
        baslik={o.baslik}
        kapat={kapat}
        gonder={() => cevapla(secilenler)}
        dugmeler={[
          ...(o.iptalMetni ? [{ metin: o.iptalMetni, bas: kapat }] : []),
          ...(o.onayMetni ? [{ metin: o.onayMetni }] : []),
        ]}
      >
        {o.mesaj && <Typography sx={{ marginBottom: 1 }}>{o.mesaj}</Typography>}
        {o.kayitlar && <KayitOzeti kayitlar={o.kayitlar} />}
        <List
          component="div"
          role={o.coklu ? 'group' : 'radiogroup'}
          aria-label={o.baslik}
          disablePadding
          onKeyDown={seceneklerdeGez}
          sx={{ marginInline: -3 }}
        >
          {o.secenekler.map((secenek, sira) => {
            const secili = secilenler.includes(secenek)
            return (
              <ListItemButton
                key={sira}
                role={o.coklu ? 'checkbox' : 'radio'}
                aria-checked={secili}
                // Brings the current choice into sight.
                autoFocus={!o.coklu && secili}
                onClick={() => sec(secenek)}
                sx={{ gap: 2, paddingInline: 3 }}
              >
                {secili ? <Secili color="primary" /> : <Secilmemis color="action" />}
                <ListItemText primary={secenek.metin} secondary={secenek.altMetin} />
              </ListItemButton>
            )
          })}
        </List>
      </Pencere>
    )
  },
)

const secimAc = (arguman: SecimArgumani) => pencereAc(SecimPenceresi, arguman)

/** Lets the teacher pick one choice; undefined when the list was closed without a pick. */
export async function secenekSecDialogGoster<D>({
  secili,
  ...liste
}: SecimListesi<D> & { secili?: D }): Promise<Secenek<D> | undefined> {
  const cevap = await secimAc({ ...liste, coklu: false, secili: [secili] })
  return cevap?.[0] as Secenek<D> | undefined
}

/** Lets the teacher tick several choices, in the order in which they were ticked; undefined when it was left without confirming. */
export const cokluSecenekSecDialogGoster = <D,>({
  secili = [],
  ...liste
}: SecimListesi<D> & { secili?: readonly D[] }): Promise<readonly Secenek<D>[] | undefined> =>
  secimAc({ ...liste, coklu: true, secili }) as Promise<readonly Secenek<D>[] | undefined>
