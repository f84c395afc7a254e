/*
 * Shows a message box with an SMS counter under it and, for a template, a button that inserts a
 * tag and a warning about unknown tags. The text belongs to the caller: each change leaves through
 * `degisince` and comes back as `metin`. Kept here are just the reader of known tags, a cursor
 * place that waits to be set and whether the box has had the focus.
 */
import { Box, Button, styled, TextField } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef, useState } from 'react'
import { Okuma } from '../common/Okuma'
import { secenekSecDialogGoster } from '../common/sorular/secenekDialog'
import { yazi } from '../i18n/metinler'
import type { MetinGirisi } from '../lists/kayitFormTanimi'
import { alanBasligi, alanEtiketi, sutunTurleri, sutunTuruBulucu } from './mesajAlanlari'
import { bilinmeyenEtiketler } from './mesajMetni'
import { smsSayaci } from './smsKontoru'

const Sayac = styled('div')(({ theme: { palette } }) => ({
  display: 'flex',
  flexWrap: 'wrap',
  justifyContent: 'space-between',
  columnGap: 12,
  // Stays in sight above the keyboard while a long text is written.
  position: 'sticky',
  bottom: 0,
  padding: '4px 14px',
  backgroundColor: palette.zemin.kart,
  color: palette.text.secondary,
  fontSize: '0.75rem',
}))

const alanSec = () =>
  secenekSecDialogGoster({
    baslik: yazi('itemEkle', 'ozelAlan'),
    secenekler: sutunTurleri.map(deger => ({ deger, metin: alanBasligi(deger) })),
  })

/** With blanks around it, as old templates have them. */
const araya = (metin: string, yer: number, etiket: string) =>
  `${metin.slice(0, yer)} ${etiket} ${metin.slice(yer)}`

interface MesajGirisiOzellikleri extends MetinGirisi {
  /** The text is a template: offers what it can tell of a paper. */
  sablon?: boolean
}

/** A message, with what it costs as an SMS under it. */
export const MesajGirisi = observer(
  ({ metin, degisince, hata, sablon = false }: MesajGirisiOzellikleri) => {
    const giris = useRef<HTMLTextAreaElement>(null)
    // Made once, on the first render, and only for a template; a later change of `sablon` would
    // not create it.
    const [bulucu] = useState(() => (sablon ? new Okuma(sutunTuruBulucu) : undefined))
    const [imlec, setImlec] = useState<number>()
    // The cursor can be placed only when the longer text is in the box, so `alanEkle` leaves the
    // place in state and this effect sets it after the DOM has changed, before the screen is
    // painted. Going back to undefined makes a later insertion at the same place count as a change
    // again.
    useLayoutEffect(() => {
      if (imlec === undefined) return
      giris.current!.focus()
      giris.current!.setSelectionRange(imlec, imlec)
      setImlec(undefined)
    }, [imlec])

    // A ref, as nothing drawn depends on it. Until the box has been focused its cursor says
    // nothing about where the tag is wanted, so the tag goes to the end of the text.
    const odaklandi = useRef(false)
    const alanEkle = async () => {
      const secilen = await alanSec()
      if (!secilen) return
      const etiket = alanEtiketi(secilen.deger)
      const bas = odaklandi.current ? giris.current!.selectionStart : metin.length
      degisince(araya(metin, bas, etiket))
      // The 2 stands for the blanks that `araya` puts around the tag. A tag of 4 characters
      // inserted at place 5 leaves the cursor at 11, just behind the second blank.
      setImlec(bas + etiket.length + 2)
    }
    // Until the known tags are read no tag is called unknown; otherwise each one would be flagged
    // for a moment.
    const yabancilar = bulucu?.deger ? bilinmeyenEtiketler(metin, bulucu.deger) : []
    // Only a hint: it does not mark the box as wrong, and `hata` takes its place when there is
    // one.
    const uyari =
      yabancilar.length > 0
        ? `${yazi('itemBulunamadi', 'ozelAlan')}: ${yabancilar.join(' ')}`
        : undefined
    // Counts the text as it stands in the box, so for a template the tags are counted and not what
    // they will be filled with.
    const { kalan, kontor } = smsSayaci(metin)
    return (
      <div>
        {sablon && (
          <Box sx={{ display: 'flex', justifyContent: 'flex-end' }}>
            <Button sx={{ minHeight: 48 }} onClick={alanEkle}>
              {yazi('itemEkle', 'ozelAlan')}
            </Button>
          </Box>
        )}
        <TextField
          fullWidth
          multiline
          // Of fixed height: measuring a long text with each letter would hold up typing.
          rows={8}
          label={yazi('mesaj')}
          value={metin}
          error={!!hata}
          helperText={hata ?? uyari}
          inputRef={giris}
          onChange={olay => degisince(olay.target.value)}
          onFocus={() => {
            // Not set back on blur: pressing the insert button takes the focus away, and the
            // cursor's last place is still wanted then.
            odaklandi.current = true
          }}
          slotProps={{
            htmlInput: { dir: 'auto', autoCapitalize: 'sentences' },
            formHelperText: { sx: { overflowWrap: 'anywhere', color: uyari && 'warning.main' } },
          }}
        />
        <Sayac>
          <span>{kalan}</span>
          <span>{kontor}</span>
        </Sayac>
      </div>
    )
  },
)

/**
 * Takes nothing but the props of `MetinGirisi`, so a form can use it like its other text inputs.
 */
export const SablonGirisi = (ozellikler: MetinGirisi) => <MesajGirisi {...ozellikler} sablon />
