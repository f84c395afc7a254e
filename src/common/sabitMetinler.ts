import { dilTurkceMi } from '../i18n/yerel'

/** What must be said before any language file is read, or when none can be, and what only a browser has to say. */
const METINLER = {
  telefonDolu: [
    'Telefonda yer kalmadı. Yer açıp tekrar deneyin.',
    'The phone is full. Free some space and try again.',
  ],
  acilamadi: [
    'Velmora açılamadı. Kayıtlarınız yerinde duruyor.',
    'Velmora could not start. Your records are still there.',
  ],
  surumEski: [
    'Kayıtlarınız Velmora’nın daha yeni bir sürümüyle kaydedilmiş. Devam etmek için uygulamayı güncelleyin.',
    'Your records were saved by a newer version of Velmora. Update the app to go on.',
  ],
  guncelle: ['Güncelle', 'Update'],
  veriBozuk: [
    'Kayıtlarınızın durduğu dosya okunamıyor. Dosyaya dokunulmadı. Tekrar deneyin; yine olmazsa hata günlüğünü paylaşıp yardım isteyin.',
    'The file with your records can’t be read. Nothing in it was changed. Try again; if that doesn’t help, share the error log and ask for help.',
  ],
  yedekDegil: [
    'Seçtiğiniz dosya Velmora yedeği değil. Kayıtlarınız olduğu gibi duruyor.',
    'The file you picked is no Velmora backup. Your records are as they were.',
  ],
  yedekBozuk: [
    'Yedek dosyası bozuk ya da yarım kalmış. Kayıtlarınız olduğu gibi duruyor.',
    'The backup file is damaged or cut short. Your records are as they were.',
  ],
  yedekYeniSurum: [
    'Yedek Velmora’nın daha yeni bir sürümüyle alınmış. Önce uygulamayı güncelleyin.',
    'The backup was made by a newer version of Velmora. Update the app first.',
  ],
  yedegeYerYok: [
    'Telefonda bu yedeğe yetecek yer yok. Yer açıp tekrar deneyin.',
    'This backup doesn’t fit on the phone. Free some space and try again.',
  ],
  yedegiGeriYukle: ['Yedeği geri yükle', 'Restore a backup'],
  telefondakiKopya: ['Telefondaki otomatik kopya', 'Automatic copy on this phone'],
  tarayiciSilebilir: [
    'Tarayıcı yer azalınca kayıtlarınızı silebilir. Sık sık yedek alın',
    'The browser may delete your records when space gets short. Back up often',
  ],
  gunluguPaylas: ['Hata günlüğünü paylaş', 'Share the error log'],
  kaydedilemedi: [
    'Son değişiklik telefona yazılamadı. Yer olup olmadığına bakın.',
    'The last change could not be written to the phone. Check that it has space left.',
  ],
  ayniNumaralar: [
    'İki öğrencide aynı olacak numara sayısı',
    'Numbers that two students would share',
  ],
  yazilanlarKaydedilmedi: [
    'Yazdıklarınız kaydedilmedi. Silinsin mi?',
    'What you typed isn’t saved. Delete it?',
  ],
  yazdir: ['Yazdır', 'Print'],
  indirilenlereKaydedildi: ['İndirilenlere kaydedildi', 'Saved to your downloads'],
  dosyayiSohbeteEkle: [
    'Sonuç raporu indirilenlere kaydedildi. Açılan sohbette dosyayı siz ekleyin.',
    'The result sheet is in your downloads. Attach it in the chat that opens.',
  ],
  tekrarDene: ['Tekrar dene', 'Try again'],
  baskaSekmedeAcik: [
    'Velmora başka bir sekmede açık. O sekmeyi kapatınca burada devam edersiniz.',
    'Velmora is open in another tab. Close that tab and it goes on here.',
  ],
  buradaDevamEt: ['Burada devam et', 'Go on here'],
  internetYok: [
    'Bunun için internet gerekiyor. Bağlantı gelince tekrar deneyin.',
    'This needs the internet. Try again when you are connected.',
  ],
  anaEkranaEkle: [
    'Başlamadan önce Velmora’yı ana ekrana ekleyin: Paylaş’a, sonra “Ana Ekrana Ekle”ye dokunun ve uygulamayı oradan açın.\n\nSekmede girdikleriniz, Velmora yedi gün açılmazsa silinir. Ana ekrandaki uygulama da onları görmez.',
    'Before you start, put Velmora on your home screen: tap Share, then “Add to Home Screen”, and open it from there.\n\nWhat you enter in this tab is deleted when Velmora isn’t opened for seven days, and the app on the home screen doesn’t see it.',
  ],
  kameraIzniYok: [
    'Kameraya izin verilmemiş. Adres çubuğundaki ya da telefonun ayarlarındaki site izinlerinden kamerayı açın, sonra yenileyin.',
    'The camera isn’t allowed. Allow it in the site settings, beside the address or in the phone’s settings, then refresh.',
  ],
  kameraAcilamadi: [
    'Kamera açılamadı. Onu kullanan başka bir uygulama varsa kapatın, sonra yenileyin.',
    'The camera could not be opened. Close any other app that uses it, then refresh.',
  ],
  kayitlarBaskaHesabin: [
    'Bu telefondaki kayıtlar başka bir hesapla eşitlenmişti. Devam ederseniz sizin hesabınıza da gider.',
    'The records on this phone were synced with another account. If you go on, they go to yours too.',
  ],
  depoYok: [
    'Bu tarayıcı kayıt saklamıyor. Gizli sekmedeyseniz normal bir sekmede açın.',
    'This browser keeps no records. If this is a private tab, open the app in a normal one.',
  ],
} as const

export const sabitMetin = (ad: keyof typeof METINLER): string => METINLER[ad][dilTurkceMi() ? 0 : 1]
