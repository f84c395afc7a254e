import Close from '@mui/icons-material/Close'
import SearchOutlined from '@mui/icons-material/SearchOutlined'
import { makeAutoObservable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useRef } from 'react'
import { yazi } from '../../i18n/metinler'
import { useGeri } from '../katmanlar/Katmanlar'
import { Cubuk, CubukDugmesi, GeriDugmesi, UstCubuk, type UstCubukOzellikleri } from './Sayfa'

/** The search of a screen, a part of its controller: what is shown is worked out from `metin`. */
export class Arama {
  acik = false
  /** Empty unless the search is open. */
  metin = ''
  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }
  ac(): void {
    this.acik = true
  }
  kapat(): void {
    this.acik = false
    this.metin = ''
  }
  yaz(metin: string): void {
    this.metin = metin
  }
}

interface AramaOzelligi {
  arama: Arama
}

/** Turns the title bar into a search field; stands among its `eylemler`. */
export const AramaDugmesi = observer(({ arama }: AramaOzelligi) => (
  <CubukDugmesi metin={yazi('ara')} Ikon={SearchOutlined} bas={arama.ac} />
))

interface AramaAlaniOzellikleri extends AramaOzelligi {
  ipucu?: string
  /** Stands there from the start: the keyboard waits for a tap. */
  sabit?: boolean
}

/** The field alone, for a `Cubuk`. */
export const AramaAlani = observer(({ arama, ipucu, sabit = false }: AramaAlaniOzellikleri) => {
  const alan = useRef<HTMLInputElement>(null)
  const temizle = () => {
    arama.yaz('')
    alan.current?.focus()
  }
  return (
    <>
      <input
        // biome-ignore lint/a11y/noAutofocus: the teacher has just asked for it
        autoFocus={!sabit}
        ref={alan}
        value={arama.metin}
        placeholder={ipucu ?? yazi('ara')}
        aria-label={ipucu ?? yazi('ara')}
        enterKeyHint="search"
        onChange={olay => arama.yaz(olay.target.value)}
        onKeyDown={olay => {
          if (olay.key === 'Escape') arama.kapat()
          // The phone's search key puts the keyboard away, or it covers what was found.
          if (olay.key === 'Enter') alan.current?.blur()
        }}
      />
      <CubukDugmesi metin={yazi('sil')} Ikon={Close} bas={temizle} />
    </>
  )
})

const AramaCubugu = observer(({ arama, ipucu }: AramaOzelligi & { ipucu?: string }) => (
  <Cubuk className="arama">
    <GeriDugmesi bas={arama.kapat} />
    <AramaAlani arama={arama} ipucu={ipucu} />
  </Cubuk>
))

/** A title bar that turns into a search field. The back key leaves the search first. */
export const AramaliUstCubuk = observer(
  ({ arama, ipucu, ...cubuk }: UstCubukOzellikleri & AramaOzelligi & { ipucu?: string }) => {
    useGeri(() => {
      const { acik } = arama
      arama.kapat()
      return acik
    })
    return arama.acik ? <AramaCubugu arama={arama} ipucu={ipucu} /> : <UstCubuk {...cubuk} />
  },
)
