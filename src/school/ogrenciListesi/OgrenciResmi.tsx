import { styled } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { ProfilResmi } from '../../common/resim/ProfilResmi'
import { resimGoruntule } from '../../common/resim/resimGoruntule'
import { yazi } from '../../i18n/metinler'
import type { Ogrenci } from '../../model/tablolar'
import type { OgrenciResimleri } from './OgrenciResimleri'

const ResimDugmesi = styled('button')({
  display: 'flex',
  padding: 0,
  border: 0,
  borderRadius: 21,
  background: 'none',
  cursor: 'pointer',
})

const boyutlar = { boyut: 55, yaricap: 21 }
// Always the same element: a search that puts another student into the row draws it no second time.
const RESIMSIZ = <ProfilResmi {...boyutlar} />

interface OgrenciResmiOzellikleri {
  ogrenci: Ogrenci
  resimler: OgrenciResimleri
}

/** The photo in a student's row, which is read when the row comes into sight. */
export const OgrenciResmi = observer(({ ogrenci, resimler }: OgrenciResmiOzellikleri) => {
  const okunacak = ogrenci.resim === undefined
  useEffect(() => {
    if (okunacak) resimler.iste(ogrenci.id)
  }, [okunacak, ogrenci, resimler])
  const resim = okunacak ? resimler.oku(ogrenci.id) : ogrenci.resim
  return resim ? (
    <ResimDugmesi
      type="button"
      aria-label={`${yazi('fotograf')} ${ogrenci.adSoyad}`}
      onClick={() => resimGoruntule({ baslik: ogrenci.adSoyad, resim })}
    >
      <ProfilResmi resim={resim} {...boyutlar} />
    </ResimDugmesi>
  ) : (
    RESIMSIZ
  )
})
