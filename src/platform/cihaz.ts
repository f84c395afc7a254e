// Not all browsers have it, and the types neither.
declare global {
  interface Navigator {
    userAgentData?: {
      platform: string
      getHighEntropyValues(adlar: string[]): Promise<{ platform: string; platformVersion: string }>
    }
  }
}

export const cihaz = {
  /** What support needs to know of it. */
  tanim: (): { ad: string; detay: string } => ({
    ad: navigator.userAgentData?.platform ?? '',
    detay: navigator.userAgent,
  }),
  iPhoneMu: (): boolean =>
    /iPhone|iPad/.test(navigator.userAgent) ||
    // How an iPad names itself.
    (navigator.userAgent.includes('Macintosh') && navigator.maxTouchPoints > 1),
  /** Language and country, such as tr_TR. */
  yerelAd: (): string => navigator.language.replaceAll('-', '_'),

  /** The release of Android, such as 13; nothing on other phones, and where the browser hides it. */
  async androidSurumu(): Promise<number | undefined> {
    const bilgi = await navigator.userAgentData?.getHighEntropyValues(['platformVersion'])
    return bilgi?.platform === 'Android'
      ? Number(bilgi.platformVersion.split('.', 1)[0])
      : undefined
  },
}
