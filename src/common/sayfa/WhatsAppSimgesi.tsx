/*
 * Draws the WhatsApp icon in a fixed green, whatever colour surrounds it.
 */
import WhatsApp from '@mui/icons-material/WhatsApp'

export const WhatsAppSimgesi = () => <WhatsApp sx={{ color: '#25a244' }} />
