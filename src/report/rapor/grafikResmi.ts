/*
 * Draws a chart into a PNG by way of a page with a single part, then opens it in a viewer from
 * which it can be shared.
 */
import { komut } from '../../common/komut'
import { resimGoruntule } from '../../common/resim/resimGoruntule'
import { sayfaResmiOlustur } from '../../document/belge'
import { DosyaVerisi, dosyalariPaylas } from '../../document/dosyalar'
import { grafikKodu } from '../charts/grafikKodu'
import { kartRenkleri } from '../charts/grafikSecenegi'
import type { GrafikVerisi } from '../charts/grafikVerisi'

const BOYUT = { genislik: 640, yukseklik: 416 }
/** Sharp on paper and on large screens. */
const OLCEK = 3

/** Shows a chart as a picture that can be enlarged and shared. */
export const grafigiResimYap = (veri: GrafikVerisi): Promise<void> =>
  komut(
    'grafigiResimYap',
    async calisma => {
      const { grafikCiz } = await grafikKodu()
      // Without white corners.
      const zemin = {
        tur: 'kutu',
        kutu: { x: 0, y: 0, ...BOYUT },
        dolgu: kartRenkleri(veri).zemin,
      } as const
      // The ground comes first, since later steps are painted over it.
      const parca = { x: 0, y: 0, ...BOYUT, adimlar: [zemin, ...grafikCiz(veri, BOYUT)] }
      const resim = await calisma.bekle(sayfaResmiOlustur({ ...BOYUT, parcalar: [parca] }, OLCEK))
      const paylas = () =>
        komut('grafigiResimYap->paylas', () =>
          dosyalariPaylas([new DosyaVerisi(veri.baslik, 'png', resim)]),
        )
      // Not waited for: the command ends when the picture is there, not when the viewer is closed.
      // Sharing is a command of its own, which makes the file only when asked.
      void resimGoruntule({ baslik: veri.baslik, resim, paylas })
    },
    { iptalEdilebilir: true },
  ).then(() => undefined)
