/*
 * Checks students' accounts, creates them and renews their passwords through the service. The
 * three public operations only describe themselves as an `Islem`, and `#yap` runs them in one
 * fixed order: part the students by address, check the session, ask for consent, send, read the
 * answer, store what changed, show the outcome. An `Iptal` or `Uyari` thrown before the request
 * keeps it from being sent. How accounts are stored is up to the function given to the
 * constructor; `hesaplariKaydet` does it for students in the database.
 */
import { ayniEpostaMi, epostaAnahtari, gecerliEpostaMi } from '../../common/alanlar/dogrulama'
import { grupla } from '../../common/grupla'
import { Iptal, Uyari } from '../../common/hatalar'
import { komut } from '../../common/komut'
import { olumluMesajGoster } from '../../common/sorular/bildirimler'
import {
  eminMisiniz,
  onayDialogGoster,
  onayIste,
  uyariDialogGoster,
} from '../../common/sorular/onayDialog'
import { Toplu } from '../../db/dbTablo'
import * as db from '../../db/kayitlar'
import { yazi } from '../../i18n/metinler'
import { uygulamaDilKodu } from '../../i18n/yerel'
import type { Ogrenci } from '../../model/tablolar'
import { oturumKontrolEt } from '../../service/hesap/oturumKontrolEt'
import { islemler } from '../../service/istemci/islemler'
import { islemIstegi } from '../../service/istemci/istemci'
import { emailTekrariniGoster } from '../ogrenciForm/ogrenciTekrarlari'
import { hesapListeleriniGoster } from './hesapListeleri'
import {
  type HesapDurumu,
  type HesapIslemi,
  type HesapliOgrenci,
  type HesapSonuclari,
  hesapCevabiniOku,
} from './hesapSonuclari'
import { uygulamaBilgisiPaylas, ZORVIK } from './zorvik'

interface Islem {
  readonly ad: HesapIslemi
  readonly onay?: () => Promise<boolean>
  /**
   * Gets only students with a valid address, no two of whom share one.
   */
  readonly talep: (ogrenciler: readonly Ogrenci[]) => object
  /** What is said of a single student, by what became of his account. All else has failed. */
  readonly sozler: { readonly [D in HesapDurumu]?: (ogrenci: HesapliOgrenci) => unknown }
}

/** The service gives a password once: this window only goes when the teacher closes it. */
const hesabiGoster =
  (baslik: () => string) =>
  ({ email, sifre = '' }: HesapliOgrenci) =>
    onayDialogGoster({
      baslik: yazi('hesap'),
      mesaj: [baslik(), `${yazi('email')}\n${email}`, `${yazi('sifre')}\n${sifre}`].join('\n\n'),
      onayMetni: yazi('tamam'),
      iptalMetni: yazi('paylas'),
      iptalIslemi: () => uygulamaBilgisiPaylas(email, sifre),
      disariDokununcaKapat: false,
    })

/**
 * Makes a handler that looks up its text when it runs and throws it, so the `komut` around the
 * last step of `#yap` deals with it.
 */
const uyar = (metin: () => string) => () => {
  throw new Uyari(metin())
}

/**
 * Stores these accounts; answers the students. Who has got another address meanwhile is left out: the account belongs
 * to the one that was asked about.
 */
export async function hesaplariKaydet(ogrenciler: readonly Ogrenci[]): Promise<Ogrenci[]> {
  const idler = ogrenciler.map(({ id }) => id)
  // Read afresh, because the addresses in `ogrenciler` are those the service was asked about.
  const epostalar = new Map(
    (await db.ogrenciler.sorgula({ id: idler })).map(({ id, email }) => [id, email]),
  )
  const toplu = new Toplu()
  // A student who is no longer stored is compared with an empty address.
  for (const { id, email, hesapId } of ogrenciler)
    if (ayniEpostaMi(epostalar.get(id) ?? '', email))
      await db.ogrenciler.degistir(id, { hesapId }, toplu)
  await toplu.uygula()
  // Answers the rows as they now stand, also those of students who were left out above.
  return db.ogrenciler.sorgula({ id: idler })
}

/** Accounts of these students in the app in which they take exams. `sakla` takes those whose account is known now. */
export class OgrenciHesapController {
  readonly #ogrenciler
  readonly #sakla
  constructor(
    ogrenciler: readonly Ogrenci[],
    sakla: (ogrenciler: readonly Ogrenci[]) => Promise<void>,
  ) {
    this.#ogrenciler = ogrenciler
    this.#sakla = sakla
  }

  hesaplariDogrula = (): Promise<void> =>
    this.#yap({
      ad: 'ogrenciHesaplariniDogrula',
      talep: ogrenciler => ({ a: ogrenciler.map(({ email }) => email.trim()) }),
      sozler: {
        // By the time this is said, `#yap` has already passed on the account number that was
        // found.
        mevcut: () => olumluMesajGoster(yazi('hesapDogrulandi')),
        bulunamadi: uyar(() => yazi('itemBulunmuyor', 'hesap')),
      },
    })

  hesaplariOlustur = (): Promise<void> =>
    this.#yap({
      ad: 'ogrenciHesaplariOlustur',
      onay: () =>
        onayIste({
          mesaj: [
            yazi('zorvikHesapOlusturmaUyarisi', { aynen: ZORVIK }),
            yazi('emailiOgrenciKullaniyorOlmali'),
          ]
            .map(metin => `* ${metin}`)
            .join('\n\n'),
          onayMetni: yazi('olustur'),
        }),
      talep: ogrenciler => ({
        a: uygulamaDilKodu(),
        // The service makes the passwords.
        b: ogrenciler.map(({ adSoyad, email, telefonOgrenci }) => ({
          a: adSoyad,
          b: email.trim(),
          c: telefonOgrenci,
          d: '',
        })),
      }),
      sozler: {
        mevcut: uyar(() => yazi('itemZatenMevcut', 'hesap')),
        olusturuldu: hesabiGoster(() => yazi('hesapOlusturuldu')),
      },
    })

  sifreleriGuncelle = (): Promise<void> =>
    this.#yap({
      ad: 'ogrenciSifreleriniGuncelle',
      onay: () =>
        onayIste({
          mesaj: eminMisiniz(yazi('itemDegisecek', 'sifre')),
          onayMetni: yazi('devamEt'),
        }),
      // A `hesapId` of 0 turns into an empty array, which `flatMap` drops: 11, 12 and 0 are sent
      // as [11, 12]. `hesapCevabiniOku` reports the one left out as 'bulunamadi'.
      talep: ogrenciler => ({ a: ogrenciler.flatMap(({ hesapId }) => hesapId || []) }),
      sozler: {
        yetkisiz: uyar(() => yazi('sadeceKendiOlusturdugunuzHesaplaIslemYapilabilirsiniz')),
        bulunamadi: uyar(() => yazi('hesabiDogrulamadiniz')),
        yenilendi: hesabiGoster(() => yazi('itemGuncellendi', 'sifre')),
      },
    })

  async #yap({ ad, onay, talep, sozler }: Islem) {
    const sonuclar = await komut(
      `OgrenciHesap->${ad}`,
      async ({ sinyal }): Promise<HesapSonuclari> => {
        const { gecerli, ...digerleri } = await this.#secimiKontrolEt()
        // The session comes first, so nobody is asked to confirm something that can't be sent.
        if (!(await oturumKontrolEt()) || (onay && !(await onay()))) throw new Iptal()
        const cevap = await islemIstegi(islemler[ad], talep(gecerli), { iptal: sinyal })
        const gelenler = hesapCevabiniOku(ad, cevap, gecerli)
        // The groups left over are named after states of `HesapDurumu`, so their names serve as
        // keys of the result.
        const sorulmayanlar = Object.entries(digerleri) as [keyof typeof digerleri, Ogrenci[]][]
        // Empty groups stay out: a state in the map has at least one student. Below, the single
        // student is taken from the map without a check because of this.
        return new Map([...gelenler, ...sorulmayanlar.filter(([, { length }]) => length > 0)])
      },
      { iptalEdilebilir: true },
    )
    if (!sonuclar) return
    // Each by itself: with a full phone the passwords are still shown, and no cancel takes them away.
    await komut('OgrenciHesap->sakla', () => this.#hesaplariSakla(sonuclar))
    await komut('OgrenciHesap->goster', async calisma => {
      if (this.#ogrenciler.length > 1) return hesapListeleriniGoster(sonuclar, calisma)
      // A single student gets this far only with a valid address, so the map has one state with
      // one student in it, such as 'olusturuldu' with Ali.
      const [[durum, [ogrenci]]] = [...sonuclar] as [[HesapDurumu, [HesapliOgrenci]]]
      // A state without words of its own, such as 'basarisiz', gets the general message of
      // failure.
      await (sozler[durum] ?? uyar(() => yazi('islemGerceklestirilemedi')))(ogrenci)
    })
  }

  async #hesaplariSakla(sonuclar: HesapSonuclari) {
    const eskiler = new Map(this.#ogrenciler.map(({ id, hesapId }) => [id, hesapId]))
    // Only a changed account number is worth storing: 0 that became 900 is kept, while a new
    // password for the same account stores nothing. The password is taken off here, before the
    // students are handed on.
    const degisenler = [...sonuclar.values()]
      .flat()
      .filter(({ id, hesapId }) => hesapId !== eskiler.get(id))
      .map(({ sifre, ...ogrenci }) => ogrenci)
    if (degisenler.length > 0) await this.#sakla(degisenler)
  }

  /** Parts the students by their addresses. Goes on only when there is one to ask about, and none stands twice. */
  async #secimiKontrolEt() {
    const ogrenciler = this.#ogrenciler
    if (ogrenciler.length === 0) {
      const nasil = [
        yazi('ogrencileriUzerineUzunBasarakSecebilirsiniz'),
        yazi('menuAltindanTumunuDeSecebilirsiniz'),
      ]
      await uyariDialogGoster(nasil.join('\n\n'), yazi('itemSecmediniz', 'ogrenci'))
      throw new Iptal()
    }
    // An address of nothing but spaces counts as none.
    const epostalilar = ogrenciler.filter(({ email }) => email.trim())
    // Compared before validity is looked at, so two equal addresses stop the run even when they
    // are invalid. Answers are matched to students by address, and a shared one would give both
    // the same account.
    const ayniAdresliler = grupla(epostalilar, ({ email }) => epostaAnahtari(email))
    const tekrar = [...ayniAdresliler.values()].find(({ length }) => length > 1)
    if (tekrar) {
      await emailTekrariniGoster(tekrar)
      throw new Iptal()
    }
    const gecerli = epostalilar.filter(({ email }) => gecerliEpostaMi(email.trim()))
    if (gecerli.length > 0)
      return {
        gecerli,
        gecersizEposta: epostalilar.filter(ogrenci => !gecerli.includes(ogrenci)),
        epostasiz: ogrenciler.filter(ogrenci => !epostalilar.includes(ogrenci)),
      }
    // Holds for a single student with an invalid address and for one with none.
    if (ogrenciler.length === 1) throw new Uyari(yazi('emailAdresiGecerliDegil'))
    await uyariDialogGoster(
      yazi('ogrencilereZorvikEmailAdresiGirin', { aynen: ZORVIK }),
      yazi('itemBulunmuyor', 'email'),
    )
    throw new Iptal()
  }
}
