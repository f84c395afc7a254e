/** For the archive that is being handed over. The next one takes its place, the next start deletes it. */
export const YEDEK_KLASORU = 'yedek'
