/*
 * Builds the e-Okul menu: the privacy page, the password reminder and the taking of students,
 * whose action the caller hands in. The web server is read while the menu is built, the address of
 * e-Okul when its entry is tapped.
 */
import InfoOutlined from '@mui/icons-material/InfoOutlined'
import LockResetOutlined from '@mui/icons-material/LockResetOutlined'
import PersonAddOutlined from '@mui/icons-material/PersonAddOutlined'
import { adresAc } from '../common/adresAc'
import type { SecimMenuOgesi } from '../common/sorular/menuler'
import { UygulamaYapilandirma } from '../common/yapilandirma'

const GIZLILIK = '/privacypolicy/eokul_gizlilik_politikasi/index.html'

/** Undefined where it has no page. */
export function eokulGizliligi(): (() => void) | undefined {
  const { webSunucusu } = UygulamaYapilandirma
  return webSunucusu ? () => adresAc(`https://${webSunucusu}${GIZLILIK}`) : undefined
}

const gizlilikOgesi = () => {
  // Without a web server this gives an empty list, and the menu has two entries instead of three.
  const bas = eokulGizliligi()
  return bas ? [{ metin: 'Gizlilik Politikamız', Ikon: InfoOutlined, bas }] : []
}

export const eokulMenusu = (ogrencileriAl: () => unknown): readonly SecimMenuOgesi[] => [
  ...gizlilikOgesi(),
  {
    metin: 'E-Okul Şifre Hatırlat',
    Ikon: LockResetOutlined,
    bas: () => adresAc(`${UygulamaYapilandirma.eokulAdresi}/sifrehatirlat.aspx`),
  },
  { metin: 'Öğrenci Bilgilerini Al', Ikon: PersonAddOutlined, bas: ogrencileriAl },
]
