import { type Islemler, isciOl } from '../src/platform/isci'

/** Runs a worker's handlers in the test's own thread. What they are sent is copied as by a real one. */
class IsciYerine {
  constructor(adres: URL) {
    const { port1, port2 } = new MessageChannel()
    import(adres.href).then(({ islemler }: { islemler: Islemler }) => isciOl(islemler, port1))
    // biome-ignore lint/correctness/noConstructorReturn: callers use the port as the worker
    return Object.assign(port2, { terminate: () => port2.close() })
  }
}
Object.assign(globalThis, { Worker: IsciYerine })
