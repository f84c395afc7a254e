import { expect, test } from 'vitest'
import { gezgin } from '../common/gezgin'
import { acilis } from './acilis'

test('a network that comes back after a failed start leaves the open screens alone', () => {
  gezgin.bastanBasla(() => null)
  acilis.durumaGec('acik')
  void acilis.tekrarDene()
  expect(acilis.durum).toBe('acik')
})
