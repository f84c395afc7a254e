import { Button, Card, CircularProgress, Typography } from '@mui/material'
import Box from '@mui/material/Box'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { yazi } from '../../i18n/metinler'
import type { Calisma } from '../komut'

interface MesgulKatmaniOzellikleri {
  mesaj?: string
  /** The cancel button is shown when there is something it can do. */
  iptal?: () => void
}

const GORUNME_SURESI = 300

/** Most work ends before that: saying that it is under way would slow down every tap. */
export function useUzunSurdu(): boolean {
  const [uzunSurdu, setUzunSurdu] = useState(false)
  useEffect(() => {
    const sayac = setTimeout(() => setUzunSurdu(true), GORUNME_SURESI)
    return () => clearTimeout(sayac)
  }, [])
  return uzunSurdu
}

/** Covers its screen while long work runs. Taps are held back at once, the card appears when it takes longer. */
export const MesgulKatmani = observer(({ mesaj, iptal }: MesgulKatmaniOzellikleri) => {
  const uzunSurdu = useUzunSurdu()
  if (!uzunSurdu) return <div style={{ position: 'absolute', inset: 0, zIndex: 1500 }} />
  return (
    <Box
      role="status"
      sx={{
        position: 'absolute',
        inset: 0,
        zIndex: 1500,
        display: 'grid',
        placeItems: 'center',
        padding: 3,
        bgcolor: '#00000066',
        animation: 'belir 160ms ease-out',
      }}
    >
      <Card sx={{ display: 'grid', justifyItems: 'center', gap: 1.5, padding: 3, maxWidth: 320 }}>
        <CircularProgress aria-label={yazi('lutfenBekleyiniz')} />
        <Typography sx={{ fontWeight: 700 }}>{yazi('lutfenBekleyiniz')}</Typography>
        {mesaj && (
          <Typography
            sx={{
              textAlign: 'center',
              whiteSpace: 'pre-line',
              // Each line by its own letters: right to left, "8-A 1" would read "A 1-8".
              unicodeBidi: 'plaintext',
              overflowWrap: 'anywhere',
            }}
          >
            {mesaj}
          </Typography>
        )}
        {iptal && <Button onClick={iptal}>{yazi('iptal')}</Button>}
      </Card>
    </Box>
  )
})

export const CalismaKatmani = observer(({ calisma }: { calisma: Calisma }) => (
  <MesgulKatmani
    mesaj={calisma.ilerleme}
    iptal={calisma.iptalEdilebilir ? calisma.iptalEt : undefined}
  />
))
