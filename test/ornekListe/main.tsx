/**
 * The sample list, for tests and measurements. It is an app of its own, so the real one holds none of it:
 *
 *   npx vite --config test/ornekListe/vite.config.ts          opens it while the code is being changed
 *   npx vite build --config test/ornekListe/vite.config.ts    builds it into node_modules/.ornekListe
 *
 * Its first screen has one button for each way of opening the list and shows the names it answered with.
 */
import { Button, Stack, Typography } from '@mui/material'
import { makeAutoObservable } from 'mobx'
import { observer } from 'mobx-react-lite'
import { createRoot } from 'react-dom/client'
import { acilis } from '../../src/app/acilis'
import { Kok } from '../../src/app/Kok'
import { ekranAc, gezgin } from '../../src/common/katmanlar/gezgin'
import { Sayfa } from '../../src/common/sayfa/Sayfa'
import { OrnekListe } from './OrnekListe'

const DUGMELER: Record<string, Parameters<typeof OrnekListe>[0]['arguman']> = {
  '30 kayıt': { adet: 30 },
  '5000 kayıt': { adet: 5000 },
  'Boş liste': { adet: 0 },
  Gruplar: { adet: 30, gruplu: true },
  'Tek seçim': { adet: 30, secim: 'tek' },
  'En az 2 seçim': { adet: 30, secim: { enAz: 2 } },
}

class Baslangic {
  cevap = ''
  constructor() {
    makeAutoObservable(this, {}, { autoBind: true })
  }
  async ac(ad: string): Promise<void> {
    const secilenler = await ekranAc(OrnekListe, DUGMELER[ad]!)
    this.goster(secilenler?.map(kisi => kisi.ad).join(', ') ?? '-')
  }
  goster(cevap: string): void {
    this.cevap = cevap
  }
}
const baslangic = new Baslangic()

const BaslangicSayfasi = observer(() => (
  <Sayfa baslik="Record list">
    <Stack sx={{ gap: 1, padding: 2 }}>
      {Object.keys(DUGMELER).map(ad => (
        <Button key={ad} variant="contained" onClick={() => baslangic.ac(ad)}>
          {ad}
        </Button>
      ))}
      <Typography data-testid="cevap">{baslangic.cevap}</Typography>
    </Stack>
  </Sayfa>
))

acilis.hazirla()
createRoot(document.getElementById('kok')!).render(<Kok />)
await acilis.basla()
gezgin.bastanBasla(BaslangicSayfasi)
