/*
 * Describes the list in which texts are looked over before they are sent. Title, entries and the
 * names of who gets nothing come from the controller, and an edited text goes back to it through
 * `mesajYaz`. The definition keeps no state of its own.
 */
import { Alert, Button } from '@mui/material'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { pencereAc } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { OnayDugmesi } from '../../common/sayfa/OnaySayfasi'
import { onayDialogGoster } from '../../common/sorular/onayDialog'
import { yazi } from '../../i18n/metinler'
import type { KayitListeTanimi } from '../../lists/kayitListeTanimi'
import { eksikleriSor } from '../eksikleriSor'
import { etiketler } from '../mesajMetni'
import { MesajPenceresi } from './MesajPenceresi'
import type { SmsOnizlemeController } from './SmsOnizlemeController'
import type { SmsOnizlemeOgesi } from './smsOgeleri'

const Ulasilamayanlar = ({ adlar }: { adlar: readonly string[] }) => {
  const goster = () =>
    onayDialogGoster({
      baslik: 'Mesaj gitmeyecekler',
      mesaj: adlar.join('\n'),
      onayMetni: yazi('tamam'),
    })
  return (
    <Alert
      severity="warning"
      sx={{ margin: 1, alignItems: 'center' }}
      action={
        <Button color="inherit" onClick={goster}>
          {yazi('goster')}
        </Button>
      }
    >
      {adlar.length} kişiye mesaj gitmeyecek
    </Alert>
  )
}

const mesajiDuzenle = (c: SmsOnizlemeController, oge: SmsOnizlemeOgesi) =>
  komut('SmsOnizleme->mesajiDuzenle', async () => {
    const mesaj = await pencereAc(MesajPenceresi, oge)
    // Only undefined ends the edit here; an emptied text goes on like any other.
    if (mesaj === undefined) return
    // What the old text had already is not asked about again: when "#Puan" becomes "#Puan #Yk",
    // only #Yk is new.
    const yeniler = etiketler(mesaj).filter(etiket => !oge.mesaj.includes(etiket))
    if (await eksikleriSor(yeniler)) c.mesajYaz(oge, mesaj)
  })

export const smsOnizlemeTanimi = (
  c: SmsOnizlemeController,
): KayitListeTanimi<SmsOnizlemeOgesi> => ({
  oge: 'sms',
  baslik: () => c.baslik,
  baslikSayisiz: true,
  sahip: ayarSahipleri.SmsHesaplari,
  // Read at the time of the call, like the title, whereas `filtreCubugu` below is decided once,
  // when the definition is built.
  kayitlar: async () => c.ogeler,
  satir: ({ telefon, etiket, mesaj, kontor }) => ({
    ad: `${telefon} (${etiket})`,
    alt: mesaj,
    altSon: `Kontör : ${kontor}`,
  }),
  arananMetinler: ({ telefon, etiket, mesaj }) => [telefon, etiket, mesaj],
  bas: oge => mesajiDuzenle(c, oge),
  // `gonder` here and `geri` below are handed over without their object, so in the controller they
  // must work without being called as its methods.
  eylemler: () => <OnayDugmesi metin={yazi('gonder')} bas={c.gonder} />,
  menu: () => [],
  geri: c.geri,
  filtreCubugu:
    c.ulasilamayanlar.length > 0 ? <Ulasilamayanlar adlar={c.ulasilamayanlar} /> : undefined,
  secim: 'yok',
})
