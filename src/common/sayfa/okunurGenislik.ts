/** On a tablet nobody's eye finds the end of a row that runs over the whole width. `pay` is what a phone leaves free. */
export const okunur = (yer: 'marginInline' | 'paddingInline', pay = 0) => ({
  '@container (min-width: 700px)': { [yer]: `calc(50% - ${320 - pay}px)` },
})
export const okunurGenislik = okunur('marginInline')
