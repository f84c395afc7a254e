import { onayDialogGoster } from '../common/sorular/onayDialog'
import type { SinavFormSeti } from '../exam/sinavFormSeti'
import type { SonucluKagit } from '../exam/sinavVerisi'
import { yazi } from '../i18n/metinler'
import { yerelRakamliMetin } from '../i18n/rakamlar'

/** Tells whose result is missing, and why: the teacher can enter the key of their booklet before the others go out. */
export async function sonucsuzlariSoyle(
  { kitapciklar }: SinavFormSeti,
  kagitlar: readonly SonucluKagit[],
): Promise<void> {
  if (kagitlar.length === 0) return
  await onayDialogGoster({
    baslik: yazi('uyari'),
    mesaj: yazi('sonucsuzlarGonderilmez'),
    kayitlar: kagitlar.map(({ adSoyad, numara, sinif, kitapcikType }) => {
      const kitapcik = kitapciklar[kitapcikType]
      return {
        ad: adSoyad,
        alt: [kitapcik && `${yazi('kitapcikTuru')}: ${kitapcik}`, yerelRakamliMetin(numara), sinif]
          .filter(Boolean)
          .join(' · '),
      }
    }),
    onayMetni: yazi('tamam'),
  })
}
