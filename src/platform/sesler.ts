export interface Sesler {
  /** Plays a sound file that the app ships. Sounds may overlap. */
  cal(yol: string): Promise<void>
}
export const sesler: Sesler = {
  cal(yol) {
    const ses = new Audio(import.meta.env.BASE_URL + yol)
    // A page has some dozens of players. The browser takes back late what isn't given back, and then all is silent.
    ses.onended = () => {
      ses.removeAttribute('src')
      ses.load()
    }
    return ses.play()
  },
}
