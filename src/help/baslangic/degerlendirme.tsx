/*
 * Asks a teacher now and then for stars, for sharing the app or for a look at other apps.
 * `degerlendirmeIste` reads what was asked before from the settings, lets `siradakiSoru` choose by
 * that and the time, and runs the matching entry of `SORULAR`. Each entry stores that it was
 * asked, which the next choice builds on. Stars then lead on: five to the store, fewer to the
 * support.
 */
import { Rating, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { adresAc } from '../../common/adresAc'
import { type EkranOzellikleri, ekranAc, pencereAc } from '../../common/katmanlar/gezgin'
import { uyariGoster } from '../../common/sorular/bildirimler'
import { onayIste, uyariDialogGoster } from '../../common/sorular/onayDialog'
import { Pencere } from '../../common/sorular/Pencere'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { simdi } from '../../db/veriDegisiklikServis'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { olayGonder } from '../../service/cihaz/olaylar'
import { digerUygulamalar, magazaAdresi, uygulamayiPaylas } from '../../service/destek/baglantilar'
import { destegeYaz } from '../hakkinda/destegeYaz'
import { baslangicAyarlari as ayarlar } from './baslangicAyarlari'
import { siradakiSoru } from './degerlendirmeSirasi'

/** Answers the stars. */
const PuanPenceresi = observer(({ cevapla, kapat }: EkranOzellikleri<undefined, number>) => {
  // 0 stands for no stars yet, and sending is then refused with a hint. A tap on the chosen star
  // takes it back: `Rating` gives null, which becomes 0.
  const [puan, setPuan] = useState(0)
  return (
    <Pencere
      baslik={yazi('geriBildirim')}
      kapat={kapat}
      gonder={() => (puan > 0 ? cevapla(puan) : uyariGoster(yazi('yildizSecin')))}
      dugmeler={[{ metin: yazi('iptal'), bas: kapat }, { metin: yazi('gonder') }]}
    >
      <Typography sx={{ textAlign: 'center' }}>{yazi('uygulamayiPuanlayin')}</Typography>
      <Rating
        value={puan}
        getLabelText={adet => yazi('adetYildiz', adet)}
        emptyLabelText={yazi('adetYildiz', 0)}
        onChange={(_, yeni) => setPuan(yeni ?? 0)}
        sx={{ display: 'flex', justifyContent: 'center', fontSize: 48, color: '#ffc107' }}
      />
    </Pencere>
  )
})

/**
 * Four stars already count as low: only 5 leads to the store, 1 to 4 to the support.
 */
async function puanVerildi(puan: number) {
  if (puan === 5) {
    const magaza = magazaAdresi(UygulamaYapilandirma)
    if (magaza) adresAc(magaza)
    return olayGonder('tamPuanVerildi')
  }
  // Not awaited, so the teacher needn't wait for the report before the dialog comes.
  void olayGonder('dusukPuanVerildi', { puan })
  // Gives a function only where support can be written to; without it the low score is reported
  // and nothing more is shown.
  const yaz = destegeYaz()
  if (!yaz) return
  await uyariDialogGoster(
    `${yazi('sorunlariBizeBildirin')}. \n\n${yazi('ekranAlintisiGonderAciklama')}`,
    yazi('yardim'),
  )
  // Opened only after the dialog, which explains what to send along.
  await yaz()
}

/**
 * The keys are the names that `siradakiSoru` returns. `sorulur` tells whether a yes could lead
 * anywhere, and `sor` asks and stores.
 */
const SORULAR = {
  puan: {
    // Stars that lead neither to a store nor to the support would be given in vain.
    sorulur: () => !!magazaAdresi(UygulamaYapilandirma) || !!destegeYaz(),
    async sor() {
      // Taken before the window opens, so both times below are the same however long it stays
      // open.
      const zaman = simdi()
      const puan = await pencereAc(PuanPenceresi)
      // Stored also when the window is closed without stars; the score and its time then keep
      // their old values.
      ayarlar.sonDegerlendirmeIstemZamani.yaz(zaman)
      void olayGonder('degerlendirmeIstendi', { isDegerlendirildi: puan !== undefined })
      if (!puan) return
      ayarlar.sonDegerlendirmeZamani.yaz(zaman)
      ayarlar.verilenPuan.yaz(puan)
      await puanVerildi(puan)
    },
  },
  paylasim: {
    sorulur: () => true,
    async sor() {
      // Stored before the question, so it counts as asked even if the app is closed while the
      // dialog is open.
      ayarlar.paylasimSoruldu.yaz(1)
      const isPaylasildi = await onayIste({
        baslik: yazi('geriBildirim'),
        mesaj: yazi('uygulamayiPaylasmakIstermisiniz'),
        onayMetni: yazi('evet'),
        iptalMetni: yazi('hayir'),
      })
      void olayGonder('uygulamayiPaylasSoruldu', { isPaylasildi })
      if (isPaylasildi) await uygulamayiPaylas()
    },
  },
  digerUygulamalar: {
    sorulur: () => digerUygulamalar().length > 0,
    async sor() {
      // As with sharing, marked first: a no or a closed app counts as asked too.
      ayarlar.digerUygulamalarSoruldu.yaz(1)
      const bakilir = await onayIste({
        baslik: yazi('digerUygulamalar'),
        mesaj: yazi('digerUygulamalariIncele'),
        onayMetni: yazi('evet'),
        iptalMetni: yazi('hayir'),
      })
      if (bakilir) await ekranAc(ekranlar.DigerUygulamalar)
    },
  },
}

/** Asks at most one of the rare questions. */
export async function degerlendirmeIste(): Promise<void> {
  const durum = {
    ilkKullanimZamani: ayarlar.ilkKullanimZamani.oku(),
    verilenPuan: ayarlar.verilenPuan.oku(),
    sonDegerlendirmeZamani: ayarlar.sonDegerlendirmeZamani.oku(),
    sonDegerlendirmeIstemZamani: ayarlar.sonDegerlendirmeIstemZamani.oku(),
    paylasimSoruldu: ayarlar.paylasimSoruldu.oku(),
    digerUygulamalarSoruldu: ayarlar.digerUygulamalarSoruldu.oku(),
  }
  const soru = siradakiSoru(durum, simdi())
  // If the chosen question can't be asked here, no other takes its place, and nothing is stored,
  // so it may be chosen again next time.
  if (soru && SORULAR[soru].sorulur()) await SORULAR[soru].sor()
}
