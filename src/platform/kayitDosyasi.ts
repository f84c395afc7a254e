/** The file with all records. */
export const KAYIT_DOSYASI = 'velmora2.db'
/** The name of the error that says that the browser has dropped it. */
export const KAYIP = 'DataLossError'
