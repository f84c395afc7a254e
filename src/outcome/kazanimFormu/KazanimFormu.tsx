/*
 * Describes the form that adds or edits an outcome, with its text, which is required and limited
 * in length, and the group it belongs to. kayitFormu turns the description into a screen.
 */
import { bosBirakilamazDogrula, enFazla, ilkHata } from '../../common/alanlar/dogrulama'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { Okuma } from '../../common/Okuma'
import { kazanimGruplari, kazanimlar } from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { kayitFormu } from '../../lists/KayitFormu'
import type { KayitFormTanimi } from '../../lists/kayitFormTanimi'
import { yeniKayit } from '../../model/tablo'
import { type Kazanim, kazanimTablosu } from '../../model/tablolar'
import { EN_UZUN_KAZANIM } from '../kazanimDosyalari/kazanimlariOku'

/**
 * As a function it makes a new Okuma of the groups at each call, instead of one when the module
 * loads.
 */
const kazanimFormTanimi = (): KayitFormTanimi<Kazanim> => ({
  oge: 'kazanim',
  // Of one group there are many.
  yeni: onceki => yeniKayit(kazanimTablosu, { kazanimGrupId: onceki?.kazanimGrupId ?? 0 }),
  ad: ({ kazanim }) => kazanim,
  alanlar: [
    {
      alan: 'kazanim',
      etiket: 'kazanim',
      cokSatirli: true,
      dogrula: ilkHata(bosBirakilamazDogrula, enFazla(EN_UZUN_KAZANIM)),
    },
    {
      alan: 'kazanimGrupId',
      etiket: 'kazanimGrup',
      yok: 'grupYok',
      kayitlar: new Okuma(() => kazanimGruplari.sorgula()),
      // Lets a group that is not in the list yet be added while an outcome is being written.
      ekle: () => ekranAc(ekranlar.KazanimGrubuFormu, { tekKayit: true }),
    },
  ],
  adiylaBul: kazanimlar.kazanimBulMetin,
  depo: kazanimlar,
})
export default kayitFormu(kazanimFormTanimi)
