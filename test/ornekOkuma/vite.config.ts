import { fileURLToPath } from 'node:url'
import { mergeConfig } from 'vite'
import uygulama from '../../vite.config.ts'

const yol = (hedef: string) => fileURLToPath(new URL(hedef, import.meta.url))

/** The reader as an app of their own; see main.ts. */
export default mergeConfig(uygulama, {
  root: yol('.'),
  publicDir: yol('../../public'),
  build: { outDir: yol('../../node_modules/.ornekOkuma'), emptyOutDir: true },
})
