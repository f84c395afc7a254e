/** Phones write "tr-TR" or "tr_TR". */
const dilKodu = (etiket: string) => etiket.split(/[-_]/, 1)[0]

const SES_YOK: readonly string[] = [
  'synthesis-unavailable',
  'synthesis-failed',
  'language-unavailable',
  'voice-unavailable',
] satisfies SpeechSynthesisErrorCode[]

export const konusma = {
  /**
   * Says a text with the phone's voice, in the given language if it has it. Ends what is just being said. Many phones
   * have no voice, or browsers that don't use it.
   */
  soyle(metin: string, dil: string, sesYok: () => void): void {
    if (!('speechSynthesis' in globalThis)) {
      sesYok()
      return
    }
    const soz = new SpeechSynthesisUtterance(metin)
    // They may arrive late: until then the phone finds one by the language.
    const sesler = speechSynthesis.getVoices()
    const ses =
      sesler.find(({ lang }) => dilKodu(lang) === dilKodu(dil)) ?? sesler.find(s => s.default)
    soz.voice = ses ?? null
    soz.lang = ses?.lang ?? dil
    soz.onerror = ({ error }) => {
      if (SES_YOK.includes(error)) sesYok()
    }
    speechSynthesis.cancel()
    speechSynthesis.speak(soz)
  },
}
