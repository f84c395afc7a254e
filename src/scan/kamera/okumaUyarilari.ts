/*
 * Shows the warnings and tips that go with reading by camera, and keeps the answers that are meant
 * to last. The warning about a closing app and the one on glare each store a flag once the teacher
 * confirms. The question whether a check is to be switched off only returns the choice, so the
 * caller has to act on it. Texts are looked up when a dialog opens.
 */
import { okumaYardimi } from '../../common/okumaYardimi'
import { sesCal } from '../../common/sesler'
import { mesajDialogGoster, onayIste, uyariDialogGoster } from '../../common/sorular/onayDialog'
import type { DuzAnahtar } from '../../i18n/anahtarlar'
import { yazi } from '../../i18n/metinler'
import type { Sinav } from '../../model/tablolar'
import { kameraKapanabilirMi, surumeBakildi } from '../kameraKapanabilir'
import { kameraUyarisiOnaylandi, parlamaBiliniyorAyari } from '../taramaAyarlari'

export async function kapanmaUyarisiGoster(): Promise<void> {
  if (kameraUyarisiOnaylandi.oku()) return
  // Has to be awaited before the next line: the flag starts as false, so on release 12 an early
  // question would get false and skip the warning. A failed lookup also leaves false, and then
  // nothing is shown.
  await surumeBakildi
  if (!kameraKapanabilirMi()) return
  const onaylandi = await onayIste({
    baslik: yazi('kameraUygulamaKapanabilir'),
    mesaj: yazi('kameraUygulamaKapanabilirAciklama'),
    onayMetni: yazi('birdahaGosterme'),
  })
  // Only consent is stored. After any other answer the warning comes again next time.
  if (onaylandi) kameraUyarisiOnaylandi.yaz(true)
}

const metinler = {
  parlama: {
    baslik: 'kagitCokParlak',
    mesajlar: ['parlamaAciklama', 'goruntuParlamaKontrolGeciciDevreDisiBirak'],
    baglantiMetni: 'ayrintilarIcinTiklayin',
  },
  odak: {
    baslik: 'goruntuOdaklanamiyor',
    mesajlar: ['goruntuOdaklanamiyorUyari', 'goruntuOdaklanamiyorGeciciDevreDisiBirak'],
    baglantiMetni: 'nelereDikkatEdilmeli',
  },
} as const satisfies Record<
  string,
  { baslik: DuzAnahtar; mesajlar: readonly DuzAnahtar[]; baglantiMetni: DuzAnahtar }
>

/** Asks whether glare, or lack of focus, is to be looked for no more in this run. */
export async function kapatilsinMi(denetim: 'parlama' | 'odak'): Promise<boolean> {
  const { baslik, mesajlar, baglantiMetni } = metinler[denetim]
  sesCal('uyari')
  const kapatilsin = await mesajDialogGoster({
    baslik: yazi(baslik),
    mesaj: mesajlar.map(mesaj => yazi(mesaj)).join('\n\n'),
    baglanti: okumaYardimi('isikAltinda'),
    baglantiMetni: yazi(baglantiMetni),
    onayMetni: yazi('devreDisiBirak'),
    iptalMetni: yazi('devamEt'),
  })
  // Glare alone gets a second notice. It is awaited, so the caller learns of the choice only after
  // that dialog is closed.
  if (kapatilsin && denetim === 'parlama')
    await uyariDialogGoster(yazi('goruntuParlamaKontrolKaliciDevreDisiBirak'), yazi('bilgi'))
  return kapatilsin
}

/** Tells what glare does to a reading, until the teacher knows. */
export async function parlamayiAcikla(sinav: Sinav): Promise<void> {
  sesCal('uyari')
  const biliniyor = await mesajDialogGoster({
    baslik: yazi('uyari'),
    mesaj: yazi('parlamaAciklama'),
    baglanti: okumaYardimi('isikAltinda'),
    baglantiMetni: yazi('ayrintilarIcinTiklayin'),
    onayMetni: yazi('birdahaGosterme'),
    iptalMetni: yazi('iptal'),
  })
  // Stored together with the exam, unlike the flag of the closing app, which is written without
  // one.
  if (biliniyor) parlamaBiliniyorAyari.yaz(true, sinav)
}

/** What may help when no sheet was read for long. */
export async function ipucuGoster(ipucu: 'ilkIpucu' | 'ikinciIpucu'): Promise<void> {
  // Both modules load only when a tip is due, and the sound waits for them so that it comes along
  // with the tip.
  const [{ ipucunuGoster }, { okumaIpuclari }] = await Promise.all([
    import('../../help/tur/turGoster'),
    import('../../help/tur/turlar'),
  ])
  sesCal('uyari')
  await ipucunuGoster(okumaIpuclari[ipucu])
}
