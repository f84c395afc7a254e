import { untracked } from 'mobx'
import { EN_BUYUK_ID, idOlabilirMi, idSeridi, SERIT_SAYISI } from '../model/bicimler'
import { uygulamaAyari } from '../store/ayar'

const rastgele = (n: number) => Math.floor(Math.random() * n)

/** Up to here this phone may have given ids, also to records that are gone. Its last three digits are the lane. */
const verilenSonId = uygulamaAyari(67, rastgele(SERIT_SAYISI))
const seritim = () => idSeridi(untracked(verilenSonId.oku))

/** The first id from here on that lies in this lane. */
const seritteki = (serit: number, enAz: number) =>
  enAz + ((serit + SERIT_SAYISI - idSeridi(enAz)) % SERIT_SAYISI)

/** The largest one that is known. */
let sonId = 0
let verilen = 0

/** Ids that are in use already are never given again, also when the phone's clock was set back. */
export function idKullanildi(id: number): void {
  if (!Number.isSafeInteger(id) || (id > sonId && !idOlabilirMi(id)))
    throw new TypeError(`${id} can't be an id`)
  sonId = Math.max(sonId, id)
}

/** An older version of the app, on another phone, gives the time as it is, in any lane. So far ahead none meets these. */
const ONDE = 86_400_000
/** So many are left for new ones above what came from outside, or they begin anew somewhere below. */
const ID_PAYI = 2 ** 40
const bosYer = () => Math.floor((EN_BUYUK_ID / 4) * (1 + Math.random()))

/** The id of a new record. Forms and copies need theirs before anything is stored. */
export function yeniKayitId(): number {
  const enAz = sonId < EN_BUYUK_ID - ID_PAYI ? Math.max(Date.now() + ONDE, sonId + 1) : bosYer()
  verilen = seritteki(seritim(), enAz)
  sonId = verilen
  return verilen
}

/** It is noted ahead, and so not with every paper. */
const SONRAKILER = 100 * SERIT_SAYISI

export const kayitIdleri = {
  /** To be called with the largest id in a file. */
  baslat(enBuyukId: number): void {
    sonId = Math.max(sonId, enBuyukId, verilenSonId.oku())
  },
  /** To be called once they are stored: after a restart nothing else tells of those that were deleted since. */
  kaydet(): void {
    if (verilen > verilenSonId.oku()) verilenSonId.yaz(seritteki(seritim(), verilen + SONRAKILER))
  },
  get serit(): number {
    return seritim()
  },
  /** Once another phone is seen in it. */
  seridiBirak(): void {
    this.seridiSec(seritim() + 1 + rastgele(SERIT_SAYISI - 1))
  },
  /** By the phone's number at the service, two rarely share one before they have seen each other's records. */
  seridiSec(no: number): void {
    verilenSonId.yaz(seritteki(idSeridi(no), verilenSonId.oku()))
  },
}
