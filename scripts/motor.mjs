// @ts-check
import { motoruDerle } from './hazirlik.mjs'

// Exit code 1 stops a command chained after this with &&.
if (!motoruDerle()) process.exit(1)
