import { Button, CircularProgress, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { yazi } from '../i18n/metinler'
import { Uyari } from './hatalar'
import { useUzunSurdu } from './MesgulKatmani'
import type { Okuma } from './Okuma'
import { Ortada } from './Ortada'

const Bekleme = observer(() =>
  useUzunSurdu() ? (
    <Ortada>
      <CircularProgress aria-busy aria-label={yazi('lutfenBekleyiniz')} />
    </Ortada>
  ) : (
    <i aria-busy hidden />
  ),
)

interface OkunanOzellikleri<T> {
  okuma: Okuma<T>
  children: (deger: T) => ReactNode
}

/** Draws what was read. Until then it says that it is being read, or why it can't be, with a button that tries again. */
export const Okunan = observer(<T,>({ okuma, children }: OkunanOzellikleri<T>) => {
  if (okuma.okundu) return children(okuma.deger as T)
  if (okuma.suruyor) return <Bekleme />
  return (
    <Ortada>
      <Typography role="alert">
        {okuma.hata instanceof Uyari ? okuma.hata.message : yazi('islemGerceklestirilemedi')}
      </Typography>
      <Button onClick={okuma.yenile}>{yazi('tekrarDene')}</Button>
    </Ortada>
  )
})
