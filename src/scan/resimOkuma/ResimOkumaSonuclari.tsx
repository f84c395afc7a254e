/*
 * Shows the outcome of a batch as a column of cards, one for each section that has something in
 * it. The screen makes one controller from its argument and keeps it; the cards read their counts
 * from it and their buttons call it, so a paper stored from one card moves to another as the
 * observers render again. Leaving goes through useYarimIs, which is given the work still undone
 * and the question to ask. The pictures that couldn't be read come last and are leafed through one
 * at a time.
 */
import CloseOutlined from '@mui/icons-material/CloseOutlined'
import { Box, Button } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { type ReactNode, useCallback, useEffect, useState } from 'react'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { useYarimIs } from '../../common/katmanlar/yarimIs'
import { YakinResim } from '../../common/resim/YakinResim'
import { BaslikliKart } from '../../common/sayfa/BaslikliKart'
import { KomsuDugmesi } from '../../common/sayfa/KomsuDugmesi'
import { Okunan } from '../../common/sayfa/Okunan'
import { CubukDugmesi, Sayfa } from '../../common/sayfa/Sayfa'
import { yazi } from '../../i18n/metinler'
import { ilerlemeMetni } from '../../i18n/rakamlar'
import {
  EKLENMEYENLER,
  ResimOkumaSonucController,
  type TopluOkumaControllerArgument,
} from './ResimOkumaSonucController'
import type { ResimOkumalari } from './resimleriOku'

/**
 * adet is handed in rather than taken from the section's list, because for eklenen the papers
 * still stored are counted, which can be fewer than were added.
 */
interface BolumOzellikleri {
  ad: keyof ResimOkumalari
  adet: number
  children: ReactNode
}

/** What became of the papers, or what is to be done with them. */
const bolumAdlari: Readonly<Record<keyof ResimOkumalari, () => string>> = {
  // Functions, so that a text is looked up when a card is drawn and not when the module loads. The
  // Record type demands a title for every section.
  eklenen: () => yazi('eklenen'),
  eklenemeyen: () => yazi('eklenemeyen'),
  kitapcikBos: () => yazi('itemBosBirakildi', 'kitapcikTuru'),
  zatenVar: () => yazi('itemZatenMevcut', 'kagit'),
  eksik: () => yazi('ogrencininEksikBilgileriniTamamlayin'),
  sahibiBelirsiz: () => yazi('kagitHangiOgrenciyeAit'),
  cokluSecenekIsaretlenen: () => yazi('cokluSecenekIsaretlenen'),
  optikFormKirisik: () => yazi('optikFormKirisik'),
  okunamayan: () => yazi('okunamayan'),
}

const Bolum = observer(
  ({ ad, adet, children }: BolumOzellikleri) =>
    adet > 0 && (
      <BaslikliKart baslik={`${bolumAdlari[ad]()} (${yazi('adetItem', adet, 'kagit')})`}>
        <Box
          sx={{ display: 'flex', gap: 1, padding: 1.5, '& > button': { flex: 1, minHeight: 48 } }}
        >
          {children}
        </Box>
      </BaslikliKart>
    ),
)

const Okunamayanlar = observer(({ c }: { c: ResimOkumaSonucController }) => {
  const { okunamayan } = c.okumalar
  const { sira } = c
  // Undefined when the list is empty. The children of Bolum are built even if it then shows
  // nothing, so the picture has to be checked for below.
  const resim = okunamayan[sira]
  const komsu = { oge: 'resim', sira, adet: okunamayan.length, git: c.resmeGit } as const
  return (
    <Bolum ad="okunamayan" adet={okunamayan.length}>
      <Box sx={{ flex: 1, minWidth: 0 }}>
        <Box sx={{ display: 'flex', alignItems: 'center', justifyContent: 'space-between' }}>
          <KomsuDugmesi adim={-1} {...komsu} />
          <b>{ilerlemeMetni(sira + 1, okunamayan.length)}</b>
          <KomsuDugmesi adim={1} {...komsu} />
        </Box>
        <Box sx={{ height: '60vh' }}>
          {resim && <YakinResim key={sira} resim={resim} ad={yazi('resim')} />}
        </Box>
      </Box>
    </Bolum>
  )
})

/** What became of the pictures that were read, and the ways to correct it. */
const ResimOkumaSonuclari: Ekran<TopluOkumaControllerArgument> = observer(({ arguman, kapat }) => {
  const [c] = useState(() => new ResimOkumaSonucController(arguman))
  // baslat's answer becomes the effect's cleanup. As c stays the same, it runs when the screen
  // goes away, not at each render.
  useEffect(() => c.baslat(), [c])
  // The callback keeps its identity between renders, while yarim and birakmaSorusu are read from
  // the controller only when asked for, so both fit the papers waiting at that moment.
  const cik = useYarimIs(
    useCallback(() => c.yarim, [c]),
    kapat,
    { argumanSaklanir: false, soru: () => c.birakmaSorusu },
  )
  return (
    <Sayfa
      baslik={yazi('resimlerdenOku')}
      on={<CubukDugmesi metin={yazi('kapat')} Ikon={CloseOutlined} bas={cik} />}
    >
      <Okunan okuma={c.servis}>
        {() => (
          <>
            <Bolum ad="eklenen" adet={c.eklenenler.length}>
              <Button variant="outlined" onClick={c.eklenenleriDuzenle}>
                {yazi('duzenle')}
              </Button>
              <Button variant="outlined" color="error" onClick={c.eklenenleriSil}>
                {yazi('sil')}
              </Button>
            </Bolum>
            {EKLENMEYENLER.map(bolum => (
              <Bolum key={bolum} ad={bolum} adet={c.okumalar[bolum].length}>
                <Button variant="outlined" onClick={() => c.duzenle(bolum)}>
                  {yazi(bolum === 'cokluSecenekIsaretlenen' ? bolum : 'duzenle')}
                </Button>
              </Bolum>
            ))}
            <Okunamayanlar c={c} />
          </>
        )}
      </Okunan>
    </Sayfa>
  )
})
export default ResimOkumaSonuclari
