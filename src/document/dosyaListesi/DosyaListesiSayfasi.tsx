/*
 * Shows a given set of files as a list where each row can be opened or shared, and a selection can
 * be shared as it is or as one ZIP. Rows carry the DosyaVerisi objects themselves; sharing and
 * opening pass them to the functions of dosyalar and note in a module-wide set which ones got out.
 * The back handler reads that set: while a file from tekNushalar is missing from it, leaving needs
 * a yes.
 */
import FolderZipOutlined from '@mui/icons-material/FolderZipOutlined'
import OpenInNewOutlined from '@mui/icons-material/OpenInNewOutlined'
import ShareOutlined from '@mui/icons-material/ShareOutlined'
import { ayarSahipleri } from '../../common/ayarlar/ayarSahipleri'
import { komut } from '../../common/komut'
import { CubukDugmesi } from '../../common/sayfa/Sayfa'
import { adGirisDialogGoster } from '../../common/sorular/girisDialog'
import { silmeOnayiIste, uyariDialogGoster } from '../../common/sorular/onayDialog'
import { yazi } from '../../i18n/metinler'
import type { KayitListe } from '../../lists/KayitListe'
import { kayitListesi } from '../../lists/KayitListesi'
import type { KayitListeTanimi, ListeKaydi } from '../../lists/kayitListeTanimi'
import { DosyaVerisi, dosyalariPaylas, dosyayiAc, zipOlustur } from '../dosyalar'
import { DosyaTuruSimgesi } from './DosyaTuruSimgesi'

export interface DosyaListesiArgumani {
  dosyalar: readonly DosyaVerisi[]
  baslik?: string
  /** Nobody can make these again: while one of them was neither saved nor shared, this is asked before they go. */
  tekNushalar?: { readonly dosyalar: readonly DosyaVerisi[]; readonly soru: string }
}
interface Satir extends ListeKaydi {
  readonly dosya: DosyaVerisi
}

/**
 * Membership goes by object identity, so a second DosyaVerisi with the same name and content
 * counts as another file. The set outlives a single list, and being weak it does not keep the
 * files in memory.
 */
const disariCikanlar = new WeakSet<DosyaVerisi>()

/** Hands these files over, packed into one if so asked. */
async function paylas(
  dosyalar: readonly DosyaVerisi[],
  paketle: (dosyalar: readonly DosyaVerisi[]) => Promise<readonly DosyaVerisi[]> = async d => d,
) {
  // A cancelled share answers undefined and marks nothing; a share or a fallback download marks
  // the files. The originals are marked, not the ZIP made from them, because the back handler
  // looks for the originals.
  if (await dosyalariPaylas(await paketle(dosyalar)))
    for (const dosya of dosyalar) disariCikanlar.add(dosya)
}

/** Hands the selected files over and ends the selection. */
const secilenleriPaylas = (liste: KayitListe<Satir>, paketle?: Parameters<typeof paylas>[1]) =>
  komut('DosyaListesi->paylas', async () => {
    const secilenler = liste.seciliKayitlar.map(({ dosya }) => dosya)
    if (secilenler.length === 0) {
      await uyariDialogGoster(yazi('uzerineUzunBasarakDosyalariSecin'))
      return
    }
    await paylas(secilenler, paketle)
    // This is also reached after a cancelled share, so the selection ends then too; an error
    // thrown above leaves it standing.
    liste.secimleriKaldir()
  })

async function zipYap(dosyalar: readonly DosyaVerisi[]) {
  const baslik = yazi('itemAd', 'dosya')
  // When the dialog answers null or undefined, packing still goes on, under the general name.
  const ad = (await adGirisDialogGoster({ baslik, etiket: baslik })) ?? yazi('dosyalar')
  return [new DosyaVerisi(ad, 'zip', await zipOlustur(dosyalar))]
}

/** What the app has just made: to be opened, handed over, or packed into one file. */
export const dosyaListesiTanimi = ({
  dosyalar,
  baslik,
  tekNushalar,
}: DosyaListesiArgumani): KayitListeTanimi<Satir> => ({
  oge: 'dosya',
  baslik: baslik === undefined ? 'dosyalar' : () => baslik,
  sahip: ayarSahipleri.DosyaListesi,
  // The position serves as id, so two files with the same name remain separate rows.
  kayitlar: async () => dosyalar.map((dosya, id) => ({ id, dosya })),
  satir: ({ dosya }) => ({
    ad: dosya.ad,
    alt: [dosya.uzanti.toUpperCase(), dosya.boyut].filter(Boolean).join(' · '),
    on: <DosyaTuruSimgesi uzanti={dosya.uzanti} />,
  }),
  bulunanlarAdaGore: true,
  eylemler: liste => (
    <CubukDugmesi
      metin={yazi('paylas')}
      Ikon={ShareOutlined}
      bas={() => secilenleriPaylas(liste)}
    />
  ),
  // The second of the entries handed in is taken by position and the first is dropped, so their
  // order matters here.
  menu: ([, hepsiniSec], liste) => [
    hepsiniSec!,
    {
      metin: yazi('sikistirVePaylas'),
      Ikon: FolderZipOutlined,
      bas: () => secilenleriPaylas(liste, zipYap),
    },
  ],
  // False means that there is nothing to ask. True is returned at once, while the question is
  // still open; a yes then closes the list with an empty answer.
  geri: liste => {
    if (!tekNushalar || tekNushalar.dosyalar.every(dosya => disariCikanlar.has(dosya))) return false
    void komut('DosyaListesi->geri', async () => {
      if (await silmeOnayiIste({ mesaj: tekNushalar.soru })) liste.cevapla([])
    })
    return true
  },
  satirMenusu: ({ dosya }) => [
    {
      metin: yazi('dosyaAc'),
      Ikon: OpenInNewOutlined,
      taraf: 'bas',
      bas: () =>
        komut('DosyaListesi->ac', async () => {
          // dosyayiAc answers true when it had to download the file. One that was merely shown has
          // not been kept anywhere, so it stays unmarked.
          if (await dosyayiAc(dosya)) disariCikanlar.add(dosya)
        }),
    },
    {
      metin: yazi('paylas'),
      Ikon: ShareOutlined,
      taraf: 'son',
      bas: () => komut('DosyaListesi->paylas', () => paylas([dosya])),
    },
  ],
})
export default kayitListesi(dosyaListesiTanimi)
