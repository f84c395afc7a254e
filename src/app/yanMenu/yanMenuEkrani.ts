/*
 * Describes the side menu as a window whose code loads on demand.
 */
import type { TembelEkran } from '../../common/katmanlar/gezgin'

export const yanMenu: TembelEkran = { yukle: () => import('./YanMenu'), pencere: true }
