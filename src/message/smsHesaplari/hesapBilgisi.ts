import { smsHesaplari } from '../../db/kayitlar'
import type { SmsHesap } from '../../model/tablolar'
import { kasa } from '../../platform/kasa'

/** The one provider there is. */
export const GUVEN_SMS = 1

/** What the provider asks for. */
export interface SmsHesapBilgi {
  /** The number of the customer. */
  readonly kno: string
  readonly kulad: string
  readonly sifre: string
  /** The name that families see. */
  readonly gonderen: string
}
export const BOS_BILGI: SmsHesapBilgi = { kno: '', kulad: '', sifre: '', gonderen: '' }

export const bilgiyiSifrele = ({ kno, kulad, sifre, gonderen }: SmsHesapBilgi): Promise<string> =>
  kasa.sifrele(JSON.stringify({ a: kno, b: kulad, c: sifre, d: gonderen }))

/** Nothing for what another phone has written. */
export async function bilgiyiCoz({
  bilgi,
}: Pick<SmsHesap, 'bilgi'>): Promise<SmsHesapBilgi | undefined> {
  const metin = await kasa.coz(bilgi)
  if (metin === undefined) return undefined
  const { a: kno = '', b: kulad = '', c: sifre = '', d: gonderen = '' } = JSON.parse(metin)
  return { kno, kulad, sifre, gonderen }
}

/** `bilgi` is empty where this phone can't read it, as after a restore: then the teacher enters it anew. */
export const smsHesaplariGetir = async (): Promise<SmsHesap[]> =>
  Promise.all(
    (await smsHesaplari.sorgula()).map(async hesap =>
      (await bilgiyiCoz(hesap)) ? hesap : { ...hesap, bilgi: '' },
    ),
  )
