/*
 * Draws the automatic import from e-Okul around one controller, whose `durum` picks what the card
 * shows: a bar while the session is checked, the sign-in button, the start, the run, or the choice
 * to store or drop. Parts that read changing state are observers, so they redraw by themselves.
 * Closing goes through the controller too, which calls the `cevapla` it was given at the start.
 */
import MoreVertOutlined from '@mui/icons-material/MoreVertOutlined'
import { Button, Card, LinearProgress, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useCallback, useEffect, useState } from 'react'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { useGeri } from '../../common/katmanlar/Katmanlar'
import { useYarimIs } from '../../common/katmanlar/yarimIs'
import { CubukDugmesi, Sayfa } from '../../common/sayfa/Sayfa'
import { acilirMenuGoster } from '../../common/sorular/menuler'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { KayitListeGorunumu } from '../../lists/KayitListeGorunumu'
import { eokul } from '../istemci/eokulIstemcisi'
import { type BilgiAliciArgumani, BilgiAliciController } from './BilgiAliciController'

interface Ozellik {
  c: BilgiAliciController
}

/**
 * Serves before the first sign-in and in a halted run alike: `girisYap` changes `durum` only from
 * `girisYapilmadi`, so a run stays `basladi`.
 */
const GirisDugmesi = observer(({ c }: Ozellik) => (
  <Button variant="outlined" color="success" onClick={c.girisYap}>
    GİRİŞ EKRANI
  </Button>
))

/** How far the run is, or why it stands still and how it goes on. */
const Gidis = observer(({ c }: Ozellik) => (
  <>
    {c.duraklama ? (
      <Typography role="alert">{c.duraklama}</Typography>
    ) : (
      <>
        <Typography sx={{ fontWeight: 700 }}>{yazi('lutfenBekleyiniz')}</Typography>
        <LinearProgress aria-label={yazi('lutfenBekleyiniz')} />
      </>
    )}
    <Typography sx={{ whiteSpace: 'pre-line' }}>{c.ilerleme}</Typography>
    {c.duraklama &&
      (c.girisGerekir ? (
        <GirisDugmesi c={c} />
      ) : (
        <Button variant="contained" color="success" onClick={eokul.devamEt}>
          {yazi('devamEt')}
        </Button>
      ))}
    {c.duraklama && c.alinanSayisi > 0 && <Kaydet c={c} />}
    <Bitir c={c} />
  </>
))

/**
 * After a reload `durum` is `alindi` even if the run was cut off, and then only `yarim.eksik`
 * tells that the list is incomplete.
 */
const Kaydet = observer(({ c }: Ozellik) => (
  <>
    <Typography>
      {c.durum === 'basladi' || c.yarim?.eksik ? 'Liste eksik. ' : 'Alınanlar kaydedilmedi. '}
      Alınanları kaydedebilir ya da bırakabilirsiniz.
    </Typography>
    <Button variant="outlined" onClick={c.kaydet}>
      ALINANLARI KAYDET
    </Button>
  </>
))
/**
 * Closes at once if nothing was taken, otherwise `cik` asks first.
 */
const Bitir = ({ c }: Ozellik) => (
  <Button variant="outlined" color="error" onClick={c.cik}>
    BİTİR
  </Button>
)

/**
 * A second tap on the start does nothing, since `ogrencileriAl` has left `baslamadi` by then.
 */
const Baslangic = observer(({ c }: Ozellik) => (
  <>
    <Button variant="contained" color="success" size="large" onClick={c.ogrencileriAl}>
      ÖĞRENCİLERİ AL
    </Button>
    <Button
      variant="outlined"
      color="warning"
      onClick={c.oturumuKapat}
      // Orange letters are too pale by day.
      sx={{ color: 'text.primary' }}
    >
      E-OKUL OTURUMUNU KAPAT
    </Button>
  </>
))

/** Stores what it has taken. Answers when nothing came. */
const BilgiAliciEkrani: Ekran<BilgiAliciArgumani, 'bos'> = observer(
  ({ arguman, cevapla, kapat }) => {
    const [c] = useState(() => new BilgiAliciController(arguman))
    // `baslat` returns the cleanup, which sets `bitti` for good. So `cevapla` must stay the same
    // function while the screen stands: a new one would end the run.
    useEffect(() => c.baslat(cevapla), [c, cevapla])
    // `cik` may still be waiting for a yes, so the closing comes later through `cevapla`, or not
    // at all.
    useGeri(() => {
      void c.cik()
      return true
    })
    // Reads `yarim` when called, so it gets the latest snapshot, which may lag a few seconds
    // behind the run.
    useYarimIs(
      useCallback(() => c.yarim, [c]),
      kapat,
      { argumanSaklanir: false },
    )
    // Lesson lists count as well: 30 students and 2 lists give 32, but after a reload only the 30
    // students are counted.
    const sayi = c.alinanSayisi > 0 ? ` (${yerelRakamliMetin(c.alinanSayisi)})` : ''
    return (
      <Sayfa
        baslik={`E-Okul${sayi}`}
        geri={c.cik}
        eylemler={
          <CubukDugmesi
            metin={yazi('diger')}
            Ikon={MoreVertOutlined}
            bas={olay =>
              acilirMenuGoster(olay.currentTarget, [
                { metin: 'E-Okul Oturumunu Kapat', bas: c.oturumuKapat },
              ])
            }
          />
        }
      >
        <div style={{ height: '100%', display: 'flex', flexDirection: 'column' }}>
          <Card sx={{ flex: 'none', display: 'grid', gap: 1.5, margin: 1, padding: 2 }}>
            {c.durum === 'basladi' && <Gidis c={c} />}
            {c.durum === 'alindi' && (
              <>
                <Kaydet c={c} />
                <Bitir c={c} />
              </>
            )}
            {c.durum === 'baslamadi' && <Baslangic c={c} />}
            {c.durum === 'girisYapilmadi' && <GirisDugmesi c={c} />}
            {c.durum === 'oturumKontrolEdiliyor' && (
              <LinearProgress aria-label={yazi('lutfenBekleyiniz')} />
            )}
          </Card>
          {c.alinanSayisi > 0 && <KayitListeGorunumu liste={c.alinanlar.liste} />}
        </div>
      </Sayfa>
    )
  },
)
export default BilgiAliciEkrani
