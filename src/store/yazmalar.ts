const surenler = new Set<Promise<unknown>>()

/** To be called with each write to the disk: until it has ended, its screen stays and no update restarts the app. */
export function yazmayiIzle<T>(yazma: Promise<T>): Promise<T> {
  surenler.add(yazma)
  const bitti = () => surenler.delete(yazma)
  yazma.then(bitti, bitti)
  return yazma
}

export const yaziliyorMu = (): boolean => surenler.size > 0

export async function yazmalariBekle(): Promise<void> {
  await Promise.allSettled(surenler)
  // Whoever waits for them goes on first.
  await new Promise(devam => setTimeout(devam))
}
