/** The language files that the build found, by their folder. */
declare const __DIL_DOSYALARI__: Readonly<Record<string, readonly string[]>>
declare const __SURUM__: string

declare module 'pdfkit/output' {
  export function toBlob(belge: PDFKit.PDFDocument): Promise<Blob>
}
