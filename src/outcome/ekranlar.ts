/*
 * Names the screens for outcomes and their groups, each typed by what it is opened with. Each page
 * sits behind a dynamic import, so loading this list doesn't load the pages.
 */
import { ekran } from '../common/katmanlar/gezgin'
import type { KayitFormArgumani } from '../lists/kayitFormTanimi'
import type { Kazanim, KazanimGrup, Sinav } from '../model/tablolar'

/**
 * The keys are also used by `yollar` in ekranYollari.ts: renaming a screen here means renaming its
 * route there.
 */
export const kazanimEkranlari = {
  Kazanimlar: ekran<{ tekSecim?: true } | undefined, readonly Kazanim[]>(
    () => import('./kazanimListesi/Kazanimlar'),
  ),
  KazanimFormu: ekran<KayitFormArgumani<Kazanim> | undefined, readonly Kazanim[]>(
    () => import('./kazanimFormu/KazanimFormu'),
  ),
  KazanimGruplari: ekran<undefined, readonly KazanimGrup[]>(
    () => import('./kazanimGruplari/KazanimGruplari'),
  ),
  KazanimGrubuFormu: ekran<KayitFormArgumani<KazanimGrup> | undefined, readonly KazanimGrup[]>(
    () => import('./kazanimGruplari/KazanimGrubuFormu'),
  ),
  SinavKazanimSayfasi: ekran<{ readonly sinav: Sinav }>(
    () => import('./soruKazanimlari/SinavKazanimSayfasi'),
  ),
}
