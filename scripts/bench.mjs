// @ts-check
import { calistir, paketleriKur } from './hazirlik.mjs'
import { tarayiciHazirla } from './tarayici.mjs'

// `npm run bench -- ayarlar` measures only what stands in files of that name.
const dosyalar = process.argv.slice(2).join(' ')
const basarili =
  paketleriKur() &&
  tarayiciHazirla() &&
  calistir(`vitest run --config test/bench/vitest.config.ts ${dosyalar}`)
process.exit(basarili ? 0 : 1)
