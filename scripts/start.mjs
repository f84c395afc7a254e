// @ts-check
import { sunucuBaslat } from '../server/sunucu.mjs'
import { derle, paketleriKur, uygulama } from './hazirlik.mjs'

if (!paketleriKur() || !(await derle(uygulama))) process.exit(1)

const { adres } = await sunucuBaslat({
  klasor: uygulama.klasor,
  port: Number(process.env.PORT) || 8080,
})
console.log(`\nVelmora is running at ${adres}`)
