/*
 * Turns the selected records into one: checks that there are at least two, asks for a yes, asks
 * for a name, and then hands both the records and the name to the definition's `uygula`. Leaving
 * either dialog ends the command before anything is changed.
 */
import { ilkHata } from '../common/alanlar/dogrulama'
import { metinOku } from '../common/ayarlar/katalog'
import { komut } from '../common/komut'
import { olumluMesajGoster, uyariGoster } from '../common/sorular/bildirimler'
import { metinGirisDialogGoster } from '../common/sorular/girisDialog'
import { onayIste } from '../common/sorular/onayDialog'
import { yazi } from '../i18n/metinler'
import type { KayitListe } from './KayitListe'
import type { BirlestirmeTanimi, ListeKaydi } from './kayitListeTanimi'

/** Makes one record of those that are selected, under a name that is asked for. */
export const kayitlariBirlestir = <K extends ListeKaydi>(
  liste: KayitListe<K>,
  { metin, soru, dogrula, uygula }: BirlestirmeTanimi<K>,
): Promise<void> =>
  komut('KayitListe->birlestir', async () => {
    const { oge, adlar, seciliKayitlar } = liste
    const [ilk, ...digerleri] = seciliKayitlar
    // No selection leaves `ilk` undefined and a single one leaves `digerleri` empty; both end
    // here. Past this line the first record is known to exist, which lets `uygula` get a list that
    // has at least one element.
    if (!ilk || digerleri.length === 0) return uyariGoster(yazi('enAzAdetItemSecmelisiniz', 2, oge))
    const onaylandi = await onayIste({
      baslik: metinOku(metin),
      mesaj: [await soru(seciliKayitlar), yazi('devamEtmekIstediginizdenEminMisiniz')]
        .filter(Boolean)
        .join('\n\n'),
      kayitlar: seciliKayitlar.map(liste.ozet),
      onayMetni: yazi('devamEt'),
    })
    if (!onaylandi) return
    // The names of the merged records are free again.
    const alinanlar = new Set(
      [...adlar].flatMap(([k, ad]) => (seciliKayitlar.includes(k) ? [] : ad)),
    )
    // With records A, B and C, of which A and B are selected, `alinanlar` holds C's name alone, so
    // typing A's name passes.
    const ad = await metinGirisDialogGoster({
      baslik: yazi('ad'),
      etiket: yazi('itemAd', oge),
      dogrula: ilkHata(dogrula, yazilan =>
        alinanlar.has(yazilan!.trim()) ? yazi('itemZatenMevcut', { aynen: yazilan! }) : undefined,
      ),
    })
    if (!ad) return
    await uygula([ilk, ...digerleri], ad)
    // Reached only when `uygula` has succeeded: if it throws, the selection stays and the same
    // merge can be tried again.
    liste.secimleriKaldir()
    olumluMesajGoster(yazi('islemTamamlandi'))
  })
