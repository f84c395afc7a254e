/*
 * Shows one blank form and offers its output and settings. The sheet does its own drawing and
 * reads the output settings itself, so the settings menu hands nothing back to the page. The
 * output buttons call `formuCikar` without groups of students, unlike the page on which students
 * are chosen.
 */
import SettingsOutlined from '@mui/icons-material/SettingsOutlined'
import { List } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { CubukDugmesi, Sayfa } from '../../common/sayfa/Sayfa'
import { secimMenusuGoster } from '../../common/sorular/menuler'
import { CiktiDugmeleri } from '../../document/CiktiDugmeleri'
import { yazi } from '../../i18n/metinler'
import type { OptikForm } from '../../model/tablolar'
import { GorunumSatirlari } from '../ciktiAyarlari/GorunumSatirlari'
import { sigmayanAlanlariBildir } from '../output/formCiktisi'
import { formuCikar } from '../output/formuCikar'
import { FormYapragi } from './FormYapragi'

/**
 * Also the argument of OgrencileriFormaYazPage, so a change here reaches both pages.
 */
export interface FormArgumani {
  form: OptikForm
}

const ayarlariGoster = () =>
  secimMenusuGoster(yazi('ayarlar'), {
    icerik: (
      <List component="div">
        <GorunumSatirlari />
      </List>
    ),
  })

/** A form as it is printed blank, and the ways to print, save and share it. */
const OptikFormOnizlemePage: Ekran<FormArgumani> = observer(({ arguman: { form }, kapat }) => {
  // Runs after the page is rendered, and again only when another form comes. What the call returns
  // goes to React as the effect's cleanup.
  useEffect(() => sigmayanAlanlariBildir(form), [form])
  return (
    <Sayfa
      baslik={form.ad}
      geri={kapat}
      eylemler={
        <>
          <CiktiDugmeleri
            yazdirMetni={yazi('optikFormuDisariAktar')}
            cikar={hedef => formuCikar(hedef, form)}
          />
          <CubukDugmesi metin={yazi('ayarlar')} Ikon={SettingsOutlined} bas={ayarlariGoster} />
        </>
      }
    >
      <FormYapragi form={form} />
    </Sayfa>
  )
})
export default OptikFormOnizlemePage
