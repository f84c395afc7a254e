import { useEffect, useState } from 'react'
import type { Ekran } from '../../common/gezgin'
import { kayitListesi } from '../../lists/KayitListesi'
import { type SmsOnizlemeArguments, SmsOnizlemeController } from './SmsOnizlemeController'
import type { SmsOnizlemeOgesi } from './smsOgeleri'

const Liste = kayitListesi<SmsOnizlemeOgesi, SmsOnizlemeController>(c => c)

/** What each phone will get. Answers once the provider took it. */
const SmsOnizlemeEkrani: Ekran<SmsOnizlemeArguments, true> = ({ arguman, cevapla, kapat }) => {
  const [c] = useState(() => new SmsOnizlemeController(arguman))
  useEffect(() => c.baslat({ gonderildi: () => cevapla(true), kapat }), [c, cevapla, kapat])
  return <Liste arguman={c} cevapla={kapat} kapat={kapat} />
}
export default SmsOnizlemeEkrani
