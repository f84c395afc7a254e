import { sesCal } from '../../common/sesler'
import { MesajServis } from './mesajServis'

/** Fetches what the support has written. On the open page of messages it counts as read at once. */
export async function bildirimGeldi(): Promise<void> {
  await MesajServis.bildirimleriEsitle({ sessiz: true })
  if (MesajServis.okunmamisSayisi > 0) sesCal('bildirim_geldi')
}
