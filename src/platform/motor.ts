const adres = new URL('../../engine/build/liboptikokuyucu.wasm', import.meta.url)

/** Fetches and compiles the reading engine. */
export const motor = {
  derle: (): Promise<WebAssembly.Module> => WebAssembly.compileStreaming(fetch(adres)),
}
