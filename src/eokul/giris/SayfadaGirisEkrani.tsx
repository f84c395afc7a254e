/*
 * Waits beside a page of the ministry and answers `true` once the teacher is signed in there. The
 * argument picks the texts and the address from `girisYollari`, and `EokulCercevesi` draws them.
 */
import { when } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { komut } from '../../common/komut'
import { uyariDialogGoster } from '../../common/sorular/onayDialog'
import { eokul } from '../istemci/eokulIstemcisi'
import { eokulSayfasi } from '../istemci/eokulSayfasi'
import { EokulCercevesi } from './EokulCercevesi'
import { type GirisYolu, girisYollari } from './girisYollari'

/**
 * A connected page isn't enough: requests must also go through it, and at least one level must be
 * known.
 */
const girisli = () => eokulSayfasi.bagli && eokul.yol === eokulSayfasi && eokul.seviyeler.length > 0

/** Signing in at a page of the ministry: the app sees neither password nor session. */
const SayfadaGirisEkrani: Ekran<GirisYolu, true> = observer(({ arguman, cevapla, kapat }) => {
  const { baslik, adres, adimlar, cikisSorusu } = girisYollari[arguman]
  // The tap on the bookmark is enough.
  useEffect(() => when(girisli, () => cevapla(true)), [cevapla])
  const baslat = () =>
    komut('SayfadaGiris->baslat', async () => {
      // Closes nothing itself; that is left to the `when` above. Without a connected page `&&`
      // skips the check, and the steps are shown at once.
      const hazir = eokulSayfasi.bagli && (await eokul.girisiDogrula())
      if (!hazir) await uyariDialogGoster(adimlar)
    })
  return (
    <EokulCercevesi
      baslik={baslik}
      adimlar={adimlar}
      adres={adres()}
      eylem="İşlemleri Başlat"
      yap={baslat}
      cikisSorusu={cikisSorusu}
      kapat={kapat}
    />
  )
})
export default SayfadaGirisEkrani
