import GppMaybeOutlined from '@mui/icons-material/GppMaybeOutlined'
import { Stack, Typography } from '@mui/material'

/** Says why a screen has nothing to show. */
export const BosDurumGorunumu = ({ mesaj }: { mesaj: string }) => (
  <Stack sx={{ minHeight: 1, alignItems: 'center', justifyContent: 'center', gap: 2, padding: 2 }}>
    <GppMaybeOutlined color="primary" sx={{ fontSize: 48 }} />
    <Typography sx={{ textAlign: 'center' }}>{mesaj}</Typography>
  </Stack>
)
