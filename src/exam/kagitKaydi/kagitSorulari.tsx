/*
 * Puts the questions that come up while papers are stored to the teacher, one dialog for each kind
 * of question. A question enters through `kagitSorusuSor`, which plays a sound, may speak a short
 * text, and then picks the function for the question's `tur` from the `sorular` table. That
 * function builds its texts from the question and the exam's data, and its promise carries the
 * answer back to whoever asked. Nothing about papers is stored here: the caller acts on the
 * answer.
 */
import { Typography } from '@mui/material'
import { grupla } from '../../common/grupla'
import { ekranAc } from '../../common/katmanlar/gezgin'
import { seslendir } from '../../common/konusma'
import { ondalikYuvarla } from '../../common/sayilar'
import { sesCal } from '../../common/sesler'
import {
  eminMisiniz,
  onayIste,
  silmeOnayiIste,
  uyariDialogGoster,
} from '../../common/sorular/onayDialog'
import { secenekSecDialogGoster } from '../../common/sorular/secenekDialog'
import { okullar } from '../../db/kayitlar'
import { ekranlar } from '../../ekranlar'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { taramaAyarlari } from '../../scan/taramaAyarlari'
import { kagitToplami } from '../kagitToplami'
import type { SinavVerisi, SonucluKagit } from '../sinavVerisi'
import { araliklar } from '../soruAraliklari'
import type { Soran } from './KagitServis'
import type { Cevaplar, Soru, SoruTuru } from './kagitKarari'

/**
 * Ties each kind of question to the type of its answer, so a kind added to `SoruTuru` doesn't
 * compile until it has a function here. `digerOkullar` is left out and has no dialog in this
 * table. Any answer may also be undefined.
 */
type Sorular = {
  readonly [T in Exclude<SoruTuru, 'digerOkullar'>]: (
    soru: Extract<Soru, { tur: T }>,
    veri: SinavVerisi,
  ) => Promise<Cevaplar[T] | undefined>
}

/**
 * For notices that leave no choice: the answer is true as soon as the dialog's promise resolves,
 * so the asker can wait for it like for any other question.
 */
const uyar = async (...uyari: Parameters<typeof uyariDialogGoster>): Promise<true> => {
  await uyariDialogGoster(...uyari)
  return true
}
/**
 * The default title is looked up at each call, not once when the module loads.
 */
const evetMi = (mesaj: string, baslik = yazi('uyari')) =>
  onayIste({ baslik, mesaj, onayMetni: yazi('evet'), iptalMetni: yazi('hayir') })

/**
 * Without `baslik` this hands on undefined, which makes the default title of `evetMi` apply.
 */
const kontrolKapatilsinMi = (kontrol: 'kitapcikTuru' | 'otomatikEslestir', baslik?: string) =>
  evetMi(yazi('itemKontrolunuDevreDisiBirakmakIstermisiniz', kontrol), baslik)

/**
 * Shows whose paper would be replaced. Each value stands in a `bdi`, so a name written in the
 * other direction doesn't reorder the label and colon before it.
 */
const OncekiKagit = ({ kagit }: { kagit: SonucluKagit }) => {
  // Only undefined hides the row: a paper with 0 points still shows them, as 0.00.
  const puan = kagitToplami(kagit, 'puan')
  return (
    <>
      <Typography variant="subtitle2" sx={{ marginTop: 2 }}>
        {yazi('oncekiKagitBilgileri')}
      </Typography>
      {(
        [
          ['adSoyad', kagit.adSoyad],
          ['sinif', kagit.sinif],
          ['ogrenciNumara', kagit.numara],
          ...(puan === undefined
            ? []
            : [['puan', yerelRakamliMetin(ondalikYuvarla(puan).toFixed(2))] as const]),
        ] as const
      ).map(([etiket, deger]) => (
        <Typography key={etiket}>
          {yazi(etiket)}: <bdi style={{ fontWeight: 600 }}>{deger}</bdi>
        </Typography>
      ))}
    </>
  )
}

const sorular: Sorular = {
  kitapcikBos: () => uyar(yazi('itemBosBirakildi', 'kitapcikTuru')),
  kitapcikKontrolu: () => kontrolKapatilsinMi('kitapcikTuru'),
  dusukDoluluk: () => evetMi(yazi('dusukDolulukOraniCiftIsaretliUyari')),
  // Confirming means that the paper gets edited, cancelling that it is tried again. Each `kusur`
  // other than `kirisik` gets the text about multiple marks.
  kusur: ({ kusur }) =>
    onayIste({
      mesaj: yazi(kusur === 'kirisik' ? 'optikFormKirisikAciklama' : 'cokluIsaretlemeAciklama'),
      onayMetni: yazi('duzenle'),
      iptalMetni: yazi('tekrarDene'),
    }),
  otomatikEsleme: () => evetMi(yazi('otomatikEslemeAcmakIstermisin'), yazi('otomatikEslemeKapali')),
  otomatikEslemeKontrolu: () =>
    kontrolKapatilsinMi('otomatikEslestir', yazi('otomatikEslemeKapali')),
  // The answer is the student's record itself, not an id, or undefined when nothing was chosen. A
  // student number of 0 counts as none, so it is swapped for an empty text instead of being shown.
  async ogrenci({ ogrenciler }) {
    const secilen = await secenekSecDialogGoster({
      baslik: yazi('kagitHangiOgrenciyeAit'),
      secenekler: ogrenciler.map(ogrenci => ({
        deger: ogrenci,
        metin: [ogrenci.sinif, yerelRakamliMetin(ogrenci.numara || ''), ogrenci.adSoyad]
          .filter(Boolean)
          .join(' '),
      })),
    })
    return secilen?.deger
  },
  oncekiKagit: ({ onceki }) =>
    onayIste({
      baslik: yazi('itemZatenMevcut', 'ogrenciNumara'),
      mesaj: yazi('oncekiKagidiGuncellekIstermisiniz'),
      icerik: <OncekiKagit kagit={onceki} />,
      onayMetni: yazi('guncelle'),
    }),
  // Has three outcomes: go on without the missing answers, open the answer key, or neither. The
  // message has one line for each lesson name with its missing questions; a lesson whose name
  // isn't found keeps its line, just without a name. The booklet is named only if the form set has
  // a text for it.
  async anahtarEksik({ sorular, kitapcikType }, { formSeti }) {
    const { dersler, kitapciklar, sinav } = formSeti
    const dersAdlari = new Map(dersler.map(({ id, ad }) => [id, ad]))
    const kitapcik = kitapciklar[kitapcikType]
    // The dialog's own answer says only whether it was confirmed, so the wish to see the key needs
    // a variable of its own.
    let anahtaraGit = false
    const kapatilsin = await onayIste({
      baslik: yazi('cevapAnahtariGirilmemisSorularVar'),
      mesaj: [
        ...(kitapcik ? [`${yazi('kitapcikTuru')}: ${kitapcik}`, ''] : []),
        ...[...grupla(sorular, ({ dersId }) => dersAdlari.get(dersId))].map(([ders, eksikler]) =>
          [ders, yazi('soru'), araliklar(eksikler.map(({ soruNo }) => soruNo))]
            .filter(Boolean)
            .join(' '),
        ),
      ].join('\n'),
      onayMetni: yazi('devreDisiBirak'),
      iptalMetni: yazi('cevapAnahtari'),
      // Only notes the wish and closes; the screen opens further down, once the dialog has given
      // its answer.
      iptalIslemi: kapat => {
        anahtaraGit = true
        kapat()
      },
    })
    if (kapatilsin) await uyariDialogGoster(yazi('cevapAnahtariGirilmemisDevreDisiBirak'))
    if (anahtaraGit) {
      // `sorular` must not be empty, as the `!` checks nothing at run time. The key opens at the
      // lesson of the first missing question, in this paper's booklet.
      const { dersId } = sorular[0]!
      await ekranAc(ekranlar.Cevaplar, { sinav, yer: { dersId, kitapcikType } })
    }
    return kapatilsin
  },
  cevaplanmayanSorular: () =>
    onayIste({
      mesaj: yazi('cevaplanmayanSorularVar'),
      onayMetni: yazi('devamEt'),
    }),
  ogrenciYok: () => uyar(yazi('formOkuOgrenciBulunmuyorUyari'), yazi('itemBulunamadi', 'ogrenci')),
  resimsiz: () => uyar(yazi('kagitResimsizKaydedildi')),
  // Sets the exam's school beside the student's, so that the teacher can compare them. If the
  // exam's school isn't found, its name stays empty and the question is asked all the same.
  async yanlisOkul({ okul }, { formSeti }) {
    const sinavinOkulu = await okullar.bul({ id: formSeti.sinav.okulId })
    return onayIste({
      baslik: yazi('itemBulunamadi', 'ogrenci'),
      mesaj: [
        `${yazi('sinaviYanlisOkulaTanimlamisOlabilirsiniz')}. ${yazi('sinaviGuncellemekIstermisiniz')}`,
        `${yazi('sinavinOkulu')}: ${sinavinOkulu?.ad ?? ''}`,
        `${yazi('ogrencininOkulu')}: ${okul.ad}`,
      ].join('\n\n'),
      onayMetni: yazi('guncelle'),
      disariDokununcaKapat: false,
    })
  },
}

/** What is said aloud of a question, for who looks at the paper. */
function sesliMetin(soru: Soru): string | undefined {
  // Just two kinds are spoken; for the others undefined keeps `kagitSorusuSor` silent. The texts
  // here are other ones than the dialogs' longer messages.
  if (soru.tur === 'oncekiKagit') return yazi('itemZatenMevcut', 'ogrenciNumara')
  if (soru.tur !== 'kusur') return undefined
  return yazi(soru.kusur === 'kirisik' ? 'optikFormKirisik' : 'birdenFazlaSecenekIsaretleme')
}

/** Asks before stored papers are deleted, and names them as their list does. */
export const kagitlarSilinsinMi = (kagitlar: readonly SonucluKagit[]): Promise<boolean> =>
  silmeOnayiIste({
    mesaj: eminMisiniz(
      kagitlar.length === 1
        ? yazi('itemSilinecek', 'kagit')
        : yazi('adetItemSilinecek', kagitlar.length, 'kagit'),
    ),
    kayitlar: kagitlar.map(({ adSoyad, numara, sinif }) => ({
      ad: adSoyad,
      alt: [yerelRakamliMetin(numara), sinif].filter(Boolean).join(' · '),
    })),
  })

/** Asks the teacher with dialogs; the `Soran` of every screen that stores papers. */
export const kagitSorusuSor: Soran = (soru, veri) => {
  // Sounds for every question, whatever the speech setting says; that setting is read from the
  // exam's own and matters only where there is a text to speak.
  sesCal('uyari')
  const sesli = sesliMetin(soru as Soru)
  if (sesli && taramaAyarlari.uyariSeslendir.oku(veri.formSeti.sinav)) seslendir(sesli)
  // Indexing by a union of kinds loses the link between a question and its answer type, hence the
  // casts. The compiler therefore no longer checks here that the kind has an entry.
  return sorular[soru.tur as keyof Sorular](soru as never, veri) as never
}
