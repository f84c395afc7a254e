/*
 * Paints the steps in the order of the list, so later ones cover earlier ones. Boxes, circles and
 * lines only add to the current path and share the stroke or fill at the end of the loop; paths,
 * pictures and texts paint themselves and skip it.
 */
import type { YolAdimi } from './adimlar'
import type { Kutu } from './kutu'
import type { HazirAdim, SatirAdimi } from './yerlestir'

type Tuval = OffscreenCanvasRenderingContext2D | CanvasRenderingContext2D

/** Draws onto a canvas, `olcek` pixels to a unit. */
export function tuvaleCiz(tuval: Tuval, adimlar: readonly HazirAdim[], olcek: number): void {
  const kutu = ({ x, y, genislik, yukseklik }: Kutu) =>
    [x * olcek, y * olcek, genislik * olcek, yukseklik * olcek] as const
  const yaziYaz = ({ metin, tip, boyut, renk, yon, bas, dik }: SatirAdimi) => {
    const yaziTipi = `${boyut * olcek}px ${tip}`
    // Most texts look like the one before, and setting a font takes as long as writing.
    if (yaziTipi !== sonYaziTipi) tuval.font = yaziTipi
    sonYaziTipi = yaziTipi
    tuval.direction = yon
    tuval.fillStyle = renk
    const [x, y] = [bas.x * olcek, bas.y * olcek]
    if (!dik) return tuval.fillText(metin, x, y)
    // The text runs upwards from `bas`. The moves are undone in reverse order, so the next step
    // finds the old axes.
    tuval.translate(x, y)
    tuval.rotate(-Math.PI / 2)
    tuval.fillText(metin, 0, 0)
    tuval.rotate(Math.PI / 2)
    tuval.translate(-x, -y)
  }
  let sonYaziTipi = ''
  // `bas` is the left end of right-to-left texts too; with 'start' they would run leftwards from
  // it.
  tuval.textAlign = 'left'
  // Else letters may stand on whole pixels only, and a text gets wider than its room.
  tuval.textRendering = 'geometricPrecision'
  const yolCiz = (adim: YolAdimi) => {
    const yol = new Path2D(adim.yol)
    tuval.save()
    // Scaling comes first, so `donusum` works in units. Line widths and dashes grow with it and
    // aren't multiplied here.
    tuval.scale(olcek, olcek)
    tuval.transform(...adim.donusum)
    tuval.globalAlpha = adim.opaklik ?? 1
    if (adim.kalem) {
      tuval.setLineDash([...(adim.kesik ?? [])])
      tuval.strokeStyle = adim.kalem.renk
      tuval.lineWidth = adim.kalem.kalinlik
      tuval.stroke(yol)
    } else {
      tuval.fillStyle = adim.dolgu
      tuval.fill(yol)
    }
    tuval.restore()
  }
  for (const adim of adimlar) {
    // Without this, each stroke or fill would paint the earlier shapes again.
    tuval.beginPath()
    switch (adim.tur) {
      case 'kutu':
        tuval.rect(...kutu(adim.kutu))
        break
      case 'daire':
        tuval.arc(
          adim.merkez.x * olcek,
          adim.merkez.y * olcek,
          adim.yaricap * olcek,
          0,
          2 * Math.PI,
        )
        break
      case 'cizgi':
        tuval.moveTo(adim.yer.bas.x * olcek, adim.yer.bas.y * olcek)
        tuval.lineTo(adim.yer.son.x * olcek, adim.yer.son.y * olcek)
        break
      case 'yol':
        yolCiz(adim)
        continue
      case 'acikResim':
        // Needs pictures opened for the screen: those for a PDF may lack `tuval`.
        tuval.drawImage(adim.resim.tuval!, ...kutu(adim.kutu))
        continue
      case 'satir':
        yaziYaz(adim)
        continue
    }
    if (adim.kalem) {
      tuval.strokeStyle = adim.kalem.renk
      tuval.lineWidth = adim.kalem.kalinlik * olcek
      tuval.stroke()
    } else {
      tuval.fillStyle = adim.dolgu
      tuval.fill()
    }
  }
}
