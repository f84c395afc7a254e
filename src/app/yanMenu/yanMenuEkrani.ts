import type { TembelEkran } from '../../common/gezgin'

export const yanMenu: TembelEkran = { yukle: () => import('./YanMenu'), pencere: true }
