// @ts-check
import { sunucuBaslat } from '../server/sunucu.mjs'
import { derle, derlenmis, paketleriKur } from './hazirlik.mjs'

if (!paketleriKur() || !derle()) process.exit(1)

const { adres } = await sunucuBaslat({
  klasor: derlenmis,
  port: Number(process.env.PORT) || 8080,
})
console.log(`\nVelmora is running at ${adres}`)
