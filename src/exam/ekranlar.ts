/*
 * Registers the exam screens under the names by which they are opened, each with the type of its
 * argument, the type of its result and a function that loads it. The screens' modules are reached
 * only through `import()`, so their code is fetched when the loader is called and not when this
 * table is read. The argument types come in by `import type`, which vanishes at run time; an
 * ordinary import could pull the screens in at once.
 */
import { ekran } from '../common/katmanlar/gezgin'
import type { KayitFormArgumani } from '../lists/kayitFormTanimi'
import type { Ders, IsaretDeseni, Ogrenci, Sinav, SinavGrup } from '../model/tablolar'
import type { CevaplarArgumani } from './cevapAnahtari/CevapAnahtariController'
import type {
  KagitEditControllerArgument,
  KaydedilenKagitlar,
} from './kagitDuzenleme/kagitDuzenlemeyeAc'
import type { SinavKagitlariControllerArgument } from './kagitListesi/KagitListesiController'
import type { OgrenciSecmeArgumani } from './ogrenciSecme/OgrenciSecmeEkrani'
import type { OnlineSinavArgumani } from './onlineSinav/OnlineSinavController'
import type { PuanGuncelleArgumani } from './puanGuncelle/PuanGuncelleController'
import type { SinavFormArgumani } from './sinavForm/SinavDuzenleController'
import type { SinavGruplariArgumani } from './sinavGrubuListesi/SinavGruplari'
import type { SinavListesiControllerArgument } from './sinavListesi/SinavListesiController'
import type { SinavVeyaGrup } from './sinavListesi/SinavVeyaGrupSec'
import type { SonucluKagit } from './sinavVerisi'

/**
 * The first type is what the opener passes, the second what the screen gives back; Cevaplar,
 * OnlineSinavEkrani and PuanGuncelle name no result. `| undefined` marks a screen that also opens
 * without an argument: DersFormu takes a draft, a record or nothing, while KagitDuzenlemeEkrani
 * must be given something. The keys are also those used in `yollar`, whose type is checked against
 * this table, so a renamed screen has to be renamed there too.
 */
export const sinavEkranlari = {
  SinavListesi: ekran<SinavListesiControllerArgument | undefined, readonly Sinav[]>(
    () => import('./sinavListesi/SinavListesi'),
  ),
  SinavVeyaGrupSec: ekran<undefined, SinavVeyaGrup>(
    () => import('./sinavListesi/SinavVeyaGrupSec'),
  ),
  SinavFormu: ekran<SinavFormArgumani | undefined, readonly Sinav[]>(
    () => import('./sinavForm/SinavFormu'),
  ),
  SinavGruplari: ekran<SinavGruplariArgumani | undefined, readonly SinavGrup[]>(
    () => import('./sinavGrubuListesi/SinavGruplari'),
  ),
  SinavGrubuFormu: ekran<KayitFormArgumani<SinavGrup> | undefined, readonly SinavGrup[]>(
    () => import('./sinavGrubuForm/SinavGrubuFormu'),
  ),
  Cevaplar: ekran<CevaplarArgumani | undefined>(() => import('./cevapAnahtari/Cevaplar')),
  KagitDuzenlemeEkrani: ekran<KagitEditControllerArgument, KaydedilenKagitlar>(
    () => import('./kagitDuzenleme/KagitDuzenlemeEkrani'),
  ),
  KagitListesi: ekran<SinavKagitlariControllerArgument | undefined, readonly SonucluKagit[]>(
    () => import('./kagitListesi/KagitListesi'),
  ),
  OnlineSinavEkrani: ekran<OnlineSinavArgumani>(() => import('./onlineSinav/OnlineSinavEkrani')),
  OgrenciSecmeEkrani: ekran<OgrenciSecmeArgumani, readonly Ogrenci[]>(
    () => import('./ogrenciSecme/OgrenciSecmeEkrani'),
  ),
  PuanGuncelle: ekran<PuanGuncelleArgumani>(() => import('./puanGuncelle/PuanGuncelle')),
  DersListesi: ekran<undefined, readonly Ders[]>(() => import('./dersListesi/DersListesi')),
  DersFormu: ekran<KayitFormArgumani<Ders> | undefined, readonly Ders[]>(
    () => import('./dersListesi/DersFormu'),
  ),
  DesenListesi: ekran<undefined, readonly IsaretDeseni[]>(
    () => import('./desenListesi/DesenListesi'),
  ),
  DesenFormu: ekran<KayitFormArgumani<IsaretDeseni> | undefined, readonly IsaretDeseni[]>(
    () => import('./desenListesi/DesenFormu'),
  ),
}
