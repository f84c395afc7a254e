/*
 * Draws the conversation with the support: the messages by day, a field to write in and a menu for
 * files, logs and backups. All state sits in one MesajSayfasiController per mounted page; the
 * components read from it and pass its methods on as handlers. The same page also shows the
 * archive, where the entry field, the link to the archive and the note of receipt are left out.
 * Going back leads from the archive to the current messages first, and only from there out of the
 * page.
 */
import ArchiveOutlined from '@mui/icons-material/ArchiveOutlined'
import AttachFileOutlined from '@mui/icons-material/AttachFileOutlined'
import BugReportOutlined from '@mui/icons-material/BugReportOutlined'
import CloudDownloadOutlined from '@mui/icons-material/CloudDownloadOutlined'
import MailOutlined from '@mui/icons-material/MailOutlined'
import MoreVertOutlined from '@mui/icons-material/MoreVertOutlined'
import SendOutlined from '@mui/icons-material/SendOutlined'
import StorageOutlined from '@mui/icons-material/StorageOutlined'
import { IconButton, styled, TextField } from '@mui/material'
import { observer } from 'mobx-react-lite'
import { type SubmitEvent, useEffect, useRef, useState } from 'react'
import { Satir } from '../../common/ayarlar/AyarSatirlari'
import type { Ekran } from '../../common/katmanlar/gezgin'
import { useGeri } from '../../common/katmanlar/Katmanlar'
import { Okunan } from '../../common/sayfa/Okunan'
import { CubukDugmesi, Sayfa } from '../../common/sayfa/Sayfa'
import { acilirMenuGoster } from '../../common/sorular/menuler'
import { UygulamaYapilandirma } from '../../common/yapilandirma'
import type { DosyaVerisi } from '../../document/dosyalar'
import { yazi } from '../../i18n/metinler'
import { yerelRakamliMetin } from '../../i18n/rakamlar'
import { destekEpostasiGonder } from './destekEpostasi'
import { MesajBalonu } from './MesajBalonu'
import { MesajSayfasiController } from './MesajSayfasiController'

// One set of styles for all: a conversation may have a thousand messages.
const Sohbet = styled('div')(({ theme: { gorunum, palette } }) => {
  const koyu = palette.mode === 'dark'
  // The reversed column holds a single child, so only the start of scrolling moves to the bottom
  // while the messages keep their order from old to new. The nearly square corner marks the side
  // of the speaker: at the start for the support, at the end for own messages. Logical properties
  // turn this round by themselves in right-to-left languages.
  return {
    height: '100%',
    overflow: 'auto',
    // The end of the conversation stays in sight, also when the keyboard or a picture comes.
    display: 'flex',
    flexDirection: 'column-reverse',
    '& > div': { padding: '8px 12px' },
    '& ol': { listStyle: 'none', margin: 0, padding: 0 },
    '& h2, & .not': {
      width: 'fit-content',
      maxWidth: '100%',
      margin: '12px auto',
      padding: '4px 12px',
      borderRadius: 12,
      backgroundColor: koyu ? palette.zemin.sayfacik : '#d4eaf4',
      fontSize: '0.75rem',
      fontWeight: 400,
      textAlign: 'center',
    },
    '& .not': { fontSize: '0.875rem' },
    '& li': {
      width: 'fit-content',
      maxWidth: '85%',
      marginBlock: 6,
      padding: '8px 12px 4px',
      border: '1px solid',
      borderColor: koyu ? palette.divider : '#b0bec5',
      borderRadius: gorunum.kartKosesi,
      borderStartStartRadius: 2,
      backgroundColor: palette.zemin.kart,
    },
    '& li.benden': {
      marginInlineStart: 'auto',
      borderColor: palette.primary.main,
      borderStartStartRadius: gorunum.kartKosesi,
      borderStartEndRadius: 2,
      backgroundColor: koyu ? '#1d2b4d' : '#e6f4ea',
    },
    '& p': {
      margin: 0,
      whiteSpace: 'pre-wrap',
      overflowWrap: 'anywhere',
      lineHeight: 1.4,
      userSelect: 'text',
    },
    '& p button': { font: 'inherit', verticalAlign: 'baseline', textAlign: 'start' },
    '& small': {
      display: 'flex',
      justifyContent: 'flex-end',
      alignItems: 'center',
      gap: 4,
      color: palette.text.secondary,
      fontSize: '0.75rem',
    },
    '& .ek, & .hata': {
      display: 'flex',
      alignItems: 'center',
      gap: 4,
      minHeight: 48,
      padding: 0,
      border: 0,
      background: 'none',
      font: 'inherit',
      textAlign: 'start',
      color: palette.primary.main,
      overflowWrap: 'anywhere',
      cursor: 'pointer',
    },
    '& .hata': { color: palette.error.main, fontSize: '0.875rem' },
    '& img': { maxWidth: '100%', maxHeight: 320, borderRadius: 6 },
  }
})

/**
 * Aligned to the end, so the buttons stay at the last row when the field grows to its four rows.
 */
const Yazma = styled('form')(({ theme: { palette } }) => ({
  display: 'flex',
  alignItems: 'flex-end',
  padding: 4,
  backgroundColor: palette.zemin.kart,
}))

/**
 * The typed text is not kept here but in the controller's draft, so the field can go away with the
 * archive view and come back with its content. In a multiline field Enter starts a new row; the
 * button does the sending. It is disabled for blank text by the same trim that makes gonder return
 * early.
 */
const MesajGirisi = observer(({ c }: { c: MesajSayfasiController }) => {
  const alan = useRef<HTMLTextAreaElement>(null)
  const gonder = (olay: SubmitEvent) => {
    // The browser would otherwise submit the form itself and load the page anew.
    olay.preventDefault()
    // Not awaited: gonder empties the draft before its first await, so the field is free at once,
    // and a failed sending is reported by the controller itself.
    void c.gonder()
    // The keyboard stays for the next one.
    alan.current!.focus()
  }
  return (
    <Yazma onSubmit={gonder}>
      <IconButton aria-label={yazi('itemEkle', 'dosya')} onClick={c.dosyaSecipGonder}>
        <AttachFileOutlined />
      </IconButton>
      <TextField
        fullWidth
        multiline
        maxRows={4}
        size="small"
        placeholder={yazi('mesaj')}
        value={c.metin}
        inputRef={alan}
        onChange={olay => c.metniYaz(olay.target.value)}
        sx={{ alignSelf: 'center' }}
        slotProps={{
          htmlInput: { dir: 'auto', 'aria-label': yazi('mesaj'), autoCapitalize: 'sentences' },
        }}
      />
      <IconButton
        type="submit"
        color="primary"
        aria-label={yazi('gonder')}
        disabled={!c.metin.trim()}
      >
        <SendOutlined
          sx={({ direction }) => ({ transform: direction === 'rtl' ? 'scaleX(-1)' : 'none' })}
        />
      </IconButton>
    </Yazma>
  )
})

/**
 * The methods are given without their object, which works because the controller binds them. The
 * entry for mail is there only if a support address is configured.
 */
const menu = (c: MesajSayfasiController) => [
  { metin: yazi('tumMesajlariGetir'), Ikon: CloudDownloadOutlined, bas: c.tumMesajlariGetir },
  { metin: yazi('gunlukleriPaylas'), Ikon: BugReportOutlined, bas: c.gunlukDosyasiGonder },
  { metin: yazi('verileriPaylas'), Ikon: StorageOutlined, bas: c.yedekDosyasiGonder },
  ...(UygulamaYapilandirma.destekEpostasi
    ? [{ metin: yazi('emailGonder'), Ikon: MailOutlined, bas: destekEpostasiGonder }]
    : []),
]

/** The conversation with the support. Opened with a picture, it sends that first. */
const MesajSayfasi: Ekran<{ resim: DosyaVerisi } | undefined> = observer(({ arguman, kapat }) => {
  // The initializer keeps one controller over all renders; the effects below depend on it and so
  // don't run again with each redraw.
  const [c] = useState(() => new MesajSayfasiController())
  useEffect(() => c.baslat(), [c])
  // The void matters: an effect may return only a cleanup function or nothing, and resimGonder
  // returns a promise. Without an argument nothing is sent.
  useEffect(() => void (arguman && c.resimGonder(arguman.resim)), [c, arguman])
  const geri = () => (c.arsivde ? c.arsiviGoster(false) : kapat())
  useGeri(() => {
    // Remembered before the archive is closed, since the answer must tell whether it was open.
    // With the current messages in view the answer is false and the call changes nothing.
    const arsivdeydi = c.arsivde
    c.arsiviGoster(false)
    return arsivdeydi
  })
  // The key of Sohbet differs between archive and current messages, so switching builds a new
  // scroll area that starts at its own end instead of keeping the old position. Messages are keyed
  // by their local key, which even those not yet delivered have.
  return (
    <Sayfa
      baslik={yazi(c.arsivde ? 'arsivlenmis' : 'mesaj')}
      geri={geri}
      eylemler={
        <CubukDugmesi
          metin={yazi('diger')}
          Ikon={MoreVertOutlined}
          bas={olay => acilirMenuGoster(olay.currentTarget, menu(c))}
        />
      }
      alt={!c.arsivde && <MesajGirisi c={c} />}
    >
      <Okunan okuma={c.okuma}>
        {() => (
          <Sohbet key={`${c.arsivde}`}>
            <div role="log">
              {!c.arsivde && c.arsivdekiSayisi > 0 && (
                <Satir
                  baslik={`${yazi('arsivlenmis')} (${yerelRakamliMetin(c.arsivdekiSayisi)})`}
                  Ikon={ArchiveOutlined}
                  bas={() => c.arsiviGoster(true)}
                />
              )}
              {c.gunler.map(({ tarih, mesajlar }) => (
                <section key={tarih}>
                  <h2>{tarih}</h2>
                  <ol>
                    {mesajlar.map(mesaj => (
                      <MesajBalonu
                        key={mesaj[0]}
                        mesaj={mesaj}
                        tekrarGonder={c.tekrarGonder}
                        geriGonder={c.dosyaMesajiGonder}
                      />
                    ))}
                  </ol>
                </section>
              ))}
              {c.alindi && !c.arsivde && (
                <p role="status" className="not">
                  {`${yazi('yardimTalebiniziAldikCevapVerecegiz')}. ${yazi('cevapIcinBuEkraniKontrolEdin')}`}
                </p>
              )}
            </div>
          </Sohbet>
        )}
      </Okunan>
    </Sayfa>
  )
})
export default MesajSayfasi
