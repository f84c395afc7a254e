// @ts-check
import { derle, paketleriKur, uygulama } from './hazirlik.mjs'

// Packages come first because the build runs vite from node_modules.
if (!paketleriKur() || !(await derle(uygulama))) process.exit(1)

// It needs packages.
const { sunucuBaslat } = await import('../server/sunucu.mjs')
/**
 * A PORT that is unset, zero or no number gives 8080.
 */
const { adres } = await sunucuBaslat({
  klasor: uygulama.klasor,
  port: Number(process.env.PORT) || 8080,
})
console.log(`\nVelmora is running at ${adres}`)
