/*
 * Draws the bookmark's box into e-Okul's page and brings scores into the page's fields. They come
 * from the app's link or from pasted text, and both end in the same method: it settles the column,
 * has a plan made that touches nothing, writes what needs no question and lists the rest with
 * checkboxes. A status line and a body below it are the shared state; the steps of this work
 * replace the body, so what was offered before is gone. Saving is left to the teacher.
 */
import {
  notSutunlari,
  type PuanPlani,
  puanMetniniOku,
  puanPlaniYap,
  puanYaz,
  type Sutun,
  sinifListesiMetni,
  type Yazilacak,
} from './notSayfasi'
import type { AktarilacakPuan, PuanSonucu } from './protokol'

/**
 * The max-height of 45vh goes with the 50vh of padding that the constructor gives the page: a
 * panel taller than that could cover the page's end even when it is scrolled all the way down.
 */
const STIL = `
:host{all:initial}
.panel{position:fixed;z-index:2147483647;left:8px;right:8px;bottom:8px;max-width:420px;max-height:45vh;margin:auto;box-sizing:border-box;display:flex;flex-direction:column;background:#fff;color:#1a1c22;border:1px solid #295acd;border-radius:12px;box-shadow:0 4px 20px #0005;font:16px/1.4 system-ui,sans-serif}
.panel.ustte{bottom:auto;top:8px}
header{display:flex;align-items:center;background:#295acd;color:#fff;border-radius:11px 11px 0 0;padding-left:12px}
header b{flex:1}
header button{border:0;background:none;color:#fff}
main{overflow:auto;padding:8px 12px}
p{margin:4px 0;overflow-wrap:anywhere}
button{font:inherit;min-height:44px;min-width:44px;margin:4px 4px 4px 0;padding:4px 12px;border:1px solid #295acd;border-radius:22px;background:#fff;color:#295acd;cursor:pointer}
button.dolu{background:#295acd;color:#fff}
label{display:flex;gap:8px;align-items:center;min-height:44px}
input{width:22px;height:22px;flex:none}
textarea{box-sizing:border-box;width:100%;height:72px;font:inherit}
:focus-visible{outline:3px solid #f5820c}
@media(prefers-color-scheme:dark){.panel,button{background:#23252d;color:#eceef5}button{border-color:#8fb0ff}}
`

/** An element with a text or others in it: nothing from the page is ever read as HTML. */
function oge<A extends keyof HTMLElementTagNameMap>(
  ad: A,
  icerik: string | readonly Node[] = [],
  ozellikler: Partial<HTMLElementTagNameMap[A]> = {},
): HTMLElementTagNameMap[A] {
  const yeni = Object.assign(document.createElement(ad), ozellikler)
  yeni.append(...(typeof icerik === 'string' ? [icerik] : icerik))
  return yeni
}
const dugme = (metin: string, onclick: () => unknown, dolu = false) =>
  oge('button', metin, { onclick, type: 'button', className: dolu ? 'dolu' : '' })

/**
 * An empty group gives no element at all, so callers can spread the result. One locked row gives
 * "Kilitli (1): 10 Efe Su".
 */
const sayili = (baslik: string, kimler: readonly string[]) =>
  kimler.length > 0 ? [oge('p', `${baslik} (${kimler.length}): ${kimler.join(', ')}`)] : []

/** What the bookmark shows on e-Okul's page. */
export class Panel {
  readonly #kok = document.createElement('velmora-panel')
  readonly #durum = oge('p', '', { role: 'status' })
  readonly #govde = oge('div')
  /**
   * Read before the constructor sets its own padding, so that kaldir can put the page's value
   * back.
   */
  readonly #eskiBosluk = document.documentElement.style.paddingBottom

  constructor(kapandi: () => void) {
    const golge = this.#kok.attachShadow({ mode: 'closed' })
    // The page may refuse styles that stand in elements.
    const stil = new CSSStyleSheet()
    stil.replaceSync(STIL)
    golge.adoptedStyleSheets = [stil]
    const kapat = () => {
      this.kaldir()
      kapandi()
    }
    // panel is declared further down; that works because this function first runs on a click, when
    // it has its value.
    const tasi = dugme('⇅', () => panel.classList.toggle('ustte'))
    tasi.ariaLabel = 'Paneli taşı'
    const kapatici = dugme('✕', kapat)
    kapatici.ariaLabel = 'Kapat'
    const panel = oge(
      'section',
      [
        oge('header', [oge('b', 'Velmora'), tasi, kapatici]),
        oge('main', [this.#durum, this.#govde]),
      ],
      { className: 'panel', ariaLabel: 'Velmora' },
    )
    golge.append(panel)
    document.body.append(this.#kok)
    // All of the page can be moved out from under it, with the button that saves.
    document.documentElement.style.paddingBottom = '50vh'
    this.elleYap()
  }
  kaldir(): void {
    this.#kok.remove()
    document.documentElement.style.paddingBottom = this.#eskiBosluk
  }
  durumYaz(metin: string): void {
    this.#durum.textContent = metin
  }
  #goster(...ogeler: readonly Node[]) {
    this.#govde.replaceChildren(...ogeler)
  }

  /** For an app on another device: class list and scores go as texts. */
  elleYap(): void {
    const metin = oge('textarea', '', {
      ariaLabel: 'Puanlar',
      placeholder: 'Kopyaladığınız puanları buraya yapıştırın',
    })
    const sinif = sinifListesiMetni(document)
    const yaz = () => {
      const puanlar = puanMetniniOku(metin.value)
      if (puanlar) void this.puanlariYaz(puanlar)
      else this.durumYaz('Bu metin Velmora’nın puan listesi değil')
    }
    // The text area is the same element throughout. When the text is refused only the status
    // changes, so what was pasted stays there to be corrected.
    const yapistir = () => {
      this.#goster(metin, dugme('Puanları Yaz', yaz, true))
      metin.focus()
    }
    if (sinif === 'null') this.#goster()
    else
      this.#goster(
        dugme('Sınıfı Kopyala', () => this.#kopyala(sinif)),
        dugme('Puan Yapıştır', yapistir),
      )
  }
  async #kopyala(metin: string) {
    try {
      await navigator.clipboard.writeText(metin)
      this.durumYaz('Sınıf listesi kopyalandı. Velmora’da yapıştırın')
    } catch {
      // The browser may deny the clipboard. The text is then shown and selected for copying by
      // hand; it has to be in the panel before select() can take effect.
      const alan = oge('textarea', metin, { readOnly: true })
      this.#goster(alan)
      alan.select()
      this.durumYaz('Bu metni kopyalayın')
    }
  }
  /**
   * Put in front of what the body shows, so the ways by hand stay within reach. A click here lets
   * the browser open a window that it blocked before.
   */
  baglantiDugmesi(bas: () => void): void {
    this.#govde.prepend(dugme('Velmora’ya Bağlan', bas, true))
  }

  /** Writes what is certain, and asks about the rest. Where there are several columns, it first asks which one. */
  async puanlariYaz(puanlar: readonly AktarilacakPuan[]): Promise<PuanSonucu> {
    const sutunlar = notSutunlari(document)
    const sutun = sutunlar.length > 1 ? await this.#sutunSor(sutunlar) : sutunlar[0]
    if (!sutun) {
      this.durumYaz('Bu sayfada not girilecek alan bulunamadı. Sınıfı ve dersi seçip listeleyin')
      return { yazilan: 0, bekleyen: 0 }
    }
    // Made after the wait for a column, so it sees the fields as they are at that moment.
    const plan = puanPlaniYap(document, sutun, puanlar)
    const kesinler = plan.yazilacaklar.filter(({ soru }) => !soru)
    const sorulacaklar = plan.yazilacaklar.filter(({ soru }) => soru)
    // The answer doesn't wait for the teacher's yes. With 20 entries, 3 of them with a question
    // and one of the other 17 refused by the page, it is 16 written and 3 waiting; what is ticked
    // later shows in the panel alone.
    return { yazilan: this.#yaz(plan, kesinler, sorulacaklar), bekleyen: sorulacaklar.length }
  }
  #sutunSor(sutunlar: readonly Sutun[]) {
    this.durumYaz('Puanlar hangi sütuna yazılsın?')
    // Stays pending until one of the column buttons is clicked.
    return new Promise<Sutun>(sec =>
      this.#goster(...sutunlar.map(sutun => dugme(sutun.baslik, () => sec(sutun)))),
    )
  }
  /** Writes these, and shows what has become of all. Answers how many stand on the page. */
  #yaz(
    plan: PuanPlani,
    yazilacaklar: readonly Yazilacak[],
    sorulacaklar: readonly Yazilacak[],
    onceki = { yazilan: 0, yazilamayanlar: [] as readonly string[] },
  ): number {
    // This filter does the writing: puanYaz fills each field and answers false where the score
    // didn't stay, and those names are kept.
    const yeniler = yazilacaklar.filter(yazilacak => !puanYaz(yazilacak)).map(({ kim }) => kim)
    // Counts on over the rounds: after 16 written, two more ticked and accepted give 16 + 2 - 0 =
    // 18.
    const yazilan = onceki.yazilan + yazilacaklar.length - yeniler.length
    const yazilamayanlar = [...onceki.yazilamayanlar, ...yeniler]
    this.durumYaz(`${yazilan} puan yazıldı. Kontrol edip e-Okul’da siz kaydedin`)
    const satirlar = sorulacaklar.map(yazilacak => ({
      yazilacak,
      kutu: oge('input', '', { type: 'checkbox' }),
    }))
    // Starts the next round: ticked entries are written, and the others come back as questions
    // with new, empty boxes. The totals so far go along, or the status would count the last round
    // alone.
    const yaz = () => {
      const secilenler = satirlar.filter(({ kutu }) => kutu.checked)
      const kalanlar = satirlar.filter(({ kutu }) => !kutu.checked)
      const [yazilacak, sorulacak] = [secilenler, kalanlar].map(l => l.map(s => s.yazilacak))
      this.#yaz(plan, yazilacak!, sorulacak!, { yazilan, yazilamayanlar })
    }
    // The groups taken from the plan stay as they were when it was made; what changes between
    // rounds is the questions and the refused names.
    this.#goster(
      ...(satirlar.length > 0
        ? [
            oge('p', 'Bunlar siz seçmeden yazılmaz:'),
            ...satirlar.map(({ yazilacak, kutu }) =>
              oge('label', [kutu, oge('span', yazilacak.soru)]),
            ),
            dugme('Seçilenleri Yaz', yaz, true),
          ]
        : []),
      ...sayili('Sayfa kabul etmedi', yazilamayanlar),
      ...(plan.ayni > 0 ? [oge('p', `Zaten yazılı: ${plan.ayni}`)] : []),
      ...sayili('Kilitli', plan.kilitliler),
      ...sayili('Satırı başlıklara uymadığı için yazılmadı', plan.uymayanlar),
      ...sayili('Puanı yok', plan.puansizlar),
      ...sayili('Bu sayfada bulunamadı', plan.bulunamayanlar),
    )
    return yazilan
  }
}
