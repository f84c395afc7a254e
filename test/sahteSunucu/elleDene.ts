/*
 * Builds the app, starts the fake service and the fake e-Okul, and serves a copy of the build
 * whose index.html has their configuration written into it.
 */
import { cp, readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { derle, kok, uygulama } from '../../scripts/hazirlik.mjs'
import { sunucuBaslat } from '../../server/sunucu.mjs'
import { sahteEokulBaslat } from './sahteEokul'
import { sahteServisBaslat } from './sahteServis'

// `npm run service`: the app with a service and an e-Okul that forget everything when they end.

if (!(await derle(uygulama))) process.exit(1)
const klasor = join(kok, 'node_modules/.servisli')
// The configuration goes into a copy, so the build itself stays as it was.
await cp(uygulama.klasor, klasor, { recursive: true })
const servis = await sahteServisBaslat()
const eokul = await sahteEokulBaslat()
const yapilandirma = { ...servis.yapilandirma, ...eokul.yapilandirma }
const sayfa = await readFile(join(klasor, 'index.html'), 'utf8')
const betik = `<script>velmoraYapilandirma = ${JSON.stringify(yapilandirma)}</script>`
// A function gives the replacement, since $ signs in a plain string could be read as patterns.
await writeFile(
  join(klasor, 'index.html'),
  sayfa.replace('<head>', () => `<head>${betik}`),
)
const { adres } = await sunucuBaslat({
  klasor,
  port: 8090,
  ortam: { ...process.env, EOKUL_ADRESI: eokul.adres },
})
console.log(`\nVelmora is running at ${adres} with a service for trying out.`)
