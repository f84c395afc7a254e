// @ts-check
import { tasinanIstekUygunMu } from '../src/eokul/sayfalar/istekTablosu.mjs'

/**
 * An outside service that a browser can't ask itself.
 * @typedef {object} Hizmet
 * @property {string} ayar The setting of the server that holds its address. Further ones behind it, parted by blanks,
 *   are those to which it may redirect. Without any, nothing is passed on.
 * @property {readonly string[]} istekler `POST /path`: what is passed on, and nothing else.
 * @property {(istek: { yontem: string, adres: string, icerikTuru: string | undefined, govde: string }) => boolean} [uygunMu]
 *   Where the path alone doesn't tell what may pass. Then `POST /*` leaves the choice to it.
 * @property {number} enFazlaBoy Of a request, in bytes.
 * @property {true} [numarali] Takes a request with a number once, however often the page sends it.
 * @property {string} [herkeseAyari] The setting with which others than this computer get there through this server.
 * @property {true} [oturumlu] Its cookies stay in this server's memory, one session for each browser.
 */

/** @type {Record<string, Hizmet>} The page names the service, never an address. */
export const hizmetler = {
  guvenSms: {
    ayar: 'GUVEN_SMS_ADRESI',
    istekler: ['POST /panel/smsgonderNNpost.php'],
    enFazlaBoy: 20_000_000,
    numarali: true,
  },
  velmora: {
    ayar: 'VELMORA_SERVIS_ADRESI',
    istekler: [
      'GET /servis/get',
      'POST /servis/islem',
      'POST /servis/DosyaIndir',
      'POST /servis/DosyaYukle',
      'GET /velmora/get',
      'POST /velmora/islem',
      'POST /velmora/esitle',
    ],
    enFazlaBoy: 500_000_000,
  },
  eokul: {
    ayar: 'EOKUL_ADRESI',
    herkeseAyari: 'EOKUL_HERKESE',
    istekler: ['GET /*', 'POST /*'],
    uygunMu: tasinanIstekUygunMu,
    enFazlaBoy: 5_000_000,
    oturumlu: true,
  },
}
