import { olumluMesajGoster } from '../../common/bildirimler'
import { grupla } from '../../common/grupla'
import { MaddeListesi } from '../../common/MaddeListesi'
import { onayDialogGoster } from '../../common/onayDialog'
import type { Toplu } from '../../db/dbTablo'
import * as db from '../../db/kayitlar'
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
  onayDialogGoster({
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
              .map(({ numara, adSoyad }) => `${yerelRakamliMetin(numara)} ${adSoyad}`),
          }))}
      />
    ),
    onayMetni: yazi('sil'),
    kirmizi: true,
    iptalMetni: yazi('hayir'),
  })

export async function planiEkle(
  { eklenecek, guncellenecek, silinecek }: AktarimPlani,
  toplu: Toplu,
): Promise<void> {
  if (silinecek.length > 0) await db.ogrenciler.silListe(silinecek, toplu)
  for (const { id, degisen } of guncellenecek) await db.ogrenciler.degistir(id, degisen, toplu)
  if (eklenecek.length > 0) await db.ogrenciler.ekleListe(eklenecek, toplu)
}

export function aktarildiMesajiGoster(planlar: readonly AktarimPlani[]): void {
  const eklenen = planlar.flatMap(({ eklenecek }) => eklenecek).length
  const guncellenen = planlar.flatMap(({ guncellenecek }) => guncellenecek).length
  olumluMesajGoster(
    [
      yazi('adetItemEklendi', eklenen, 'ogrenci'),
      yazi('adetItemGuncellendi', guncellenen, 'ogrenci'),
    ].join('\n'),
  )
}
