import { Stack, TextField } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { olumluMesajGoster, uyariGoster } from '../common/bildirimler'
import { type EkranOzellikleri, pencereAc } from '../common/gezgin'
import { grupla } from '../common/grupla'
import { onayIste } from '../common/onayDialog'
import { Pencere } from '../common/Pencere'
import { Toplu } from '../db/dbTablo'
import { ogrenciler as ogrenciDeposu } from '../db/kayitlar'
import { yazi } from '../i18n/metinler'
import { dogalKarsilastir } from '../i18n/siralama'
import type { Ogrenci } from '../model/tablolar'
import { sinifAdiUzunlukKontrolu } from './ogrenciListesi/ogrenciListesiAyarlari'

/** Class names of this length don't fit on a form. */
const UZUN = 6

/** The classes that these students are in, as a person would list them: 9-A before 10-A. */
export const siniflariBul = (ogrenciler: readonly Ogrenci[]): string[] =>
  [...new Set(ogrenciler.map(ogrenci => ogrenci.sinif))].sort(dogalKarsilastir)

const idleri = (ogrenciler: readonly Ogrenci[]) => ogrenciler.map(({ id }) => id)

/** New names by old ones. */
type SinifAdlari = ReadonlyMap<string, string>

const SinifAdlariPenceresi = observer(
  ({ arguman: siniflar, cevapla, kapat }: EkranOzellikleri<readonly string[], SinifAdlari>) => {
    const [adlar, setAdlar] = useState<SinifAdlari>(() => new Map(siniflar.map(ad => [ad, ad])))
    return (
      <Pencere
        baslik={yazi('itemGuncelle', 'sinif')}
        kapat={kapat}
        gonder={() => cevapla(adlar)}
        dugmeler={[{ metin: yazi('iptal'), bas: kapat }, { metin: yazi('guncelle') }]}
      >
        <Stack sx={{ gap: 2, paddingTop: 1 }}>
          {siniflar.map(sinif => (
            <TextField
              key={sinif}
              fullWidth
              label={sinif || yazi('yok')}
              value={adlar.get(sinif)}
              onChange={olay => setAdlar(new Map(adlar).set(sinif, olay.target.value))}
            />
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
  if (ogrenciler.length === 0) {
    uyariGoster(yazi('itemBulunmuyor', 'okul'))
    return []
  }
  const adlar = await pencereAc(SinifAdlariPenceresi, siniflariBul(ogrenciler))
  if (!adlar) return []
  const yeniAdi = ({ sinif }: Ogrenci) => adlar.get(sinif)!.trim()
  const degisenler = ogrenciler.filter(ogrenci => yeniAdi(ogrenci) !== ogrenci.sinif)
  const toplu = new Toplu()
  for (const [sinif, sinifin] of grupla(degisenler, yeniAdi))
    await ogrenciDeposu.degistir(idleri(sinifin), { sinif }, toplu)
  await toplu.uygula()
  olumluMesajGoster(yazi('itemGuncellendi', 'siniflar'))
  return ogrenciDeposu.sorgula({ id: idleri(degisenler) })
}

/** Offers to shorten long class names. Answers the students that changed, as stored. */
export async function sinifAdlariniKontrolEt(
  ogrenciler: readonly Ogrenci[],
): Promise<readonly Ogrenci[]> {
  const denetlenir = sinifAdiUzunlukKontrolu.oku() === 0
  if (!denetlenir || !ogrenciler.some(({ sinif }) => sinif.length >= UZUN)) return []
  const guncellenir = await onayIste({
    mesaj: yazi('sinifUzunAdGuncellemekIstermisiniz'),
    onayMetni: yazi('evet'),
  })
  if (guncellenir) return sinifAdlariniGuncelle(ogrenciler)
  const kapatilir = await onayIste({
    mesaj: yazi('buAyariGeciciDevreDisiBirakAciklama'),
    onayMetni: yazi('devreDisiBirak'),
  })
  if (kapatilir) sinifAdiUzunlukKontrolu.yaz(1)
  return []
}
