import { styled } from '@mui/material'
import { useCallback } from 'react'

const BOS = `${import.meta.env.BASE_URL}assets/_standart/images/profil_bos.svg`

const Cerceve = styled('img')({
  flex: 'none',
  objectFit: 'cover',
  border: '1px solid #607d8b',
  backgroundColor: '#9e9e9e',
  boxShadow: '0 1px 6px #9e9e9e80',
  // Drawn by the styles: an image element for each row would hold up every search.
  '&:not(img)': { background: `#9e9e9e url(${BOS}) center / cover` },
})

/** Shows an image file in this element; to be called from its ref. */
export function resmiYukle(oge: HTMLImageElement | SVGImageElement, resim: BlobPart): () => void {
  const adres = URL.createObjectURL(new Blob([resim]))
  oge.setAttribute('src' in oge ? 'src' : 'href', adres)
  // A screen that fades out shows it a moment longer.
  return () => void setTimeout(() => URL.revokeObjectURL(adres), 1000)
}

interface ProfilResmiOzellikleri {
  /** The bytes of an image file. */
  resim?: Uint8Array<ArrayBuffer> | null
  boyut: number
  yaricap: number
}

/** The photo of a person whose name stands beside it, or a drawing in its place. */
export const ProfilResmi = ({ resim, boyut, yaricap }: ProfilResmiOzellikleri) => {
  const goster = useCallback(
    (oge: HTMLImageElement | null) => {
      if (!oge || !resim) return undefined
      oge.onerror = () => {
        oge.onerror = null
        oge.src = BOS
      }
      return resmiYukle(oge, resim)
    },
    [resim],
  )
  const style = { width: boyut, height: boyut, borderRadius: yaricap }
  return resim ? <Cerceve ref={goster} alt="" style={style} /> : <Cerceve as="span" style={style} />
}
