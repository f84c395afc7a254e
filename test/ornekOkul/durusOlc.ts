/** How long work takes, and the longest time that the page stood still meanwhile; in milliseconds. */
export async function durusOlc(
  is: () => Promise<unknown>,
): Promise<{ sure: number; durus: number }> {
  let bitti = false
  let durus = 0
  const bas = performance.now()
  const izle = (async () => {
    let son = bas
    while (!bitti) {
      await new Promise(devam => setTimeout(devam))
      durus = Math.max(durus, performance.now() - son)
      son = performance.now()
    }
  })()
  await is()
  const sure = performance.now() - bas
  bitti = true
  await izle
  return { sure, durus }
}
