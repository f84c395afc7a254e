/** Phones write "tr-TR" or "tr_TR". */
const dilKodu = (etiket: string) => etiket.split(/[-_]/, 1)[0]

export const konusma = {
  /** Says a text with the phone's voice, in the given language if it has it. Ends what is just being said. */
  soyle(metin: string, dil: string): void {
    const soz = new SpeechSynthesisUtterance(metin)
    // They may arrive late: until then the phone finds one by the language.
    const sesler = speechSynthesis.getVoices()
    const ses =
      sesler.find(({ lang }) => dilKodu(lang) === dilKodu(dil)) ?? sesler.find(s => s.default)
    soz.voice = ses ?? null
    soz.lang = ses?.lang ?? dil
    speechSynthesis.cancel()
    speechSynthesis.speak(soz)
  },
}
