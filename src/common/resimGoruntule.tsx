/*
 * Opens a page of its own for one photo: resimGoruntule passes title and bytes to ekranAc, and
 * resmiYukle, called from the ref, puts the bytes into the image element.
 */
import { type Ekran, ekranAc } from './gezgin'
import { resmiYukle } from './ProfilResmi'
import { Sayfa } from './Sayfa'

interface Resim {
  baslik: string
  resim: Uint8Array<ArrayBuffer>
}

const ResimSayfasi: Ekran<Resim> = ({ arguman: { baslik, resim }, kapat }) => (
  <Sayfa baslik={baslik} geri={kapat}>
    <img
      alt={baslik}
      ref={oge => resmiYukle(oge!, resim)}
      style={{ width: '100%', height: '100%', objectFit: 'contain' }}
    />
  </Sayfa>
)

/** Shows a photo as large as the screen allows. */
export const resimGoruntule = (arguman: Resim): Promise<void> => ekranAc(ResimSayfasi, arguman)
