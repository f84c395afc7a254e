import { useCallback, useRef } from 'react'
import { resmiYukle } from './ProfilResmi'
import { useYakinGorunum } from './yakinGorunum'

/** A picture that two fingers enlarge and one moves then. Until it is enlarged, a swipe is left to what lies around it. */
export const YakinResim = ({ resim, ad }: { resim: Blob; ad: string }) => {
  const resimOgesi = useRef<HTMLImageElement | null>(null)
  const yukle = useCallback(
    (oge: HTMLImageElement | null) => {
      resimOgesi.current = oge
      return oge ? resmiYukle(oge, resim) : undefined
    },
    [resim],
  )
  const { gorunum, olaylar } = useYakinGorunum(() => {
    const { naturalWidth: genislik, naturalHeight: yukseklik } = resimOgesi.current!
    return { genislik, yukseklik }
  }, Boolean)
  return (
    <div
      role="img"
      aria-label={ad}
      // Left to right in every language: places are counted from the left.
      dir="ltr"
      {...olaylar}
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
