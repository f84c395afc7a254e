/*
 * Carries out a student import once its plan is made. silinsinMi asks about stored students that
 * the new list lacks, planiEkle enters the changes of one plan into a batch, and
 * aktarildiMesajiGoster tells the counts of all plans together.
 */
import { grupla } from '../../common/grupla'
import { MaddeListesi } from '../../common/sayfa/MaddeListesi'
import { evetHayirSor } from '../../common/sorular/onayDialog'
import type { Toplu } from '../../db/dbTablo'
import * as db from '../../db/kayitlar'
import { aktarimSonucuGoster } from '../../document/iceAktarma'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { dogalKarsilastir } from '../../i18n/siralama'
import type { Ogrenci } from '../../model/tablolar'
import type { AktarimPlani } from './aktarimPlani'

/** Asks whether stored students whom a new list lacks are deleted: by name, class after class. */
export const silinsinMi = (
  eksikler: readonly Ogrenci[],
  baslik = yazi('uyari'),
): Promise<boolean> =>
  evetHayirSor({
    baslik,
    mesaj: yazi('adetOgrenciYeniListedeYokSilinsinmi', eksikler.length),
    icerik: (
      <MaddeListesi
        gruplar={[...grupla(eksikler, ({ sinif }) => sinif)]
          .toSorted(([a], [b]) => dogalKarsilastir(a, b))
          .map(([sinif, ogrenciler]) => ({
            baslik: sinif || yazi('yok'),
            maddeler: ogrenciler
              .toSorted((a, b) => a.numara - b.numara)
              .map(({ numara, adSoyad }) => `${yerelRakamliMetin(numara || '')} ${adSoyad}`.trim()),
          }))}
      />
    ),
    onayMetni: yazi('sil'),
    kirmizi: true,
    iptalMetni: yazi('hayir'),
  })

/**
 * Every write gets the same toplu, so the changes of several plans can share one batch. Finishing
 * that batch is left to the caller.
 */
export async function planiEkle(
  { eklenecek, guncellenecek, silinecek }: AktarimPlani,
  toplu: Toplu,
): Promise<void> {
  if (silinecek.length > 0) await db.ogrenciler.silListe(silinecek, toplu)
  // Only the fields that differ are handed over, student by student, as each has a different set
  // of them.
  for (const { id, degisen } of guncellenecek) await db.ogrenciler.degistir(id, degisen, toplu)
  if (eklenecek.length > 0) await db.ogrenciler.ekleListe(eklenecek, toplu)
}

export function aktarildiMesajiGoster(planlar: readonly AktarimPlani[]): void {
  // Adds up one kind of change over all plans: two plans with 2 and 3 new students give 5.
  const say = (islem: keyof AktarimPlani) =>
    planlar.reduce((toplam, plan) => toplam + plan[islem].length, 0)
  const [eklenen, guncellenen, silinen] = [say('eklenecek'), say('guncellenecek'), say('silinecek')]
  // Added and updated students are passed on even when there are none, deleted ones only when
  // there are some.
  aktarimSonucuGoster(
    [eklenen, yazi('adetItemEklendi', eklenen, 'ogrenci')],
    [guncellenen, yazi('adetItemGuncellendi', guncellenen, 'ogrenci')],
    ...(silinen > 0 ? [[silinen, yazi('adetOgrenciSilindi', silinen)] as const] : []),
  )
}
