import { AyarDepo, type AyarSahibi, UYGULAMA } from './ayarDepo'

type Deger = number | boolean | string
/** The kind of value that a default stands for. */
type Turu<D> = D extends number ? number : D extends boolean ? boolean : string

/**
 * A setting by name: its number and default stand in one place. `S` is what it has to be told to know its owner:
 * nothing, or a record such as an exam.
 */
export interface Ayar<D, S extends readonly AyarSahibi[] = []> {
  readonly no: number
  readonly varsayilan: D
  oku(...sahip: S): D
  yaz(deger: D, ...sahip: S): void
  /** The same setting where another value is the usual one. */
  varsayilanla(varsayilan: D): Ayar<D, S>
}

/** Makes the settings of one owner, or of one kind of owner. A number that is given twice fails at once. */
interface AyarAilesi<S extends readonly AyarSahibi[]> {
  <D extends Deger>(no: number, varsayilan: D): Ayar<Turu<D>, S>
  readonly nolar: ReadonlySet<number>
}
type OrtakAile = Pick<AyarAilesi<[]>, 'nolar'>

const aileler = new Map<number | symbol, Set<number>>()
// A module that was changed gives its numbers again.
import.meta.hot?.on('vite:beforeUpdate', () => {
  for (const nolar of aileler.values()) nolar.clear()
})

function depodanOku(no: number, sahip: AyarSahibi, varsayilan: Deger): Deger {
  if (typeof varsayilan === 'number') return AyarDepo.intAyarOku(no, sahip, varsayilan)
  if (typeof varsayilan === 'string') return AyarDepo.metinAyarOku(no, sahip, varsayilan)
  return AyarDepo.boolAyarOku(no, sahip, varsayilan)
}

/**
 * `ayarlar(owner)` makes settings of this owner, `ayarlar<Sinav>()` settings of which every exam has its own value.
 * An owner that also has those of a common family, as each list does, names it as `ortak`.
 */
export function ayarlar(sahip: number, ortak?: OrtakAile): AyarAilesi<[]>
export function ayarlar<S extends AyarSahibi>(): AyarAilesi<[sahip: S]>
export function ayarlar(bilinen?: number, ortak?: OrtakAile): unknown {
  const anahtar = bilinen ?? Symbol()
  const nolar = aileler.get(anahtar) ?? new Set()
  aileler.set(anahtar, nolar)
  const yap = (no: number, varsayilan: Deger): Ayar<Deger, [sahip: AyarSahibi]> => ({
    no,
    varsayilan,
    oku: sahip => depodanOku(no, bilinen ?? sahip, varsayilan),
    yaz: (deger, sahip) =>
      AyarDepo.ayarYaz(no, typeof deger === 'boolean' ? Number(deger) : deger, bilinen ?? sahip),
    varsayilanla: baska => yap(no, baska),
  })
  const ayar = (no: number, varsayilan: Deger) => {
    if (nolar.has(no) || ortak?.nolar.has(no)) throw new Error(`Setting ${no} stands twice`)
    nolar.add(no)
    return yap(no, varsayilan)
  }
  return Object.assign(ayar, { nolar })
}

/** The settings of the whole app. */
export const uygulamaAyari = ayarlar(UYGULAMA)
