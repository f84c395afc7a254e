/*
 * Links the e-Okul page to the app over a MessageChannel and answers what comes through it:
 * requests to fetch, the class list, scores to write. The start checks the page's origin, ends an
 * earlier run and shows the panel; then it offers a port to the window that opened the page and,
 * if that doesn't accept in time, to a relay window. These attempts share one flag and one abort
 * signal: the first acceptance counts, and the abort ends the run.
 */
import { ICERIK_TURLERI, istekUygunMu } from '../sayfalar/istekTablosu.mjs'
import { sinifListesiMetni } from './notSayfasi'
import { Panel } from './panel'
import {
  DUGME_SURUMU,
  type DugmeAyarlari,
  KANAL,
  type SayfadanGelen,
  type UygulamadanGelen,
} from './protokol'

// The program of the bookmark. It runs in the e-Okul page that the teacher sees, and can load nothing more there.

declare const velmoraDugmesi: DugmeAyarlari
declare global {
  interface Window {
    velmoraKapat?: () => void
  }
}

const BAGLANMA_SURESI = 1000
/** As where e-Okul's own page cuts the link, or the app is on another device. */
const BAGLANAMADI =
  'Velmora’ya bağlanılamadı. Sınıf listesini kopyalayıp Velmora’da, puanları kopyalayıp burada yapıştırabilirsiniz'

async function sor(is: Extract<UygulamadanGelen, { tur: 'iste' }>): Promise<SayfadanGelen> {
  const { no, istek } = is
  // Checked before the fetch, which would go out with the teacher's own session.
  if (!istekUygunMu(istek)) return { tur: 'hata', no, neden: 'izinsiz' }
  try {
    const cevap = await fetch(istek.adres, {
      method: istek.yontem,
      mode: 'same-origin',
      ...(istek.tur && { headers: { 'Content-Type': ICERIK_TURLERI[istek.tur] } }),
      ...(istek.yontem === 'POST' && { body: istek.govde ?? '' }),
    })
    return {
      tur: 'cevap',
      no,
      cevap: {
        durum: cevap.status,
        icerikTuru: cevap.headers.get('Content-Type') ?? '',
        govde: new Uint8Array(await cevap.arrayBuffer()),
        adres: new URL(cevap.url).pathname,
      },
    }
  } catch {
    // fetch rejects when the network fails. An HTTP error such as 404 doesn't land here: it goes
    // back as an answer with its status in durum.
    return { tur: 'hata', no, neden: 'ag' }
  }
}

function baslat({ aktarmaAdresi, sunucular }: DugmeAyarlari) {
  if (!sunucular.includes(location.origin)) {
    alert('Bu yer işareti yalnızca e-Okul sayfasında çalışır')
    return
  }
  // Has to come before the new Panel, which remembers the page's bottom padding: with the old
  // panel still there it would remember 50vh and leave that behind.
  window.velmoraKapat?.()
  const uygulama = new URL(aktarmaAdresi).origin
  const bitir = new AbortController()
  const panel = new Panel(() => bitir.abort())
  window.velmoraKapat = () => {
    panel.kaldir()
    bitir.abort()
  }
  let bagli = false

  /** Only a page at the app's own address gets the other end. */
  function kapiVer(pencere: Window) {
    const { port1: kapi, port2 } = new MessageChannel()
    const gonder = (veri: SayfadanGelen) => kapi.postMessage(veri)
    kapi.onmessage = async ({ data }: MessageEvent<UygulamadanGelen>) => {
      if (data.tur === 'kabul') {
        if (bagli) return
        bagli = true
        panel.durumYaz('Velmora’ya bağlandı. Bu sayfa açık kalsın')
        bitir.signal.addEventListener('abort', () => gonder({ tur: 'gitti' }))
      } else if (data.tur === 'iste') gonder(await sor(data))
      else if (data.tur === 'sinif')
        gonder({ tur: 'cevap', no: data.no, cevap: sinifListesiMetni(document) })
      else gonder({ tur: 'cevap', no: data.no, cevap: await panel.puanlariYaz(data.puanlar) })
    }
    gonder({ tur: 'merhaba', surum: DUGME_SURUMU, sinif: sinifListesiMetni(document) })
    // A port can be transferred once, so each attempt makes a channel of its own. The browser
    // drops the message while the window isn't at that origin yet.
    pencere.postMessage(KANAL, uygulama, [port2])
  }

  /** The link to the app was cut on the way, or it has no e-Okul screen open. */
  function aktararakBaglan() {
    const aktaran = window.open(aktarmaAdresi, 'velmora-baglanti')
    if (!aktaran) return panel.baglantiDugmesi(aktararakBaglan)
    // The window needs time to load, so a new port is offered every 100 ms until one is accepted,
    // the run ends or the window is closed.
    const sayac = setInterval(() => {
      if (!bagli && !bitir.signal.aborted && !aktaran.closed) return kapiVer(aktaran)
      clearInterval(sayac)
      if (!bagli) panel.durumYaz(BAGLANAMADI)
    }, 100)
  }

  addEventListener('pagehide', window.velmoraKapat, { signal: bitir.signal })
  panel.durumYaz('Velmora’ya bağlanılıyor')
  if (!window.opener) return aktararakBaglan()
  kapiVer(window.opener)
  setTimeout(() => !bagli && !bitir.signal.aborted && aktararakBaglan(), BAGLANMA_SURESI)
}
baslat(velmoraDugmesi)
