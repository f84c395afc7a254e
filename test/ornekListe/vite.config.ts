import { fileURLToPath } from 'node:url'
import { mergeConfig } from 'vite'
import uygulama from '../../vite.config.ts'

const yol = (hedef: string) => fileURLToPath(new URL(hedef, import.meta.url))

/** The sample list as an app of its own; see main.tsx. */
export default mergeConfig(uygulama, {
  root: yol('.'),
  publicDir: yol('../../public'),
  build: { outDir: yol('../../node_modules/.ornekListe'), emptyOutDir: true },
})
