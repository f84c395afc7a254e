import HelpOutlineOutlined from '@mui/icons-material/HelpOutlineOutlined'
import { yazi } from '../../i18n/metinler'

/** Nobody knows yet whose paper it is. */
export const SupheSimgesi = () => (
  <HelpOutlineOutlined color="warning" titleAccess={yazi('kagitHangiOgrenciyeAit')} />
)
