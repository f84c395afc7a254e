/*
 * Enlarges and moves a picture by pointer events alone. Each pressed pointer has its last place in
 * a map; a move compares the places before and after it and turns the difference into a new view,
 * which is limited before it is stored. While there is no view, CSS fits the picture into its box,
 * and a double click returns to that state.
 */
import { type PointerEvent, useCallback, useRef, useState } from 'react'
import type { Boyut, Nokta } from '../document/kutu'
import { resmiYukle } from './ProfilResmi'
import { type Gorunum, parmaklarlaTasi, sigdir, sinirla } from './yakinlastirma'

const KENAR_BOSLUGU = 200

/**
 * Counted from the element that holds the handlers, not from the picture, whose own box shifts
 * with the transform. With a left edge at 50, a clientX of 150 gives x = 100.
 */
const yeri = ({ currentTarget, clientX, clientY }: PointerEvent): Nokta => {
  const { left, top } = currentTarget.getBoundingClientRect()
  return { x: clientX - left, y: clientY - top }
}

/** A picture that two fingers enlarge and one moves then. Until it is enlarged, a swipe is left to what lies around it. */
export const YakinResim = ({ resim, ad }: { resim: Blob; ad: string }) => {
  const [gorunum, setGorunum] = useState<Gorunum>()
  const resimOgesi = useRef<HTMLImageElement | null>(null)
  const parmaklar = useRef(new Map<number, Nokta>())
  // Must stay the same function between renders: a new one would make React attach the ref again
  // and load the picture anew with every move.
  const yukle = useCallback(
    (oge: HTMLImageElement | null) => {
      resimOgesi.current = oge
      return oge ? resmiYukle(oge, resim) : undefined
    },
    [resim],
  )
  const oynadi = (olay: PointerEvent<HTMLElement>) => {
    const { current: yerler } = parmaklar
    const { naturalWidth, naturalHeight } = resimOgesi.current!
    // A mouse that hovers unpressed isn't in the map, and naturalWidth is 0 until the picture has
    // loaded.
    if (!yerler.has(olay.pointerId) || !naturalWidth) return
    // Copied before the set below. Setting a key that exists keeps its position, so both lists
    // name the same finger at the same index.
    const once = [...yerler.values()]
    yerler.set(olay.pointerId, yeri(olay))
    // The finger's place is already stored here, so a second finger that joins later starts from
    // where the first one is now.
    if (!gorunum && once.length < 2) return
    const yaprak: Boyut = { genislik: naturalWidth, yukseklik: naturalHeight }
    const { clientWidth: genislik, clientHeight: yukseklik } = olay.currentTarget
    const ekran = { genislik, yukseklik }
    const sigan = sigdir(yaprak, ekran)
    const yeni = parmaklarlaTasi(gorunum ?? sigan, once, [...yerler.values()], sigan)
    setGorunum(sinirla(yeni, yaprak, ekran, KENAR_BOSLUGU))
  }
  // Serves cancelled pointers too: when the browser takes over a sideways swipe, no pointerup
  // follows, and a finger left in the map would count as one of two.
  const kalkti = ({ pointerId }: PointerEvent) => void parmaklar.current.delete(pointerId)
  return (
    <div
      role="img"
      aria-label={ad}
      // Left to right in every language: places are counted from the left.
      dir="ltr"
      onPointerDown={olay => void parmaklar.current.set(olay.pointerId, yeri(olay))}
      onPointerMove={oynadi}
      onPointerUp={kalkti}
      onPointerCancel={kalkti}
      onDoubleClick={() => setGorunum(undefined)}
      style={{ height: '100%', overflow: 'hidden', touchAction: gorunum ? 'none' : 'pan-x' }}
    >
      <img
        ref={yukle}
        alt=""
        draggable={false}
        style={
          gorunum
            ? {
                transformOrigin: '0 0',
                transform: `translate(${gorunum.x}px, ${gorunum.y}px) scale(${gorunum.olcek})`,
              }
            : { width: '100%', height: '100%', objectFit: 'contain' }
        }
      />
    </div>
  )
}
