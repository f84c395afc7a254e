/*
 * Draws the student's photo as one large button, with a camera badge on its corner, and opens a
 * menu of four actions when it is pressed. The actions are methods of the controller, which write
 * the new picture, or null, into the form. As the component observes that form, the photo redraws
 * by itself.
 */
import CropOutlined from '@mui/icons-material/CropOutlined'
import PhotoCameraOutlined from '@mui/icons-material/PhotoCameraOutlined'
import PhotoLibraryOutlined from '@mui/icons-material/PhotoLibraryOutlined'
import RestartAltOutlined from '@mui/icons-material/RestartAltOutlined'
import { Box, ButtonBase } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { ProfilResmi } from '../../common/resim/ProfilResmi'
import { secimMenusuGoster } from '../../common/sorular/menuler'
import { yazi } from '../../i18n/metinler'
import type { OgrenciEditController } from './OgrenciEditController'

/** The student's photo, which is also the button for all that can be done with it. */
export const FotografAlani = observer(({ c }: { c: OgrenciEditController }) => {
  // One text serves twice: it goes to the menu and names the button for screen readers, which
  // would otherwise find only pictures in it.
  const islemler = yazi('itemIslemleri', 'fotograf')
  const menuyuAc = () =>
    secimMenusuGoster(islemler, {
      ogeler: [
        { metin: yazi('sifirla'), Ikon: RestartAltOutlined, bas: c.fotografiSifirla },
        { metin: yazi('kirp'), Ikon: CropOutlined, bas: c.fotografiYenidenKirp },
        {
          metin: yazi('fotografCek'),
          Ikon: PhotoCameraOutlined,
          // Wrapped because the controller must be told where the picture comes from. The two
          // actions above can be handed over bare, as MobX binds the controller's methods to it.
          bas: () => c.fotografAl('kamera'),
        },
        {
          metin: yazi('galeridenSec'),
          Ikon: PhotoLibraryOutlined,
          bas: () => c.fotografAl('galeri'),
        },
      ],
    })
  return (
    <ButtonBase
      type="button"
      aria-label={islemler}
      onClick={menuyuAc}
      sx={{ position: 'relative', justifySelf: 'center', borderRadius: '30px' }}
    >
      <ProfilResmi resim={c.form.kayit.resim} boyut={96} yaricap={30} />
      <Box
        component="span"
        sx={{
          position: 'absolute',
          bottom: -8,
          insetInlineEnd: -8,
          display: 'flex',
          padding: 1,
          borderRadius: '50%',
          bgcolor: 'marka.main',
          color: '#fff',
        }}
      >
        <PhotoCameraOutlined fontSize="small" />
      </Box>
    </ButtonBase>
  )
})
