/*
 * Measures backing up, restoring and deleting a large school, first without and then with
 * pictures. The archive stays in the page as a global, where restoring finds it, so the figures
 * depend on their order: each restores what was backed up last. Two figures measure nothing
 * themselves but report how long the page stood still during earlier ones.
 */
import { ornekOkul } from '../derleme'
import type {} from '../ornekOkul/main'
import { bellek, doluTelefonAl, olcum } from './olcum'

declare global {
  /** What was backed up last. */
  var arsiv: Blob
}

/** The records without any screen. What works here are workers, which a phone's page doesn't slow down. */
const { telefon } = await doluTelefonAl(undefined, ornekOkul.klasor)
telefon.sayfa = await telefon.profil.newPage()
const { sayfa } = telefon
await sayfa.goto(telefon.sunucu.adres)
await sayfa.evaluate(() => veri.ornekOkulEkle())

const yedekle = (resimli: boolean) =>
  sayfa.evaluate(async resimli => {
    // Gives both the whole time and the longest standstill, which the figures below take apart.
    const sonuc = await veri.durusOlc(async () => {
      globalThis.arsiv = (await veri.yedekOlustur(resimli, new veri.Calisma('', true))).icerik
    })
    // As one that comes from outside: the app deletes its own.
    globalThis.arsiv = new Blob([await arsiv.arrayBuffer()])
    return sonuc
  }, resimli)
/**
 * Works only after a backup in the same page; a reload would lose the archive.
 */
const geriYukle = () =>
  sayfa.evaluate(() => veri.durusOlc(() => veri.yedekGeriYukle(arsiv, new veri.Calisma('', true))))

const saniye = (enFazla: number) => ({ enFazla, birim: 's' })
const okul = 'a large school'
olcum(`${okul} backed up`, saniye(2), async () => (await yedekle(false)).sure / 1000)
olcum(`${okul} restored`, saniye(3), async () => (await geriYukle()).sure / 1000)

/**
 * Keeps the second and third run from adding the pictures again.
 */
let resimliMi = false
async function resimleriEkle() {
  if (!resimliMi) await sayfa.evaluate(() => veri.ornekResimlerEkle('resim', 100_000))
  resimliMi = true
}
/**
 * Filled by the two figures with pictures and read by the two after them. Each run overwrites the
 * value, so the one of the third run is judged, not the middle one.
 */
const duruslar = { yedekle: 0, geriYukle: 0 }
const resimli = `${okul} with 2,000 pictures`
olcum(`${resimli} backed up`, saniye(20), async () => {
  await resimleriEkle()
  const { sure, durus } = await yedekle(true)
  duruslar.yedekle = durus
  return sure / 1000
})
olcum(`${resimli} restored`, saniye(20), async () => {
  const { sure, durus } = await geriYukle()
  duruslar.geriYukle = durus
  return sure / 1000
})
const durma = { enFazla: 100, birim: 'ms' }
olcum(`${resimli} backed up: the page stands still`, durma, async () => duruslar.yedekle)
olcum(`${resimli} restored: the page stands still`, durma, async () => duruslar.geriYukle)
olcum('JavaScript memory after both', { enFazla: 50, birim: 'MB' }, () => bellek(telefon))

olcum(`${resimli} deleted`, saniye(5), async () => {
  // The run before has deleted everything, so the records come back first, outside the clock. By
  // now the archive is the one with pictures.
  await geriYukle()
  return (await sayfa.evaluate(() => veri.durusOlc(veri.hepsiniSil))).sure / 1000
})

olcum('An old backup with 1,000 students and 2,000 papers', saniye(5), () =>
  sayfa.evaluate(async () => {
    // Made before the clock starts; reading the old backup and writing its records are both timed.
    const yedek = await veri.ornekEskiYedek()
    const { sure } = await veri.durusOlc(async () =>
      veri.eskiVerileriYaz(await veri.eskiYedekKaynagi(yedek), true, new veri.Calisma('', false)),
    )
    return sure / 1000
  }),
)
