/*
 * Keeps the record of what was sent for one exam. `yukle` fills `kayitlar` from the database,
 * `dizin` groups them by way and recipient, and `bul` looks up in that index. `ekle` stores new
 * entries first and then appends them, so whoever observes `bul` sees them without loading again.
 */
import { makeAutoObservable, runInAction } from 'mobx'
import { grupla } from '../common/grupla'
import { uyariDialogGoster } from '../common/sorular/onayDialog'
import * as db from '../db/kayitlar'
import { simdi } from '../db/veriDegisiklikServis'
import { yazi } from '../i18n/metinler'
import { tarihMetni } from '../i18n/tarih'
import { yeniKayit } from '../model/tablo'
import { type SmsGonderim, smsGonderimTablosu } from '../model/tablolar'
import type { TelefonType } from './taraflar'

/** How a result left the app. A text belongs to its phone number, a sheet to its paper. These places are stored. */
const gonderimTurleri = {
  sms: 1,
  whatsapp: 2,
  paylasim: 3,
  whatsappAnne: 5,
  whatsappBaba: 6,
  whatsappOgrenci: 7,
} as const
export type GonderimTuru = keyof typeof gonderimTurleri

/** By which way a sheet goes to each of a family. */
export const SOHBETLER = {
  anne: 'whatsappAnne',
  baba: 'whatsappBaba',
  ogrenci: 'whatsappOgrenci',
} as const satisfies Record<TelefonType, GonderimTuru>

/**
 * The key of the index. The blank keeps the parts apart, and numbers and texts come out the same:
 * recipient 42 and "42" under type 5 both give "5 42".
 */
const yeri = (gonderimType: number, alici: string | number) => `${gonderimType} ${alici}`

/** What was sent of an exam. */
export class Gonderimler {
  kayitlar: readonly SmsGonderim[] = []
  constructor(readonly sinavId: number) {
    // With `deep: false` MobX notices a new array but not a push into the old one, so `kayitlar`
    // must be replaced. `autoBind` lets the methods be handed on as callbacks.
    makeAutoObservable(this, { sinavId: false }, { deep: false, autoBind: true })
  }
  async yukle(): Promise<void> {
    const kayitlar = await db.smsGonderimleri.sinavSmsGonderimleriGetir(this.sinavId)
    // After an await the code no longer runs inside the action MobX made of this method, so the
    // change needs one of its own.
    runInAction(() => {
      this.kayitlar = kayitlar
    })
  }
  get dizin(): ReadonlyMap<string, readonly SmsGonderim[]> {
    return grupla(this.kayitlar, ({ gonderimType, alici }) => yeri(gonderimType, alici))
  }
  bul(tur: GonderimTuru, alici: string | number): readonly SmsGonderim[] {
    return this.dizin.get(yeri(gonderimTurleri[tur], alici)) ?? []
  }
  /**
   * Makes one entry for each recipient, all of the same way. The recipient is stored as text,
   * whether it was a phone number or an id. If the database fails, the list in memory stays as it
   * was.
   */
  async ekle(tur: GonderimTuru, ...alicilar: readonly (string | number)[]): Promise<void> {
    const eklenenler = await db.smsGonderimleri.ekleListe(
      alicilar.map(alici =>
        yeniKayit(smsGonderimTablosu, {
          sinavId: this.sinavId,
          alici: `${alici}`,
          gonderimType: gonderimTurleri[tur],
          islemTarihi: simdi(),
        }),
      ),
    )
    runInAction(() => {
      this.kayitlar = [...this.kayitlar, ...eklenenler]
    })
  }
}

/** Tells when something was sent, the last time first. */
export async function gonderimGecmisiniGoster(gonderimler: readonly SmsGonderim[]): Promise<void> {
  // `map` has made a new array already, so sorting in place leaves the caller's list in its order.
  const zamanlar = gonderimler.map(({ islemTarihi }) => islemTarihi).sort((a, b) => b - a)
  await uyariDialogGoster(
    zamanlar.map(zaman => tarihMetni(zaman, true)).join('\n'),
    yazi('itemTarihi', 'islem'),
  )
}
