/*
 * Opens the file of a message and shows the menu for its text. The file comes from `MesajServis`,
 * and its extension decides what follows: a tutorial is opened and a design imported without a
 * question, while other files get a menu. Pictures can also be handed back to the caller from
 * there, to be edited and sent again.
 */
import ContentCopyOutlined from '@mui/icons-material/ContentCopyOutlined'
import DrawOutlined from '@mui/icons-material/DrawOutlined'
import OpenInNewOutlined from '@mui/icons-material/OpenInNewOutlined'
import ShareOutlined from '@mui/icons-material/ShareOutlined'
import { Uyari } from '../../common/hatalar'
import { komut } from '../../common/komut'
import { metniKopyala } from '../../common/metniPaylas'
import { acilirResim } from '../../common/resim/buyukDosya'
import { resimGoruntule } from '../../common/resim/resimGoruntule'
import { secimMenusuGoster } from '../../common/sorular/menuler'
import {
  type DosyaVerisi,
  dosyalariPaylas,
  dosyaVerisiOlustur,
  dosyayiAc,
  resimDosyasiMi,
} from '../../document/dosyalar'
import { tasarimDosyalariniAl, tasarimUzantilari } from '../../form/tasarimDosyasi/tasarimDosyalari'
import { ogreticiyiAc } from '../../help/ogretici/ogreticiyiAc'
import { yazi } from '../../i18n/metinler'
import { ilerlemeMetni } from '../../i18n/rakamlar'
import { alanlariOku } from '../istemci/alanlar'
import { mesajMetniSec, metniKisalt } from './mesajMetni'
import { type MesajKaydi, MesajServis } from './mesajServis'

const sablonEkiniIceAktar = (dosya: DosyaVerisi) =>
  komut('Mesaj->sablonEkiniIceAktar', () => tasarimDosyalariniAl([dosya], () => {}))

/** A reference to a tutorial. */
const ogreticiEkiniAc = ({ icerik }: DosyaVerisi) =>
  komut('Mesaj->ogreticiyiAc', async () => {
    // The file holds no tutorial itself; the number under `a` tells which one to open.
    const { a } = alanlariOku(await icerik.text(), { a: 0, b: 0 })
    await ogreticiyiAc(a)
  })

/**
 * Gives back a function and starts nothing yet, so that a menu entry can hold it and a tap begins
 * the command.
 */
const calis = (etiket: string, is: () => Promise<unknown>) => () => komut(`Mesaj->${etiket}`, is)

/** The file of a message, from the phone or else from the service. */
const mesajEkDosyasi = (mesaj: MesajKaydi): Promise<DosyaVerisi | undefined> =>
  komut(
    'Mesaj->mesajEkDosyasi',
    async calisma => {
      // The share comes as a fraction: 0.256 is rounded to 26 and shown as 26 of 100.
      const ilerleme = (oran: number) =>
        calisma.ilerlemeYaz(ilerlemeMetni(Math.round(oran * 100), 100))
      // Progress and signal matter for a download; a file that is kept on the phone is returned
      // before one begins.
      const icerik = await MesajServis.mesajDosyasi(mesaj, { ilerleme, iptal: calisma.sinyal })
      if (!icerik) throw new Uyari(yazi('itemBulunamadi', 'dosya'))
      return dosyaVerisiOlustur(new File([icerik], `${mesaj.ekAdresi}`))
    },
    { iptalEdilebilir: true },
  )

/** A design is taken at once, all else can be looked at or handed on. */
export async function mesajEkiniAc(
  mesaj: MesajKaydi,
  geriGonder: (dosya: DosyaVerisi) => unknown,
): Promise<void> {
  const dosya = await mesajEkDosyasi(mesaj)
  // The command can end without a file, and then no menu is shown.
  if (!dosya) return
  if (dosya.uzanti === 'ogrt') return ogreticiEkiniAc(dosya)
  if (tasarimUzantilari.includes(dosya.uzanti)) return sablonEkiniIceAktar(dosya)
  const resimMi = resimDosyasiMi(dosya.tamAd)
  // Used twice: by the entry in the menu and inside the picture viewer.
  const paylas = calis('ekiPaylas', () => dosyalariPaylas([dosya]))
  const ac = resimMi
    ? calis('ekiGoster', async () => {
        await acilirResim(new File([dosya.icerik], dosya.tamAd))
        await resimGoruntule({ baslik: dosya.tamAd, resim: dosya.icerik, paylas })
      })
    : calis('ekiCihazdaAc', () => dosyayiAc(dosya))
  await secimMenusuGoster(metniKisalt(mesaj.metin), {
    ogeler: [
      { metin: yazi('dosyaAc'), Ikon: OpenInNewOutlined, bas: ac },
      { metin: yazi('paylas'), Ikon: ShareOutlined, bas: paylas },
      ...(resimMi
        ? [
            {
              metin: yazi('duzenleVeGeriGonder'),
              Ikon: DrawOutlined,
              // Not wrapped in `calis` like the others: the caller that passed `geriGonder`
              // decides how the work runs.
              bas: () => geriGonder(dosya),
            },
          ]
        : []),
    ],
  })
}

/**
 * Title and copy come from the same choice of language. The title is cut after 20 characters, the
 * copy takes the whole text.
 */
export function mesajMenusuAc(mesaj: MesajKaydi): Promise<void> {
  const metin = mesajMetniSec(mesaj)
  const kopyala = calis('kopyala', () => metniKopyala(metin))
  return secimMenusuGoster(metniKisalt(metin), {
    ogeler: [{ metin: yazi('kopyala'), Ikon: ContentCopyOutlined, bas: kopyala }],
  })
}
