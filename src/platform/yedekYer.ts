import { kisaltipSil } from './dosyaSistemi'

const AD = 'yedekYer'
const PARCA = new Uint8Array(128 * 1024)
const PARCA_SAYISI = 32

const kokGetir = () => navigator.storage.getDirectory()

function parcaYaz(yazici: FileSystemSyncAccessHandle, at: number): boolean {
  try {
    return yazici.write(PARCA, { at }) === PARCA.length
  } catch {
    return false
  }
}

async function ayir() {
  const dosya = await (await kokGetir()).getFileHandle(AD, { create: true })
  const yazici = await dosya.createSyncAccessHandle()
  try {
    for (let yer = yazici.getSize(); yer < PARCA_SAYISI * PARCA.length; yer += PARCA.length)
      // Not the last that there is: settings need some too.
      if (!parcaYaz(yazici, yer)) return yazici.truncate(Math.max(0, yer - PARCA.length))
  } finally {
    yazici.close()
  }
}

// One after the other, and none may fail: without a reserve a full phone only says so sooner.
let sira: Promise<void> = Promise.resolve()
const sirayla = (is: () => Promise<void>) => () => {
  sira = sira.then(is).catch(() => {})
  return sira
}

/** Up to 4 MB of the disk that are kept for the day when the phone is full. Only workers can use them. */
export const yedekYer = {
  ayir: sirayla(ayir),
  birak: sirayla(async () => kisaltipSil(await kokGetir(), AD)),
}
