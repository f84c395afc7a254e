/*
 * Turns pointer events on an element into a view of the picture in it. Each move compares the
 * places of all fingers before and after, lets parmaklarlaTasi work out the new view and sinirla
 * keep it within reach.
 */
import { type PointerEvent, useRef, useState } from 'react'
import type { Boyut, Nokta } from '../../document/kutu'
import { type Gorunum, parmaklarlaTasi, sigdir, sinirla } from './yakinlastirma'

const KENAR_BOSLUGU = 200

const yeri = ({ currentTarget, clientX, clientY }: PointerEvent): Nokta => {
  const { left, top } = currentTarget.getBoundingClientRect()
  return { x: clientX - left, y: clientY - top }
}

/**
 * For an element that shows a picture which two fingers enlarge, and one moves if `tekParmakla` says so. Until then the
 * whole picture is seen, and there is no view.
 */
export function useYakinGorunum(
  resim: () => Boyut | undefined,
  tekParmakla: (gorunum: Gorunum | undefined) => boolean,
) {
  const [gorunum, setGorunum] = useState<Gorunum>()
  // Kept in a ref, so the same map serves every render and a finger's move alone causes none.
  const { current: parmaklar } = useRef(new Map<number, Nokta>())
  const kalkti = ({ pointerId }: PointerEvent) => void parmaklar.delete(pointerId)
  return {
    gorunum,
    parmaklar,
    olaylar: {
      onPointerDown: (olay: PointerEvent) => void parmaklar.set(olay.pointerId, yeri(olay)),
      onPointerMove(olay: PointerEvent) {
        const boyut = resim()
        // A mouse that moves without being pressed is not in the map. A width of 0, as before an
        // image has loaded, would make sigdir divide by zero.
        if (!parmaklar.has(olay.pointerId) || !boyut?.genislik) return
        // Copied before the new place is set. Setting an existing key keeps its position in a Map,
        // so both lists name the fingers in the same order.
        const once = [...parmaklar.values()]
        parmaklar.set(olay.pointerId, yeri(olay))
        if (once.length < 2 && !tekParmakla(gorunum)) return
        const { clientWidth: genislik, clientHeight: yukseklik } = olay.currentTarget
        const ekran = { genislik, yukseklik }
        const sigan = sigdir(boyut, ekran)
        const yeni = parmaklarlaTasi(gorunum ?? sigan, once, [...parmaklar.values()], sigan)
        setGorunum(sinirla(yeni, boyut, ekran, KENAR_BOSLUGU))
      },
      onPointerUp: kalkti,
      onPointerCancel: kalkti,
      onDoubleClick: () => setGorunum(undefined),
    },
  }
}
