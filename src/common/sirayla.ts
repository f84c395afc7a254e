/**
 * Does what it is given one after the other, whether or not the one before has failed. An empty function waits for all
 * that was given so far.
 */
export function siraAc(): <T>(is: () => T | Promise<T>) => Promise<T> {
  let sonuncu: Promise<unknown> = Promise.resolve()
  return is => {
    const sonuc = sonuncu.then(is)
    sonuncu = sonuc.catch(() => {})
    return sonuc
  }
}
