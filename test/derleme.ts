import { join } from 'node:path'
import { derle, kok, uygulama } from '../scripts/hazirlik.mjs'

/** The record list with a sample member, as an app of its own. */
export const ornekListe = {
  klasor: join(kok, 'node_modules/.ornekListe'),
  komut: 'vite build --config test/ornekListe/vite.config.ts',
  kaynaklar: [...uygulama.kaynaklar, 'test/ornekListe'],
}

/** The records without any screen, as an app of its own. */
export const ornekOkul = {
  klasor: join(kok, 'node_modules/.ornekOkul'),
  komut: 'vite build --config test/ornekOkul/vite.config.ts',
  kaynaklar: [...uygulama.kaynaklar, 'test/ornekOkul'],
}

/** The reader without any screen, as an app of its own. */
export const ornekOkuma = {
  klasor: join(kok, 'node_modules/.ornekOkuma'),
  komut: 'vite build --config test/ornekOkuma/vite.config.ts',
  kaynaklar: [...uygulama.kaynaklar, 'test/ornekOkuma'],
}

/** Before the tests: they must not run against an older app. */
export default async function hazirla(): Promise<void> {
  if (!(await derle(uygulama, ornekListe, ornekOkul, ornekOkuma)))
    throw new Error('The build failed')
}
