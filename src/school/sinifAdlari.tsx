/*
 * Groups students by school and then by class, offers a text field for each such class in a
 * window, and writes the changed names back to the students in one batch. The window and the
 * saving code are linked by position alone: the answer at index 2 belongs to the class at index 2,
 * so the list must keep its order in between. A second entry leads into the same flow, but only
 * after a length check and a question.
 */
import { Stack, TextField, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { grupla } from '../common/grupla'
import { type EkranOzellikleri, pencereAc } from '../common/katmanlar/gezgin'
import { olumluMesajGoster, uyariGoster } from '../common/sorular/bildirimler'
import { onayIste } from '../common/sorular/onayDialog'
import { Pencere } from '../common/sorular/Pencere'
import { Toplu } from '../db/dbTablo'
import * as db from '../db/kayitlar'
import { yazi } from '../i18n/metinler'
import { dogalKarsilastir } from '../i18n/siralama'
import type { Ogrenci } from '../model/tablolar'
import { sinifAdiUzunlukKontrolu } from './ogrenciListesi/ogrenciListesiAyarlari'

/** Class names of this length don't fit on a form. */
const UZUN = 6

/** The classes that these students are in, as a person would list them: 9-A before 10-A. */
export const siniflariBul = (ogrenciler: readonly Ogrenci[]): string[] =>
  [...new Set(ogrenciler.map(ogrenci => ogrenci.sinif))].sort(dogalKarsilastir)

/** A class of one school: another school's 9-A is another class. */
export interface OkulSinifi {
  /**
   * Empty for students without a class. They form a group of their own, and naming it gives all of
   * them that class.
   */
  readonly sinif: string
  /** None where all are of one school. */
  readonly okul?: string | undefined
  readonly ogrenciler: readonly Ogrenci[]
}

/**
 * Groups twice, since a class name alone isn't unique. Two schools with a 9-A each give two
 * entries, so one can be renamed without touching the other.
 */
async function okulSiniflariniBul(ogrenciler: readonly Ogrenci[]): Promise<readonly OkulSinifi[]> {
  const okullar = new Map((await db.okullar.sorgula()).map(({ id, ad }) => [id, ad]))
  const gruplar = [...grupla(ogrenciler, ({ okulId }) => okulId)].map(([okulId, okulunkiler]) => ({
    okul: okullar.get(okulId) ?? yazi('itemBulunmuyor', 'okul'),
    okulunkiler,
  }))
  // Classes of one school end up next to each other, which the window needs: it prints a heading
  // only where the school differs from that of the entry before.
  return gruplar
    .toSorted((a, b) => dogalKarsilastir(a.okul, b.okul))
    .flatMap(({ okul, okulunkiler }) =>
      [...grupla(okulunkiler, ({ sinif }) => sinif)]
        .toSorted(([a], [b]) => dogalKarsilastir(a, b))
        .map(([sinif, sinifin]) => ({
          sinif,
          ogrenciler: sinifin,
          ...(gruplar.length > 1 && { okul }),
        })),
    )
}

/** Answers their names, in the same order. */
const SinifAdlariPenceresi = observer(
  ({
    arguman: siniflar,
    cevapla,
    kapat,
  }: EkranOzellikleri<readonly OkulSinifi[], readonly string[]>) => {
    // Starts from the present names, so a field that is left alone answers with the old one.
    const [adlar, setAdlar] = useState<readonly string[]>(() => siniflar.map(({ sinif }) => sinif))
    return (
      <Pencere
        baslik={yazi('itemGuncelle', 'sinif')}
        kapat={kapat}
        gonder={() => cevapla(adlar)}
        dugmeler={[{ metin: yazi('iptal'), bas: kapat }, { metin: yazi('guncelle') }]}
      >
        <Stack sx={{ gap: 2, paddingTop: 1 }}>
          {siniflar.map(({ okul, sinif }, sira) => (
            <Stack key={sira} sx={{ gap: 2 }}>
              {okul !== siniflar[sira - 1]?.okul && (
                <Typography variant="subtitle2">{okul}</Typography>
              )}
              <TextField
                fullWidth
                label={<bdi>{sinif || yazi('yok')}</bdi>}
                value={adlar[sira]}
                onChange={olay => setAdlar(adlar.with(sira, olay.target.value))}
                slotProps={{
                  htmlInput: {
                    'aria-label': [okul, sinif || yazi('yok')].filter(Boolean).join(' '),
                  },
                }}
              />
            </Stack>
          ))}
        </Stack>
      </Pencere>
    )
  },
)

/** Lets the teacher rename the classes of these students. Answers the students that changed, as stored. */
export async function sinifAdlariniGuncelle(
  ogrenciler: readonly Ogrenci[],
): Promise<readonly Ogrenci[]> {
  // Stops before a window without fields would open.
  if (ogrenciler.length === 0) {
    uyariGoster(yazi('itemBulunmuyor', 'okul'))
    return []
  }
  const siniflar = await okulSiniflariniBul(ogrenciler)
  const adlar = await pencereAc(SinifAdlariPenceresi, siniflar)
  // A window closed without an answer leaves all names as they are.
  if (!adlar) return []
  // Names are compared after trimming: " 9-B " typed for 9-B yields an empty list, which flatMap
  // drops, so those students are neither written nor answered.
  const degisenler = siniflar.flatMap(({ sinif, ogrenciler }, sira) => {
    const yeni = adlar[sira]!.trim()
    return yeni === sinif ? [] : { sinif: yeni, id: ogrenciler.map(({ id }) => id) }
  })
  // The ids were collected before any write, so two classes can swap names: no student is caught
  // by both renames.
  const toplu = new Toplu()
  for (const { sinif, id } of degisenler) await db.ogrenciler.degistir(id, { sinif }, toplu)
  await toplu.uygula()
  olumluMesajGoster(yazi('itemGuncellendi', 'siniflar'))
  // Read only after the batch is applied, or the old names would come back.
  return db.ogrenciler.sorgula({ id: degisenler.flatMap(({ id }) => id) })
}

/** Offers to shorten long class names. Answers the students that changed, as stored. */
export async function sinifAdlariniKontrolEt(
  ogrenciler: readonly Ogrenci[],
): Promise<readonly Ogrenci[]> {
  // 0 means that the check is on; the 1 written below turns it off.
  const denetlenir = sinifAdiUzunlukKontrolu.oku() === 0
  // One long name is enough: 11-FEN has 6 characters and leads to the question, 11-AB has 5 and
  // doesn't.
  if (!denetlenir || !ogrenciler.some(({ sinif }) => sinif.length >= UZUN)) return []
  const guncellenir = await onayIste({
    mesaj: yazi('sinifUzunAdGuncellemekIstermisiniz'),
    onayMetni: yazi('evet'),
  })
  if (guncellenir) return sinifAdlariniGuncelle(ogrenciler)
  // Reached only when renaming was declined. Declining this too leaves the setting at 0, so the
  // next check asks again.
  const kapatilir = await onayIste({
    mesaj: yazi('buAyariGeciciDevreDisiBirakAciklama'),
    onayMetni: yazi('devreDisiBirak'),
  })
  if (kapatilir) sinifAdiUzunlukKontrolu.yaz(1)
  return []
}
