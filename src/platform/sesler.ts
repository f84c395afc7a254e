export interface Sesler {
  /** Plays a sound file that the app ships. Sounds may overlap. */
  cal(yol: string): Promise<void>
}
export const sesler: Sesler = {
  cal: yol => new Audio(import.meta.env.BASE_URL + yol).play(),
}
