/*
 * Shows a teacher how a key has to stand in a spreadsheet: a row for each question and a column
 * for each booklet. The letters are those of the lesson's own options, so the sample fits the
 * exam's form, and a form without several booklets gets one column only.
 */
import { Table, TableBody, TableCell, TableHead, TableRow } from '@mui/material'
import { yazi } from '../../i18n/metinler'
import { secenekHarfleri } from '../grading/cevapAnahtari'
import type { SinavFormSeti } from '../sinavFormSeti'

/**
 * Names of spreadsheet columns, not of booklets. The sample stops at two, even with more booklets.
 */
const SUTUNLAR = ['A', 'B'] as const

/** The first rows of a spreadsheet with a key, as a spreadsheet program shows them. */
export const ExcelOrnegi = ({ formSeti, dersId }: { formSeti: SinavFormSeti; dersId: number }) => {
  const { optikForm, kitapciklar } = formSeti
  const [ilk = 'A', ikinci = 'B', ucuncu = 'C'] = secenekHarfleri(optikForm, dersId)
  // Between them the rows show one right answer, two written together such as AB, a cancelled
  // question and one that counts as correct.
  const satirlar = [
    [ilk, ucuncu],
    [`${ilk}${ikinci}`, ilk],
    [yazi('iptalEdildi'), ikinci],
    [ucuncu, yazi('dogruSayilacak')],
  ].map(satir => (kitapciklar.length > 1 ? satir : satir.slice(0, 1)))
  return (
    // Columns run as in the file, which no language mirrors.
    <Table
      size="small"
      dir="ltr"
      sx={{
        marginTop: 2,
        '& td, & th': { border: 1, borderColor: 'divider', textAlign: 'center', padding: 0.5 },
      }}
    >
      <TableHead>
        <TableRow>
          <TableCell component="td" />
          {satirlar[0]!.map((_, sutun) => (
            <TableCell key={sutun}>{SUTUNLAR[sutun]}</TableCell>
          ))}
        </TableRow>
      </TableHead>
      <TableBody>
        {satirlar.map((satir, sira) => (
          <TableRow key={sira}>
            <TableCell component="th">{sira + 1}</TableCell>
            {satir.map((metin, sutun) => (
              <TableCell key={sutun}>{metin}</TableCell>
            ))}
          </TableRow>
        ))}
      </TableBody>
    </Table>
  )
}
