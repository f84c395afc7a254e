import { Cevap, sahteSunucuBaslat } from './sahteSunucu'

/** By the provider's own book: number and letter. What stands here may not come as it is. */
const HARFLER = new Map(
  `01@ 02£ 03$ 05€ 14_ 26! 27' 28# 30% 31& 33( 34) 35* 36+ 38- 39/ 40: 41; 42< 43= 44> 45? 46{ 47} 49~ 51^ 62ö 63ü
   64ç 65ş 66ğ 67ı 68Ö 69Ü 70Ç 71Ş 72İ 73Ğ`
    .split(/\s+/)
    .map(satir => [satir.slice(0, 2), satir.slice(2)]),
)

export interface GelenSms {
  readonly telefon: string
  readonly mesaj: string
}
const HESAP = { kno: '4711', kulad: 'okul', sifre: ' gizli&1 ', gonderen: 'OKULUM' }

class Ret extends Error {}

/** Takes the elements of a text in their order. Anything else in it is refused. */
function ogeleriOku(metin: string, ...adlar: readonly string[]): string[] {
  const kalip = adlar.map(ad => `<${ad}>([^]*?)</${ad}>`).join('')
  const bulunan = new RegExp(`^${kalip}$`).exec(metin)
  if (!bulunan) throw new Ret(`Beklenen ${adlar}`)
  return bulunan.slice(1)
}

function mesajiCoz(mesaj: string): string {
  const kodsuz = mesaj.replace(/\|\d\d\|/g, '')
  const kodlanmali = [...HARFLER.values()].find(harf => kodsuz.includes(harf))
  if (kodlanmali) throw new Ret(`Kodlanmamis ${kodlanmali}`)
  return mesaj.replace(/\|(\d\d)\|/g, (_, no) => HARFLER.get(no) ?? `|${no}|`)
}

function istegiOku(govde: string): GelenSms[] {
  const [sms] = ogeleriOku(govde.replace(/^data=/, ''), 'sms')
  const [kno, kulad, sifre, tur, gonderen, mesajlar] = ogeleriOku(
    sms!,
    ...['kno', 'kulad', 'sifre', 'tur', 'gonderen', 'telmesajlar'],
  )
  if (tur !== 'Turkce') throw new Ret('Tur')
  if (JSON.stringify({ kno, kulad, sifre, gonderen }) !== JSON.stringify(HESAP))
    throw new Ret('Kullanıcı bilgileri hatalı')
  return mesajlar!.split(/(?=<telmesaj>)/).map(parca => {
    const [telefon, mesaj] = ogeleriOku(ogeleriOku(parca, 'telmesaj')[0]!, 'tel', 'mesaj')
    if (!/^\d+$/.test(telefon!)) throw new Ret('Telefon')
    return { telefon: telefon!, mesaj: mesajiCoz(mesaj!) }
  })
}

/**
 * Stands in for the SMS provider, with one account. `gelenler` are the messages that families have by now. It takes as
 * many as there is money for.
 */
export async function sahteGuvenSmsBaslat() {
  const gelenler: GelenSms[] = []
  const hesapDurumu = { kalanSms: Number.POSITIVE_INFINITY }
  const sunucu = await sahteSunucuBaslat({
    'POST /panel/smsgonderNNpost.php': ({ govde }) => {
      try {
        const yeniler = istegiOku(`${govde}`).slice(0, hesapDurumu.kalanSms)
        if (yeniler.length === 0) throw new Ret('Yetersiz bakiye')
        hesapDurumu.kalanSms -= yeniler.length
        gelenler.push(...yeniler)
        return new Cevap({ govde: `1:77:Gönderildi:${yeniler.length}:${yeniler.length * 0.25}` })
      } catch (hata) {
        if (!(hata instanceof Ret)) throw hata
        return new Cevap({ govde: `2:${hata.message}` })
      }
    },
  })
  return { ...sunucu, gelenler, hesap: HESAP, hesapDurumu }
}
