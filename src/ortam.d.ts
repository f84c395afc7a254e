/** The language files that the build found, by their folder. */
declare const __DIL_DOSYALARI__: Readonly<Record<string, readonly string[]>>
declare const __SURUM__: string
/** Addresses of what is kept on the phone only once it was used. */
declare const __ISTENINCE__: RegExp

declare module 'pdfkit/output' {
  export function toBlob(belge: PDFKit.PDFDocument): Promise<Blob>
}

/** Writes a file in place, in workers alone. The page's types leave it out. */
interface FileSystemSyncAccessHandle {
  getSize(): number
  truncate(boyut: number): void
  write(baytlar: BufferSource, secenek?: { at?: number }): number
  flush(): void
  close(): void
}
interface FileSystemFileHandle {
  createSyncAccessHandle(): Promise<FileSystemSyncAccessHandle>
}
