import InfoOutlined from '@mui/icons-material/InfoOutlined'
import LockResetOutlined from '@mui/icons-material/LockResetOutlined'
import PersonAddOutlined from '@mui/icons-material/PersonAddOutlined'
import { adresAc } from '../common/adresAc'
import { henuzYok } from '../common/gezgin'
import type { SecimMenuOgesi } from '../common/menuler'
import { UygulamaYapilandirma } from '../common/yapilandirma'

const GIZLILIK = '/privacypolicy/eokul_gizlilik_politikasi/index.html'

/** Whoever publishes the app names the addresses of e-Okul. */
export const eokulVarsa = (yap: () => unknown) => (): unknown =>
  UygulamaYapilandirma.eokulAdresi ? yap() : henuzYok()

export function eokulGizliligiAc(): void {
  const { webSunucusu } = UygulamaYapilandirma
  if (webSunucusu) adresAc(`https://${webSunucusu}${GIZLILIK}`)
  else henuzYok()
}

export const eokulMenusu = (ogrencileriAl: () => unknown): readonly SecimMenuOgesi[] => [
  { metin: 'Gizlilik Politikamız', Ikon: InfoOutlined, bas: eokulGizliligiAc },
  {
    metin: 'E-Okul Şifre Hatırlat',
    Ikon: LockResetOutlined,
    bas: eokulVarsa(() => adresAc(`${UygulamaYapilandirma.eokulAdresi}/sifrehatirlat.aspx`)),
  },
  { metin: 'Öğrenci Bilgilerini Al', Ikon: PersonAddOutlined, bas: eokulVarsa(ogrencileriAl) },
]
