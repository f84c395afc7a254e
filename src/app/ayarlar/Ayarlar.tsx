import { observer } from 'mobx-react-lite'
import type { Ekran } from '../../common/gezgin'
import { Sayfa } from '../../common/Sayfa'
import { yazi } from '../../i18n/metinler'

const Ayarlar: Ekran = observer(({ kapat }) => <Sayfa baslik={yazi('ayarlar')} geri={kapat} />)
export default Ayarlar
