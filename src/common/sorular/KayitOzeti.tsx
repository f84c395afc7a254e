import { List, ListItem, ListItemText } from '@mui/material'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'

/** A record as its row shows it. */
export interface OzetKaydi {
  readonly ad: string
  readonly alt?: string
}

/** Of many records, so many are named. */
const EN_FAZLA_KAYIT = 3

/** Names the records that a question is about. */
export const KayitOzeti = ({ kayitlar }: { kayitlar: readonly OzetKaydi[] }) => {
  const fazla = kayitlar.length - EN_FAZLA_KAYIT
  // A single one takes no more room than its count.
  const kalan = fazla > 1 ? fazla : 0
  return (
    <List disablePadding sx={{ marginTop: 1, borderTop: 1, borderColor: 'divider' }}>
      {kayitlar.slice(0, kayitlar.length - kalan).map(({ ad, alt }, sira) => (
        <ListItem key={sira} disableGutters sx={{ paddingBlock: 0.5 }}>
          <ListItemText
            primary={<bdi>{ad}</bdi>}
            secondary={alt && <bdi>{alt}</bdi>}
            slotProps={{ primary: { sx: { fontWeight: 500 } } }}
          />
        </ListItem>
      ))}
      {kalan > 0 && (
        <ListItem disableGutters sx={{ paddingBlock: 0.5 }}>
          {`${yazi('diger')}: ${yerelRakamliMetin(kalan)}`}
        </ListItem>
      )}
    </List>
  )
}
