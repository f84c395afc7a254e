import { styled } from '@mui/material'
import { autorun } from 'mobx'
import { useEffect, useLayoutEffect, useRef } from 'react'
import { okunduMu } from '../okumaSonuclari'
import type { KameraController } from './KameraController'
import { koseler, onizlemeyeTasi } from './sekiller'

const Onizleme = styled('div')({
  position: 'absolute',
  inset: 0,
  '& > *': { position: 'absolute', width: '100%', height: '100%' },
  '& > video': { objectFit: 'cover' },
})

/** Draws what the reader has found of the sheet, over the sheet. */
function sekilleriCiz(tuval: HTMLCanvasElement, { goruntu }: KameraController) {
  const { clientWidth: genislik, clientHeight: yukseklik } = tuval
  const keskinlik = devicePixelRatio
  // Also wipes it.
  tuval.width = genislik * keskinlik
  tuval.height = yukseklik * keskinlik
  if (!goruntu || okunduMu(goruntu.okuma)) return
  const kalem = tuval.getContext('2d')!
  kalem.scale(keskinlik, keskinlik)
  kalem.lineWidth = 2
  const tasi = onizlemeyeTasi(goruntu.olcu, { genislik, yukseklik })
  const { cerceve, koseSembolleri, ortaSembolleri } = goruntu.okuma
  for (const [renk, dortgenler] of [
    ['#00f', [cerceve]],
    ['#0f0', koseSembolleri],
    ['#f00', ortaSembolleri],
  ] as const) {
    kalem.strokeStyle = renk
    for (const dortgen of dortgenler) {
      if (!dortgen.some(Boolean)) continue
      kalem.beginPath()
      for (const { x, y } of koseler(dortgen).map(tasi)) kalem.lineTo(x, y)
      kalem.closePath()
      kalem.stroke()
    }
  }
}

/** What the camera sees. No frame of it goes through React. */
export const KameraOnizleme = ({ c, akis }: { c: KameraController; akis: MediaStream }) => {
  const video = useRef<HTMLVideoElement>(null)
  const tuval = useRef<HTMLCanvasElement>(null)
  useEffect(() => {
    video.current!.srcObject = akis
  }, [akis])
  // Ends before the canvas is gone: a frame may come in between.
  useLayoutEffect(() => autorun(() => sekilleriCiz(tuval.current!, c)), [c])
  return (
    <Onizleme>
      <video ref={video} autoPlay muted playsInline />
      <canvas ref={tuval} />
    </Onizleme>
  )
}
