/*
 * Tests the Drive client against a fake server that can be told to fail. One client and one set of
 * transfer options serve the tests, which vary single options where they need to. They cover
 * resuming after faults, choosing and replacing the latest backup, and the different errors that
 * end a transfer.
 */
import { afterAll, beforeEach, expect, test } from 'vitest'
import { sahteDriveBaslat } from '../../../test/sahteSunucu/sahteDrive'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { type Aktarim, DriveIstemcisi, OturumBitti } from './driveIstemcisi'

const AD = 'VelmoraYedek.tyd'
const drive = await sahteDriveBaslat()
// Must come before the client is used, so that its requests go to the fake server.
Object.assign(UygulamaYapilandirma, drive.yapilandirma)
afterAll(drive.kapat)

const istemci = new DriveIstemcisi(drive.girisYap())
const aktarim: Aktarim = {
  ilerleme: async () => {},
  sabir: 10_000,
  iptal: new AbortController().signal,
}
/** Two and a half parts. */
const yedek = new Blob([Uint8Array.from({ length: 10_000_000 }, (_, i) => i % 251)])
const baytlar = async (blob: Blob) => Buffer.from(await blob.arrayBuffer())

beforeEach(() => {
  // Emptied in place, since the server holds these same arrays.
  drive.dosyalar.length = 0
  drive.istekler.length = 0
})

test('an upload that breaks off goes on where it was, and comes back whole over as bad a network', async () => {
  const parca = 'PUT /yukleme/:no'
  drive.arizalan({ tur: 'kopuk', bayt: 1_000_000 }, parca)
  drive.arizalan({ tur: 'hataSayfasi' }, parca)
  drive.arizalan({ tur: 'kopuk' }, parca)
  drive.arizalan({ tur: 'yarim' }, parca)
  const yuklenen = await istemci.yukle(AD, yedek, undefined, aktarim)
  expect(drive.dosyalar[0]!.icerik.equals(await baytlar(yedek))).toBe(true)
  // At most 15 million bytes may be sent for a file of 10 million, so even one more full upload
  // would fail the test.
  const gonderilen = drive.istekler.reduce((toplam, { govde }) => toplam + govde.length, 0)
  expect(gonderilen).toBeLessThan(yedek.size + 5_000_000)

  drive.arizalan({ tur: 'yarim' }, 'GET /drive/v3/files/:id')
  const inen = await istemci.indir(yuklenen, aktarim)
  expect((await baytlar(inen)).equals(await baytlar(yedek))).toBe(true)
})

test('the latest backup that is not in the bin counts, and the next one takes its place', async () => {
  const yukle = (id?: string) => istemci.yukle(AD, new Blob(['x']), id, aktarim)
  const [eski, yeni, copte] = [await yukle(), await yukle(), await yukle()]
  // Answers with the server's own file, so that `trashed` can be set on it below.
  const tarihle = ({ id }: { id: string }, modifiedTime: string) =>
    Object.assign(drive.dosyalar.find(dosya => dosya.id === id)!, { modifiedTime })
  tarihle(eski, '2026-01-01T00:00:00Z')
  tarihle(yeni, '2026-02-01T00:00:00Z')
  // The binned file has the latest date, so sorting by date alone would pick it.
  tarihle(copte, '2026-03-01T00:00:00Z').trashed = true
  const [bulunan] = await istemci.listele(AD)
  expect(bulunan!.id).toBe(yeni.id)

  expect((await yukle(bulunan!.id)).id).toBe(yeni.id)
  expect(drive.dosyalar).toHaveLength(3)
})

test('an ended sign-in, a network that stays away and a cancel end an upload, each in its own way', async () => {
  await expect(new DriveIstemcisi('Bearer x').listele(AD)).rejects.toThrow(OturumBitti)
  const yukle = (secim: Partial<Aktarim>) =>
    istemci.yukle(AD, yedek, undefined, { ...aktarim, ...secim })
  // With negative patience a single break is enough to give up.
  drive.arizalan({ tur: 'kopuk' }, 'PUT /yukleme/:no')
  await expect(yukle({ sabir: -1 })).rejects.toMatchObject({ name: 'NetworkError' })
  // Lets a report of 0 pass and throws at the first real progress, so the cancel falls in the
  // middle of the upload.
  const iptal = async (yapilan: number) => {
    if (yapilan > 0) throw new Error('cancelled')
  }
  await expect(yukle({ ilerleme: iptal })).rejects.toThrow('cancelled')
  await expect(yukle({ iptal: AbortSignal.abort() })).rejects.toMatchObject({ name: 'AbortError' })
  // None of the uploads that failed has left a file behind.
  expect(drive.dosyalar).toEqual([])
})
