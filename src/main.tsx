import { createRoot } from 'react-dom/client'
import { acilis } from './app/acilis'
import { Kok } from './app/Kok'

acilis.hazirla()
createRoot(document.getElementById('kok')!).render(<Kok />)
void acilis.basla()
