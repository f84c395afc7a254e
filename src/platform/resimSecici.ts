import { dosyaSor } from './dosyaSecici'

export type ResimKaynagi = 'kamera' | 'galeri'

export interface ResimSecici {
  /** A new picture of the phone's camera, or one that was taken before. Older browsers never tell that it was cancelled. */
  al(kaynak: ResimKaynagi): Promise<File | undefined>
  /** Any number of those taken before; none when it was cancelled. */
  cokluAl(): Promise<readonly File[]>
}

const accept = 'image/*'

export const resimSecici: ResimSecici = {
  al: async kaynak =>
    (await dosyaSor({ accept, ...(kaynak === 'kamera' && { capture: 'environment' }) }))[0],
  cokluAl: () => dosyaSor({ accept, multiple: true }),
}
