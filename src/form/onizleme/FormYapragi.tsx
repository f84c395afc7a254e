import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { MesgulKatmani } from '../../common/sayfa/MesgulKatmani'
import type { OptikForm } from '../../model/tablolar'
import { Cizilen } from './Cizilen'
import { FormYapragiController } from './FormYapragiController'

/** The blank sheet of a form, white in every theme and never mirrored. Moved and enlarged by fingers and keys. */
export const FormYapragi = observer(({ form }: { form: OptikForm }) => {
  const [c] = useState(() => new FormYapragiController(() => form))
  return (
    <Cizilen yaprak={c}>
      <canvas
        ref={c.baslat}
        role="img"
        aria-label={form.ad}
        tabIndex={0}
        onPointerDown={c.parmakBasti}
        onPointerMove={c.parmakOynadi}
        onPointerUp={c.parmakKalkti}
        onPointerCancel={c.parmakKalkti}
        onKeyDown={c.tusaBasildi}
        style={{ display: 'block', width: '100%', height: '100%', touchAction: 'none' }}
      />
      {!c.tumu.deger && <MesgulKatmani />}
    </Cizilen>
  )
})
