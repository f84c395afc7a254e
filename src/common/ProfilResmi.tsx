import { styled } from '@mui/material'
import { useCallback } from 'react'

const BOS = `${import.meta.env.BASE_URL}assets/_standart/images/profil_bos.svg`

const Cerceve = styled('img')({
  flex: 'none',
  objectFit: 'cover',
  border: '1px solid #607d8b',
  backgroundColor: '#9e9e9e',
  boxShadow: '0 1px 6px #9e9e9e80',
})

/** Shows an image file in this element; to be called from its ref. */
export function resmiYukle(oge: HTMLImageElement, resim: BlobPart): () => void {
  oge.src = URL.createObjectURL(new Blob([resim]))
  return () => URL.revokeObjectURL(oge.src)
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
      if (resim) return resmiYukle(oge!, resim)
      if (oge) oge.src = BOS
    },
    [resim],
  )
  return (
    <Cerceve ref={goster} alt="" width={boyut} height={boyut} style={{ borderRadius: yaricap }} />
  )
}
