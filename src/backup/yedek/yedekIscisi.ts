/*
 * Lets the page call the worker's `islemler`, importing only their type.
 */
import { isci } from '../../platform/isci'
import type { islemler } from './yedek.isci'

export const yedekIscisi = isci<typeof islemler>(
  () => new Worker(new URL('./yedek.isci.ts', import.meta.url), { type: 'module' }),
)
