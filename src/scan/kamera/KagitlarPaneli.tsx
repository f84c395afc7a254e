import { styled } from '@mui/material'
import { observer } from 'mobx-react-lite'
import type { EkranOzellikleri } from '../../common/katmanlar/gezgin'
import { Sayfacik } from '../../common/sorular/menuler'
import { numaralariKarsilastir } from '../../exam/kagitNumarasi'
import { kagitToplamiYaz, sonucuVarMi } from '../../exam/kagitToplami'
import { ulusalSinavMi } from '../../exam/sinavFormSeti'
import type { SinavVerisi, SonucluKagit } from '../../exam/sinavVerisi'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'

// Plain rows: an exam may have thousands.
const Satir = styled('button')(({ theme: { palette } }) => ({
  display: 'flex',
  alignItems: 'center',
  gap: 12,
  width: '100%',
  minHeight: 56,
  padding: '8px 16px',
  border: 0,
  background: 'none',
  color: 'inherit',
  font: 'inherit',
  textAlign: 'start',
  cursor: 'pointer',
  contentVisibility: 'auto',
  containIntrinsicHeight: 'auto 56px',
  '&:active': { backgroundColor: palette.action.focus },
  '& + &': { borderTop: `1px solid ${palette.divider}` },
  '& > .ad': { flex: 1, minWidth: 0, overflowWrap: 'anywhere' },
  '& > .puan': { fontWeight: 700, fontVariantNumeric: 'tabular-nums' },
}))

/** The exam's papers by their numbers; answers the one that was tapped. */
export const KagitlarPaneli = observer(
  ({
    arguman: { kagitlar, formSeti },
    cevapla,
    kapat,
  }: EkranOzellikleri<SinavVerisi, SonucluKagit>) => (
    <Sayfacik baslik={`${yazi('kagitlar')} (${yerelRakamliMetin(kagitlar.length)})`} kapat={kapat}>
      {kagitlar.toSorted(numaralariKarsilastir).map(kagit => (
        <Satir key={kagit.id} type="button" onClick={() => cevapla(kagit)}>
          <span className="ad">
            <bdi>
              {yerelRakamliMetin(kagit.numara)} {kagit.adSoyad}
            </bdi>
          </span>
          {!ulusalSinavMi(formSeti.optikForm) && sonucuVarMi(kagit) && (
            <span className="puan">{kagitToplamiYaz(kagit, 'puan', 1)}</span>
          )}
        </Satir>
      ))}
    </Sayfacik>
  ),
)
