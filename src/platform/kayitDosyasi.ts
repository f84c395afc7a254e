/** The file with all records. */
export const KAYIT_DOSYASI = 'velmora2.db'
