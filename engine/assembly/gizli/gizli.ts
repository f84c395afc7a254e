// Asks whether something hides bubbles. What it covers is neither marked nor blank, so such values stay open. Each of these
// files knows one thing by what it leaves in the picture, and misses what the others find:
// - `parmak`: a finger is dark, and hides the frame on its way to a bubble.
// - `goruntu/kalite`: a reflection leaves white paper without print.
// - `harf`: a fold leaves nothing of a letter's look, even where its crease or its shadow is as strong as print. In a
//   photograph it is followed along a line, which noise doesn't hide.
// - `kat`: a fold leaves even paper where ring and letter of several neighbours should be. What is pale beside them lies
//   under it too, also where half a letter is left.
import { silinenSay, silinenVar } from '../goruntu/kalite'
import { belirsizYap } from '../isaret/karar'
import { degerSayisi } from '../izgara/form'
import { Ayarlar } from '../yapilar'
import { harfleriOlc, harfsizleriBul } from './harf'
import { katlariBul } from './kat'
import { parmagaBak } from './parmak'

/**
 * Leaves all values open that something hides, and tells how many of them a fold does. `parlak`: a reflection lies on the
 * sheet. `olculdu`: its letters were measured already.
 */
export function gizlenenleriBul(a: Ayarlar, parlak: bool, olculdu: bool, dosyadan: bool): i32 {
  parmagaBak(a)
  for (let i = 0; parlak && i < degerSayisi; i++) if (silinenSay(i)) belirsizYap(i)
  // The next frame may have more of its print left.
  let harfsiz = 0
  if (dosyadan || !silinenVar) {
    if (!olculdu) harfleriOlc(a, dosyadan)
    harfsiz = harfsizleriBul(a, dosyadan)
  }
  return harfsiz + katlariBul(a, silinenVar)
}
