import { Button, CircularProgress, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { yazi } from '../../i18n/metinler'
import { Uyari } from '../hatalar'
import type { Calisma } from '../komut'
import type { Okuma } from '../Okuma'
import { useUzunSurdu } from './MesgulKatmani'
import { Ortada } from './Ortada'

const Bekleme = observer(({ calisma }: Pick<OkunanOzellikleri<unknown>, 'calisma'>) =>
  useUzunSurdu() ? (
    <Ortada>
      <CircularProgress aria-busy aria-label={yazi('lutfenBekleyiniz')} />
      {calisma?.ilerleme}
    </Ortada>
  ) : (
    <i aria-busy hidden />
  ),
)

interface OkunanOzellikleri<T> {
  okuma: Okuma<T>
  /** Tells how far it is. */
  calisma?: Calisma
  children: (deger: T) => ReactNode
}

/** Draws what was read. Until then it says that it is being read, or why it can't be, with a button that tries again. */
export const Okunan = observer(<T,>({ okuma, calisma, children }: OkunanOzellikleri<T>) => {
  if (okuma.okundu) return children(okuma.deger as T)
  if (okuma.suruyor) return <Bekleme calisma={calisma} />
  return (
    <Ortada>
      <Typography role="alert">
        {okuma.hata instanceof Uyari ? okuma.hata.message : yazi('islemGerceklestirilemedi')}
      </Typography>
      <Button onClick={okuma.yenile}>{yazi('tekrarDene')}</Button>
    </Ortada>
  )
})
