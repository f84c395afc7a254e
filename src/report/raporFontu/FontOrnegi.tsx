import { styled } from '@mui/material'
import { useEffect, useState } from 'react'
import { ornekAdresi } from './fontKatalogu'

/** As much of a text as has room: it only shows what the letters look like. */
const Ornek = styled('span')({
  display: 'block',
  fontSize: 30,
  lineHeight: 1.4,
  height: '1.4em',
  overflow: 'hidden',
  whiteSpace: 'nowrap',
  unicodeBidi: 'plaintext',
})

/** A row that is only passed by isn't worth its file. */
const BEKLEME = 300
let sonNo = 0

/** A text in a font of another host, once that is there. */
export const FontOrnegi = ({ metin, aile }: { metin: string; aile?: string }) => {
  const [tip, setTip] = useState<string>()
  useEffect(() => {
    if (!aile) return
    let yuz: FontFace | undefined
    let birakildi = false
    const yukle = async () => {
      const ad = `ornek${++sonNo}`
      const yeni = await new FontFace(ad, `url(${await ornekAdresi(aile, metin)})`).load()
      if (birakildi) return
      yuz = yeni
      document.fonts.add(yuz)
      setTip(ad)
    }
    // Without it the text stands in the font of the screen.
    const sayac = setTimeout(() => void yukle().catch(() => {}), BEKLEME)
    return () => {
      birakildi = true
      clearTimeout(sayac)
      if (yuz) document.fonts.delete(yuz)
    }
  }, [aile, metin])
  return <Ornek style={{ fontFamily: tip }}>{metin}</Ornek>
}
