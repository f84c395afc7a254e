/*
 * Shows the settings of an online exam and the students who take part, and saves them through a
 * controller made for this opening. The two cards read from the controller and write into it, and
 * as observers they are drawn again when it changes. They appear only once the stored data has
 * been read. Leaving the screen goes by way of useYarimIs, which is given the unsaved changes,
 * while a successful save closes it directly.
 */
import MoreVertOutlined from '@mui/icons-material/MoreVertOutlined'
import NotificationsOutlined from '@mui/icons-material/NotificationsOutlined'
import { Stack, TextField } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useCallback, useDeferredValue, useState } from 'react'
import { SecimAlani } from '../../common/alanlar/SecimAlani'
import { TarihAlani } from '../../common/alanlar/TarihAlani'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { useYarimIs } from '../../common/katmanlar/yarimIs'
import { BaslikliKart } from '../../common/sayfa/BaslikliKart'
import { BosDurumGorunumu } from '../../common/sayfa/BosDurumGorunumu'
import { Okunan } from '../../common/sayfa/Okunan'
import { OnaySayfasi } from '../../common/sayfa/OnaySayfasi'
import { CubukDugmesi } from '../../common/sayfa/Sayfa'
import { acilirMenuGoster } from '../../common/sorular/menuler'
import { yazi } from '../../i18n/metinler'
import { SinifSecimi } from '../../school/sinifSecimi/SinifSecimi'
import {
  type OnlineSinavArgumani,
  OnlineSinavController,
  sinavZamani,
} from './OnlineSinavController'
import { bildirimGonder, sinavDurumlari } from './onlineSinavYayinlayici'

interface Ozellikler {
  c: OnlineSinavController
}

/**
 * The times and the address are shown only while the state is online, just as hata reports errors
 * only then. Their edits stay in the controller when another state is chosen, and are there again
 * when it is changed back.
 */
const Bilgiler = observer(({ c }: Ozellikler) => {
  const { sinavDurumu, dosyaUrl } = c.sinav
  const dosyaHatasi = c.hata('dosyaUrl')
  return (
    <BaslikliKart baslik={yazi('onlineSinavBilgileri')}>
      <Stack sx={{ gap: 2, padding: 2 }}>
        <SecimAlani
          etiket={yazi('sinavDurumu')}
          secenekler={(['normal', 'online', 'paylasilmis'] as const).map(ad => ({
            deger: sinavDurumlari[ad] as number,
            metin: yazi(ad),
          }))}
          deger={sinavDurumu}
          degisince={durum => c.yaz({ sinavDurumu: durum })}
        />
        {c.online && (
          <>
            {(['baslangic', 'bitis'] as const).map(alan => (
              <TarihAlani
                key={alan}
                saatli
                aralik={sinavZamani()}
                etiket={yazi('itemTarihi', alan)}
                deger={c.sinav[alan]}
                hata={c.hata(alan)}
                degisince={saniye => c.yaz({ [alan]: saniye })}
              />
            ))}
            <TextField
              fullWidth
              multiline
              label={yazi('dosyaUrl')}
              value={dosyaUrl}
              error={!!dosyaHatasi}
              helperText={dosyaHatasi}
              onChange={olay => c.yaz({ dosyaUrl: olay.target.value })}
              slotProps={{
                // It grows by its style: measuring it would hold up the opening of the screen.
                input: { inputComponent: 'textarea' },
                htmlInput: {
                  rows: 1,
                  style: { fieldSizing: 'content' },
                  inputMode: 'url',
                  autoCapitalize: 'none',
                  autoCorrect: 'off',
                },
              }}
            />
          </>
        )}
      </Stack>
    </BaslikliKart>
  )
})

/**
 * How many classes the first drawing has. Of 8 classes slice gives 3 at first and then all 8; a
 * school with 2 shows both at once, as slice stops at the end.
 */
const ILK_SINIFLAR = 3

/**
 * Mounted only while the exam is online, so the short first drawing comes again each time that
 * state is chosen. The ticks outlast this, because they are kept in c.secim.
 */
const Ogrenciler = observer(({ c }: Ozellikler) => {
  const { siniflar } = c
  // The screen opens with the classes that are seen; the others follow at once.
  const sinifSayisi = useDeferredValue(siniflar.length, ILK_SINIFLAR)
  return (
    <BaslikliKart baslik={yazi('sinavaGirenOgrenciler')}>
      {siniflar.length === 0 && <BosDurumGorunumu mesaj={yazi('itemBulunmuyor', 'ogrenci')} />}
      {siniflar.slice(0, sinifSayisi).map(sinif => (
        <SinifSecimi key={sinif.ad} secim={c.secim} sinif={sinif} hesaplar />
      ))}
    </BaslikliKart>
  )
})

/** Opens an exam to students in their own app. */
const OnlineSinavEkrani: Ekran<OnlineSinavArgumani> = observer(({ arguman, kapat }) => {
  // Made once: a new controller on each render would start another read and lose the edits.
  const [c] = useState(() => new OnlineSinavController(arguman))
  // For leaving without saving. The callback stays the same between renders because c does.
  // guncelle is given kapat itself, since by then the edits are saved.
  const cik = useYarimIs(
    useCallback(() => c.yarim, [c]),
    kapat,
  )
  const menu = () => [
    {
      metin: yazi('bildirimGonder'),
      Ikon: NotificationsOutlined,
      // Takes the exam as it was handed to the screen, so edits made here play no part, and the
      // menu needn't wait for the read.
      bas: () => bildirimGonder(arguman.sinav),
    },
  ]
  // Saving is barred until okuma has been read, because guncelle needs its value. The title comes
  // from the argument and is there from the start.
  return (
    <OnaySayfasi
      baslik={arguman.sinav.ad}
      kapat={cik}
      onayMetni={yazi('guncelle')}
      onayla={() => c.guncelle(kapat)}
      onaylanamaz={!c.okuma.okundu}
      eylemler={
        <CubukDugmesi
          metin={yazi('diger')}
          Ikon={MoreVertOutlined}
          bas={olay => acilirMenuGoster(olay.currentTarget, menu())}
        />
      }
    >
      <Okunan okuma={c.okuma}>
        {() => (
          <>
            <Bilgiler c={c} />
            {c.online && <Ogrenciler c={c} />}
          </>
        )}
      </Okunan>
    </OnaySayfasi>
  )
})
export default OnlineSinavEkrani
