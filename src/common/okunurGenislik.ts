/** On a tablet nobody's eye finds the end of a row that runs over the whole width. */
export const okunurGenislik = {
  '@container (min-width: 700px)': { marginInline: 'calc(50% - 320px)' },
}
