/*
 * Draws each group as a section with a heading and a plain list of its lines. Sections off screen
 * are skipped by the browser's layout and painting through `contentVisibility`, which keeps long
 * lists cheap.
 */
import { Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'

export interface MaddeGrubu {
  /**
   * Also the React key of its section, so the groups of one list need different headings.
   */
  readonly baslik: string
  /**
   * Keyed by position, so the same text may occur twice.
   */
  readonly maddeler: readonly string[]
}

/** What a question is about, in full: of forty students every one is named. */
export const MaddeListesi = observer(({ gruplar }: { gruplar: readonly MaddeGrubu[] }) =>
  gruplar.map(({ baslik, maddeler }) => (
    <section key={baslik} style={{ contentVisibility: 'auto' }}>
      <Typography component="h3" sx={{ marginTop: 2, fontWeight: 500, color: 'primary.main' }}>
        <bdi>{baslik}</bdi>
      </Typography>
      <ul style={{ margin: 0, padding: 0, listStyle: 'none' }}>
        {maddeler.map((madde, sira) => (
          <Typography
            key={sira}
            component="li"
            sx={{
              paddingBlock: 0.5,
              overflowWrap: 'anywhere',
              unicodeBidi: 'plaintext',
              textAlign: 'left',
            }}
          >
            {madde}
          </Typography>
        ))}
      </ul>
    </section>
  )),
)
