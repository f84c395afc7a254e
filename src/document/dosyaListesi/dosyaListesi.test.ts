/*
 * Drives the file list's definition through a real KayitListe to check when leaving it raises the
 * question. Of two files just the second is listed in tekNushalar, and the platform's share
 * function is replaced to play a cancelled and a completed share.
 */
import '../../../test/tuvalYerine'
import { beforeAll, expect, test, vi } from 'vitest'
import { gezgin } from '../../common/katmanlar/gezgin'
import { KayitListe } from '../../lists/KayitListe'
import { paylasim } from '../../platform/paylasim'
import { kutuDeposunuBaslat } from '../../store/kutular'
import { DosyaVerisi } from '../dosyalar'
import { dosyaListesiTanimi } from './DosyaListesiSayfasi'

beforeAll(kutuDeposunuBaslat)

test('a list whose files are nowhere else is left only with a yes, until they were shared', async () => {
  gezgin.bastanBasla(() => null)
  const sifreler = new DosyaVerisi('Şifreler', 'pdf', '')
  const dosyalar = [new DosyaVerisi('E-postasızlar', 'pdf', ''), sifreler]
  const tanim = dosyaListesiTanimi({
    dosyalar,
    tekNushalar: { dosyalar: [sifreler], soru: 'Silinsin mi?' },
  })
  const liste = new KayitListe(tanim)
  const kapat = vi.fn()
  liste.baslat(kapat)
  await vi.waitUntil(() => liste.kayitlar)

  // Closing must put a layer with the question on top; answering it with no has to leave the list
  // open, so kapat stays uncalled.
  liste.kapat()
  await vi.waitUntil(() => gezgin.katmanlar.length > 1)
  gezgin.ust!.cevapla(false)
  await vi.waitUntil(() => gezgin.ust!.calismalar.length === 0)
  expect(kapat).not.toHaveBeenCalled()

  // Runs the second entry of a row's menu, which is the share, and then reports whether going back
  // is held up.
  const paylas = async (sira: number) => {
    const [, paylas] = tanim.satirMenusu!(liste.kayitlar![sira]!, [], liste)
    await paylas!.bas!()
    return liste.geri()
  }
  paylasim.dokunusBekler = () => false
  // An undefined answer stands for a cancelled share, so the file is still nowhere else and the
  // question comes again.
  paylasim.paylas = async () => undefined
  expect(await paylas(1)).toBe(true)
  gezgin.ilkEkranaDon()
  paylasim.paylas = async () => true
  // Row 0 is not in tekNushalar: sharing it succeeds but does not release the list. Row 1 does so
  // below.
  expect(await paylas(0)).toBe(true)
  gezgin.ilkEkranaDon()
  expect(await paylas(1)).toBe(false)
})
