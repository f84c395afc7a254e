/** The file with all records. */
export const KAYIT_DOSYASI = 'velmora2.db'
/** The name of the error that says that the browser has dropped it. */
export const KAYIP = 'DataLossError'
/** The name of the error that says that a part of it can't be read any more. */
export const HASAR = 'DataDamageError'
/** Has the last damaged one, as it was before another took its place. */
export const HASARLI_KLASORU = 'hasarli'
