import { Button, Typography } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useCallback, useEffect, useState } from 'react'
import { grupla } from '../../common/grupla'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { useYarimIs } from '../../common/katmanlar/yarimIs'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { EokulCercevesi } from '../giris/EokulCercevesi'
import { girisYollari } from '../giris/girisYollari'
import { type BilgiAlmaSonucu, sinifMetni } from '../ogrenciAlma/bilgiAlmaSonucu'
import {
  type OgrenciBilgileriAlmaArgumani,
  OgrenciBilgileriAlmaController,
} from './OgrenciBilgileriAlmaController'

const ADIMLAR =
  '1) Giriş yaparak e-okul ekranına gelin\n\n2) Eokulda ; Hızlı not giriş ekranına gidip sınıf ve dersi seçiniz\n\n3) Eokulda ; Listele düğmesine basıp öğrencilerin listelenmesini bekleyiniz\n\n4) Eokulda ; Velmora yer işaretine dokununuz\n\n5) Uygulamada ; Öğrencileri al düğmesine basınız'

/** The classes that were taken, with the number of their students. */
const Alinanlar = ({ sonuc }: { sonuc: BilgiAlmaSonucu }) =>
  sonuc.map(({ ad, ogrenciler }) => (
    <Typography key={ad} sx={{ color: 'success.main', fontWeight: 500 }}>
      {`${ad}: ${[...grupla(ogrenciler, sinifMetni)]
        .map(([sinif, { length }]) => `${sinif} (${yerelRakamliMetin(length)})`)
        .join(', ')}`}
    </Typography>
  ))

/** Stores the classes that were taken. Answers when there was none. */
const OgrenciBilgileriAlma: Ekran<OgrenciBilgileriAlmaArgumani, 'bos'> = observer(
  ({ arguman, cevapla, kapat }) => {
    const [c] = useState(() => new OgrenciBilgileriAlmaController(arguman))
    useEffect(() => c.baslat(), [c])
    // Phones end the app's page while the teacher works in that of e-Okul.
    useYarimIs(
      useCallback(() => c.yarim, [c]),
      kapat,
    )
    return (
      <EokulCercevesi
        baslik="Öğrenci Bilgileri Alma Ekranı"
        adimlar={ADIMLAR}
        adres={arguman.mebbisten ? girisYollari.mebbis.adres() : UygulamaYapilandirma.eokulAdresi}
        eylem="Öğrencileri Al"
        yap={c.ogrencileriAl}
        cikisSorusu={girisYollari.edevlet.cikisSorusu}
        kapat={async calisma => {
          if (!c.yarim) cevapla('bos')
          else if (await c.kaydedildiVeyaBirakildi(calisma)) kapat()
        }}
        ayak={<Button onClick={c.panodanAl}>Kopyalanan listeyi al</Button>}
      >
        <Alinanlar sonuc={c.sonuc} />
      </EokulCercevesi>
    )
  },
)
export default OgrenciBilgileriAlma
