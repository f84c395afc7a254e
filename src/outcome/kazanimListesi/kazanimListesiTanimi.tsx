/*
 * Describes the outcome list for a controller: where its rows come from, how they are sorted,
 * edited and deleted, and what surrounds them. The state stays in the controller, and the closures
 * here read it when they are called. Its tekSecim decides between a filter bar and a menu.
 */
import CreateNewFolderOutlined from '@mui/icons-material/CreateNewFolderOutlined'
import FileDownloadOutlined from '@mui/icons-material/FileDownloadOutlined'
import FileUploadOutlined from '@mui/icons-material/FileUploadOutlined'
import NoteAddOutlined from '@mui/icons-material/NoteAddOutlined'
import TableChartOutlined from '@mui/icons-material/TableChartOutlined'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { kazanimlar } from '../../db/kayitlar'
import { yazi } from '../../i18n/metinler'
import type { KayitListeTanimi } from '../../lists/kayitListeTanimi'
import type { Kazanim } from '../../model/tablolar'
import {
  bosKazanimSablonuOlustur,
  kazanimlariExceldenAl,
  kazanimlariExceleAktar,
} from '../kazanimDosyalari/kazanimDosyalari'
import { KazanimFiltresi } from './KazanimFiltresi'
import type { KazanimListesiController } from './KazanimListesiController'

/**
 * Needs a controller whose methods are already bound, because silmeSorusu and gruplariAc are
 * passed on bare. tekSecim is read at once, so it must be set before the call; c.liste may still
 * be missing, as nothing here touches it.
 */
export const kazanimListesiTanimi = (c: KazanimListesiController): KayitListeTanimi<Kazanim> => ({
  oge: 'kazanim',
  baslik: 'kazanimlar',
  sahip: ayarSahipleri.Kazanimlar,
  kayitlar: () => kazanimlar.sorgula(),
  satir: ({ kazanim, kazanimGrupId }) => ({
    ad: kazanim,
    alt: c.grupAdlari.get(kazanimGrupId) ?? yazi('grupYok'),
  }),
  siralamaTurleri: ['ad', 'tarih'],
  ekle: taslak => c.formuAc({ taslak }),
  duzenle: kayit => c.formuAc({ kayit }),
  silmeSorusu: c.silmeSorusu,
  sil: (kazanim, toplu) => kazanimlar.sil(kazanim, toplu),
  ...(c.tekSecim
    ? {
        secim: 'tek',
        aramaFiltrede: true,
        // An empty condition stands for all groups. Passing 0 on would match just the outcomes
        // without a group.
        filtre: () => (c.grupId ? { kazanimGrupId: c.grupId } : {}),
        filtreCubugu: <KazanimFiltresi c={c} />,
      }
    : {
        // The list's common entries stay first and the outcome entries follow them; returning a
        // new array leaves the given one unchanged.
        menu: ortak => [
          ...ortak,
          {
            metin: yazi('kazanimGruplar'),
            Ikon: CreateNewFolderOutlined,
            bas: c.gruplariAc,
          },
          {
            metin: yazi('itemIslemleri', 'excel'),
            Ikon: TableChartOutlined,
            altOgeler: [
              {
                metin: yazi('exceleAktar'),
                Ikon: FileUploadOutlined,
                bas: () => c.dosyaIsi(kazanimlariExceleAktar),
              },
              {
                metin: yazi('bosSablon'),
                Ikon: NoteAddOutlined,
                bas: () => c.dosyaIsi(bosKazanimSablonuOlustur),
              },
              {
                metin: yazi('exceldenAl'),
                Ikon: FileDownloadOutlined,
                bas: () => c.dosyaIsi(kazanimlariExceldenAl),
              },
            ],
          },
        ],
      }),
})
