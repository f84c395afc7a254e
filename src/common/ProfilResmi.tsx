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

interface ProfilResmiOzellikleri {
  /** The bytes of an image file. */
  resim?: Uint8Array<ArrayBuffer> | null
  boyut: number
  yaricap: number
}

/** The photo of a person whose name stands beside it, or a drawing in its place. */
export const ProfilResmi = ({ resim, boyut, yaricap }: ProfilResmiOzellikleri) => {
  const goster = useCallback(
    (oge: HTMLImageElement) => {
      if (!resim) {
        oge.src = BOS
        return
      }
      const adres = URL.createObjectURL(new Blob([resim]))
      oge.src = adres
      return () => URL.revokeObjectURL(adres)
    },
    [resim],
  )
  return (
    <Cerceve ref={goster} alt="" width={boyut} height={boyut} style={{ borderRadius: yaricap }} />
  )
}
