/*
 * Checks two list helpers on lists short enough to work out by hand.
 */
import { expect, test } from 'vitest'
import { dongusalOgeSec } from './dongusalOgeSec'
import { listeFarki } from './listeFarki'

test('a choice goes round, and a single item leaves none', () => {
  expect(dongusalOgeSec(['A', 'B', 'C'], 7)).toBe('B')
  expect(dongusalOgeSec(['A', 'B', 'C'], -1)).toBeUndefined()
  expect(dongusalOgeSec(['A'], 2)).toBeUndefined()
})

test('what turns one list into the other, in the order of the lists', () => {
  const eskiler = [{ no: 1 }, { no: 2 }, { no: 3 }]
  const yeniler = [{ no: 4 }, { no: 3 }, { no: 1 }, { no: 5 }]
  // The first result follows the old list, so 1 comes before 3 although the new list has them the
  // other way round; eklenecek follows the new list.
  expect(listeFarki(eskiler, yeniler, (eski, yeni) => eski.no === yeni.no)).toEqual({
    guncellenecek: [{ no: 1 }, { no: 3 }],
    eklenecek: [{ no: 4 }, { no: 5 }],
    silinecek: [{ no: 2 }],
  })
})
