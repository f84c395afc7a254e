import { kodYukle } from '../kodYukle'
import { calistir } from '../komut'
import { type Ekran, gezgin, type TembelEkran } from './katman'

export { type Ekran, type EkranOzellikleri, gezgin, type TembelEkran } from './katman'

/**
 * Lists a screen: by the name of its module, with what it is opened with and what it answers. These types
 * aren't taken from the module, since screens open each other.
 */
export const ekran = <A = undefined, S = void>(
  yukle: () => Promise<{ default: Ekran<A, S> }>,
): TembelEkran<A, S> => ({ yukle })

const koduGetir = <A, S>(ekran: TembelEkran<A, S>) =>
  calistir('ekranAc', async calisma => (await calisma.bekle(kodYukle(ekran.yukle))).default, {
    iptalEdilebilir: true,
  })

type Arguman<A> = undefined extends A ? [arguman?: A] : [arguman: A]

/** Opens a screen and waits for its answer; undefined when it was left without one. */
export async function ekranAc<A, S>(
  ekran: Ekran<A, S> | TembelEkran<A, S>,
  ...[arguman]: Arguman<A>
): Promise<S | undefined> {
  gezgin.acmayiDenetle()
  const Bilesen = 'yukle' in ekran ? await koduGetir(ekran) : ekran
  if (Bilesen && 'ad' in ekran) Bilesen.displayName = ekran.ad
  return Bilesen && (gezgin.ac(Bilesen, arguman, 'pencere' in ekran) as Promise<S | undefined>)
}

/** Opens a dialog or sheet over the current screen and waits for its answer. */
export async function pencereAc<A, S>(
  pencere: Ekran<A, S>,
  ...[arguman]: Arguman<A>
): Promise<S | undefined> {
  gezgin.acmayiDenetle()
  return gezgin.ac(pencere, arguman, true) as Promise<S | undefined>
}
