// @ts-check
// Runs a program written in TypeScript: node scripts/ts.mjs program.ts [arguments]
import { resolve } from 'node:path'
import { runnerImport } from 'vite'

process.argv.splice(1, 1)
// A build puts these in.
Object.assign(globalThis, { __SURUM__: '', __DIL_DOSYALARI__: {}, __ISTENINCE__: /x/ })
await runnerImport(resolve(process.argv[1] ?? ''), { configFile: false, logLevel: 'error' })
