import Add from '@mui/icons-material/Add'
import CloseOutlined from '@mui/icons-material/CloseOutlined'
import DeleteRounded from '@mui/icons-material/DeleteRounded'
import DoneOutlined from '@mui/icons-material/DoneOutlined'
import MoreVertOutlined from '@mui/icons-material/MoreVertOutlined'
import { Box, Fab, IconButton } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { AramaDugmesi, AramaliUstCubuk } from '../common/AramaliUstCubuk'
import { GizlenebilirDugme } from '../common/GizlenebilirDugme'
import type { Ekran, EkranOzellikleri } from '../common/gezgin'
import { useGeri } from '../common/Katmanlar'
import { acilirMenuGoster } from '../common/menuler'
import { Sayfa } from '../common/Sayfa'
import { yazi } from '../i18n/metinler'
import { KayitListeController } from './KayitListeController'
import { KayitListeGorunumu } from './KayitListeGorunumu'
import type { KayitListeTanimi, ListeKaydi } from './kayitListeTanimi'
import { listeMenusu } from './listeMenuleri'

type Tanimla<K extends ListeKaydi, A> = (
  liste: KayitListeController<K>,
  arguman: A,
) => KayitListeTanimi<K>

const KayitListesi = observer(
  <K extends ListeKaydi, A>({
    arguman,
    kapat,
    tanimla,
  }: EkranOzellikleri<A, readonly K[]> & { tanimla: Tanimla<K, A> }) => {
    const [liste] = useState(() => new KayitListeController<K>(l => tanimla(l, arguman), kapat))
    useEffect(() => liste.baslat(), [liste])
    useGeri(liste.secimdenCik)
    const { tanim, secimModu, enAz } = liste
    return (
      <Sayfa
        cubuk={
          <AramaliUstCubuk
            arama={liste.arama}
            baslik={liste.baslik}
            geri={liste.kapat}
            on={
              secimModu || liste.tekSecim ? (
                <IconButton color="inherit" aria-label={yazi('kapat')} onClick={liste.kapat}>
                  <CloseOutlined />
                </IconButton>
              ) : undefined
            }
            eylemler={
              <>
                {enAz !== undefined && (
                  <IconButton color="inherit" aria-label={yazi('tamam')} onClick={liste.tamam}>
                    <DoneOutlined />
                  </IconButton>
                )}
                {liste.secimAcik && enAz === undefined && tanim.sil && (
                  <IconButton
                    color="inherit"
                    aria-label={yazi('sil')}
                    onClick={() => liste.sil(liste.seciliKayitlar)}
                  >
                    <DeleteRounded />
                  </IconButton>
                )}
                <AramaDugmesi arama={liste.arama} />
                <IconButton
                  color="inherit"
                  aria-label={yazi('diger')}
                  onClick={olay => acilirMenuGoster(olay.currentTarget, listeMenusu(liste))}
                >
                  <MoreVertOutlined />
                </IconButton>
              </>
            }
          />
        }
      >
        <Box sx={{ height: 1, display: 'flex', flexDirection: 'column' }}>
          {tanim.filtreCubugu}
          {tanim.ekle && (
            // Before the rows: by keyboard nobody gets past thousands of them.
            <GizlenebilirDugme>
              <Fab variant="extended" color="primary" onClick={() => liste.ekleSayfasiAc()}>
                <Add />
                {yazi('itemEkle', liste.oge)}
              </Fab>
            </GizlenebilirDugme>
          )}
          <KayitListeGorunumu liste={liste} />
        </Box>
      </Sayfa>
    )
  },
)

/**
 * Makes a list screen from its description, which is worked out anew at each opening. The screen answers
 * the picked records, where it was opened to pick.
 */
export const kayitListesi =
  <K extends ListeKaydi, A = undefined>(tanimla: Tanimla<K, A>): Ekran<A, readonly K[]> =>
  ozellikler => <KayitListesi {...ozellikler} tanimla={tanimla} />
