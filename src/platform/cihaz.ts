// Not all browsers have it, and the types neither.
declare global {
  interface Navigator {
    userAgentData?: {
      getHighEntropyValues(adlar: string[]): Promise<{ platform: string; platformVersion: string }>
    }
  }
}

export const cihaz = {
  /** The release of Android, such as 13; nothing on other phones, and where the browser hides it. */
  async androidSurumu(): Promise<number | undefined> {
    const bilgi = await navigator.userAgentData?.getHighEntropyValues(['platformVersion'])
    return bilgi?.platform === 'Android'
      ? Number(bilgi.platformVersion.split('.', 1)[0])
      : undefined
  },
}
