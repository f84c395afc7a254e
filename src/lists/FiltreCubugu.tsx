import { styled } from '@mui/material'
import { okunur } from '../common/sayfa/okunurGenislik'

/** The frame of the fields above a list that choose what it shows. */
export const FiltreCubugu = styled('div')(({ theme: { modernMi, palette, shadows } }) => ({
  backgroundColor: palette.zemin.kart,
  flex: 'none',
  display: 'flex',
  // With very large text one below the other.
  flexWrap: 'wrap',
  gap: 8,
  padding: 8,
  paddingBlockStart: 12,
  marginBlockEnd: 4,
  ...(modernMi
    ? {
        marginInline: 14,
        borderRadius: '0 0 14px 14px',
        boxShadow: shadows[2],
        ...okunur('marginInline', 14),
      }
    : { borderRadius: 0, boxShadow: shadows[4], ...okunur('paddingInline', 8) }),
  '& > *': { flex: '1 1 6.5rem', minWidth: 0 },
}))
