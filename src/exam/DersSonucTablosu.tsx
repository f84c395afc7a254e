/*
 * Draws one table row for each result in the paper's `sonuclar`, under headings that come from the
 * same list as the cells, so the two can't drift apart. A single result is handed to
 * `kagitToplamiYaz` as if it were a whole paper, and so gets the same writing as a paper's total.
 * The form decides whether the columns for number and lesson are there.
 */
import { styled } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { yazi } from '../i18n/metinler'
import { yerelRakamliMetin } from '../i18n/rakamlar'
import { tekDersliMi } from './grading/cevapAnahtari'
import { kagitToplamiYaz } from './kagitToplami'
import type { SinavFormSeti } from './sinavFormSeti'
import type { SonucluKagit } from './sinavVerisi'

/**
 * Rows get the brand colour mixed into the paper colour, 8 % for odd ones and 24 % for even ones,
 * so they follow the theme.
 */
const Tablo = styled('table')(({ theme: { palette } }) => {
  const renk = (oran: number) =>
    `color-mix(in srgb, ${palette.marka.main} ${oran}%, ${palette.background.paper})`
  return {
    width: '100%',
    borderCollapse: 'collapse',
    fontSize: '0.875rem',
    fontVariantNumeric: 'tabular-nums',
    '& th, & td': { padding: '6px 4px', textAlign: 'center' },
    '& .ders': { textAlign: 'start', overflowWrap: 'anywhere' },
    '& th': { backgroundColor: palette.marka.main, color: '#fff', fontWeight: 500 },
    '& tbody tr:nth-of-type(odd)': { backgroundColor: renk(8) },
    '& tbody tr:nth-of-type(even)': { backgroundColor: renk(24) },
  }
})

/**
 * Serves twice: as text keys for the headings and as the fields that `kagitToplamiYaz` reads.
 */
const ALANLAR = ['dogru', 'yanlis', 'bos', 'net', 'puan'] as const

interface DersSonucTablosuOzellikleri {
  kagit: SonucluKagit
  formSeti: SinavFormSeti
}

/** What a paper has scored in each lesson. */
export const DersSonucTablosu = observer(
  ({ kagit, formSeti: { optikForm, dersler } }: DersSonucTablosuOzellikleri) => {
    // Before a single row, its number would read as the student's rank.
    const dersli = !tekDersliMi(optikForm)
    // Head and body test `dersli` alike, or the cells would slip under other headings. A result
    // whose lesson isn't in `dersler` gets an empty name.
    return (
      <Tablo>
        <thead>
          <tr>
            {dersli && (
              <>
                <th>{yazi('sira')}</th>
                <th className="ders">{yazi('ders')}</th>
              </>
            )}
            {ALANLAR.map(baslik => (
              <th key={baslik}>{yazi(baslik)}</th>
            ))}
          </tr>
        </thead>
        <tbody>
          {kagit.sonuclar.map((sonuc, sira) => (
            <tr key={sira}>
              {dersli && (
                <>
                  <td>{yerelRakamliMetin(sira + 1)}</td>
                  <td className="ders">{dersler.find(({ id }) => id === sonuc.dersId)?.ad}</td>
                </>
              )}
              {ALANLAR.map(alan => (
                <td key={alan}>{kagitToplamiYaz({ sonuclar: [sonuc] }, alan)}</td>
              ))}
            </tr>
          ))}
        </tbody>
      </Tablo>
    )
  },
)
