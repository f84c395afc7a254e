/*
 * Lists the other apps as cards, and a tap on one opens its store address. The apps come from
 * digerUygulamalar(), which also decides in the menu whether this screen is offered.
 */
import { Avatar, Card, List, ListItemAvatar, ListItemButton, ListItemText } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { adresAc } from '../../common/adresAc'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { Sayfa } from '../../common/sayfa/Sayfa'
import { yazi } from '../../i18n/metinler'
import { digerUygulamalar, magazaAdresi } from '../../service/destek/baglantilar'

/**
 * Each card is an `li` because List renders a `ul`. The icon's alt is empty since the app's name
 * stands beside it and would otherwise be read out twice.
 */
const DigerUygulamalar: Ekran = observer(({ kapat }) => (
  <Sayfa baslik={yazi('digerUygulamalar')} geri={kapat}>
    <List>
      {digerUygulamalar().map(uygulama => (
        <Card key={uygulama.no} component="li" sx={{ margin: 1 }}>
          <ListItemButton onClick={() => adresAc(magazaAdresi(uygulama))}>
            <ListItemAvatar>
              <Avatar variant="rounded" src={uygulama.simge} alt="" />
            </ListItemAvatar>
            <ListItemText primary={uygulama.ad} secondary={uygulama.aciklama} />
          </ListItemButton>
        </Card>
      ))}
    </List>
  </Sayfa>
))
export default DigerUygulamalar
