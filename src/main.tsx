import { when } from 'mobx'
import { flushSync } from 'react-dom'
import { createRoot } from 'react-dom/client'
import { acilis } from './app/acilis'
import { Kok } from './app/Kok'

acilis.hazirla()
void acilis.basla()
// Until then the page itself shows the app's name: drawing that first would hold up home.
when(
  () => acilis.durum !== 'aciliyor',
  () => flushSync(() => createRoot(document.getElementById('kok')!).render(<Kok />)),
)
