import { metinlerinDili, uygulamaYereli } from '../i18n/yerel'

/** What must be said before any language file is read, or when none can be, and what only a browser has to say. */
const METINLER = {
  telefonDolu: [
    'Telefonda yer kalmadı. Yer açıp tekrar deneyin.',
    'The phone is full. Free some space and try again.',
    'امتلأ الهاتف. أفرغ بعض المساحة وأعد المحاولة.',
  ],
  acilamadi: [
    'Velmora açılamadı. Kayıtlarınız yerinde duruyor.',
    'Velmora could not start. Your records are still there.',
    'تعذر فتح Velmora. سجلاتك ما زالت في مكانها.',
  ],
  surumEski: [
    'Kayıtlarınız Velmora’nın daha yeni bir sürümüyle kaydedilmiş. Devam etmek için uygulamayı güncelleyin.',
    'Your records were saved by a newer version of Velmora. Update the app to go on.',
    'حُفظت سجلاتك بإصدار أحدث من Velmora. حدّث التطبيق للمتابعة.',
  ],
  guncelle: ['Güncelle', 'Update', 'تحديث'],
  veriBozuk: [
    'Kayıtlarınızın durduğu dosya okunamıyor. Dosyaya dokunulmadı. Tekrar deneyin; yine olmazsa hata günlüğünü paylaşıp yardım isteyin.',
    'The file with your records can’t be read. Nothing in it was changed. Try again; if that doesn’t help, share the error log and ask for help.',
    'تتعذر قراءة الملف الذي فيه سجلاتك. لم يتغير فيه شيء. أعد المحاولة، وإن لم ينجح ذلك فشارك سجل الأخطاء واطلب المساعدة.',
  ],
  yedekDegil: [
    'Seçtiğiniz dosya Velmora yedeği değil. Kayıtlarınız olduğu gibi duruyor.',
    'The file you picked is no Velmora backup. Your records are as they were.',
    'الملف الذي اخترته ليس نسخة احتياطية من Velmora. سجلاتك كما هي.',
  ],
  yedekBozuk: [
    'Yedek dosyası bozuk ya da yarım kalmış. Kayıtlarınız olduğu gibi duruyor.',
    'The backup file is damaged or cut short. Your records are as they were.',
    'ملف النسخة الاحتياطية تالف أو ناقص. سجلاتك كما هي.',
  ],
  yedekYeniSurum: [
    'Yedek Velmora’nın daha yeni bir sürümüyle alınmış. Önce uygulamayı güncelleyin.',
    'The backup was made by a newer version of Velmora. Update the app first.',
    'أُنشئت النسخة الاحتياطية بإصدار أحدث من Velmora. حدّث التطبيق أولًا.',
  ],
  yedegeYerYok: [
    'Telefonda bu yedeğe yetecek yer yok. Yer açıp tekrar deneyin.',
    'This backup doesn’t fit on the phone. Free some space and try again.',
    'لا تتسع مساحة الهاتف لهذه النسخة الاحتياطية. أفرغ بعض المساحة وأعد المحاولة.',
  ],
  yedegiGeriYukle: ['Yedeği geri yükle', 'Restore a backup', 'استعادة نسخة احتياطية'],
  telefondakiKopya: [
    'Telefondaki otomatik kopya',
    'Automatic copy on this phone',
    'النسخة التلقائية على الهاتف',
  ],
  tarayiciSilebilir: [
    'Tarayıcı yer azalınca kayıtlarınızı silebilir. Sık sık yedek alın',
    'The browser may delete your records when space gets short. Back up often',
    'قد يحذف المتصفح سجلاتك عندما تقل المساحة. انسخها احتياطيًا كثيرًا',
  ],
  gunluguPaylas: ['Hata günlüğünü paylaş', 'Share the error log', 'مشاركة سجل الأخطاء'],
  mesajUlasti: ['Gönderildi', 'Sent', 'أُرسلت'],
  kaydedilemedi: [
    'Son değişiklik telefona yazılamadı. Yer olup olmadığına bakın.',
    'The last change could not be written to the phone. Check that it has space left.',
    'تعذر حفظ آخر تغيير على الهاتف. تحقق من وجود مساحة.',
  ],
  ayniNumaralar: [
    'İki öğrencide aynı olacak numara sayısı',
    'Numbers that two students would share',
    'أرقام ستتكرر لدى طالبين',
  ],
  yazilanlarKaydedilmedi: [
    'Yazdıklarınız kaydedilmedi. Silinsin mi?',
    'What you typed isn’t saved. Delete it?',
    'لم يُحفظ ما كتبته. هل تريد حذفه؟',
  ],
  yazdir: ['Yazdır', 'Print', 'طباعة'],
  indirilenlereKaydedildi: [
    'İndirilenlere kaydedildi',
    'Saved to your downloads',
    'تم الحفظ في التنزيلات',
  ],
  dosyayiSohbeteEkle: [
    'Sonuç raporu indirilenlere kaydedildi. Açılan sohbette dosyayı siz ekleyin.',
    'The result sheet is in your downloads. Attach it in the chat that opens.',
    'تقرير النتيجة محفوظ في التنزيلات. أرفق الملف في المحادثة التي ستُفتح.',
  ],
  tekrarDene: ['Tekrar dene', 'Try again', 'إعادة المحاولة'],
  baskaSekmedeAcik: [
    'Velmora başka bir sekmede açık. O sekmeyi kapatınca burada devam edersiniz.',
    'Velmora is open in another tab. Close that tab and it goes on here.',
    'Velmora مفتوح في علامة تبويب أخرى. أغلقها لتتابع هنا.',
  ],
  buradaDevamEt: ['Burada devam et', 'Go on here', 'المتابعة هنا'],
  internetYok: [
    'Bunun için internet gerekiyor. Bağlantı gelince tekrar deneyin.',
    'This needs the internet. Try again when you are connected.',
    'يحتاج هذا إلى الإنترنت. أعد المحاولة عند توفر الاتصال.',
  ],
  anaEkranaEkle: [
    'Başlamadan önce Velmora’yı ana ekrana ekleyin: Paylaş’a, sonra “Ana Ekrana Ekle”ye dokunun ve uygulamayı oradan açın.\n\nSekmede girdikleriniz, Velmora yedi gün açılmazsa silinir. Ana ekrandaki uygulama da onları görmez.',
    'Before you start, put Velmora on your home screen: tap Share, then “Add to Home Screen”, and open it from there.\n\nWhat you enter in this tab is deleted when Velmora isn’t opened for seven days, and the app on the home screen doesn’t see it.',
    'قبل أن تبدأ أضف Velmora إلى الشاشة الرئيسية: اضغط على «مشاركة» ثم «إضافة إلى الشاشة الرئيسية» وافتح التطبيق من هناك.\n\nيُحذف ما تدخله في علامة التبويب إذا لم تفتح Velmora سبعة أيام، ولا يراه التطبيق الذي على الشاشة الرئيسية.',
  ],
  gelenDosyalar: [
    'Başka bir uygulama Velmora’ya dosya gönderdi. Siz paylaşmadıysanız devam etmeyin.',
    'Another app has sent files to Velmora. Don’t go on unless you shared them yourself.',
    'أرسل تطبيق آخر ملفات إلى Velmora. لا تتابع ما لم تشاركها بنفسك.',
  ],
  kameraIzniYok: [
    'Kameraya izin verilmemiş. Adres çubuğundaki ya da telefonun ayarlarındaki site izinlerinden kamerayı açın, sonra yenileyin.',
    'The camera isn’t allowed. Allow it in the site settings, beside the address or in the phone’s settings, then refresh.',
    'لم يُسمح باستخدام الكاميرا. اسمح بها من أذونات الموقع بجانب العنوان أو من إعدادات الهاتف، ثم أعد التشغيل.',
  ],
  kameraAcilamadi: [
    'Kamera açılamadı. Onu kullanan başka bir uygulama varsa kapatın, sonra yenileyin.',
    'The camera could not be opened. Close any other app that uses it, then refresh.',
    'تعذر فتح الكاميرا. أغلق أي تطبيق آخر يستخدمها ثم أعد التشغيل.',
  ],
  kayitlarBaskaHesabin: [
    'Bu telefondaki kayıtlar başka bir hesapla eşitlenmişti. Devam ederseniz sizin hesabınıza da gider.',
    'The records on this phone were synced with another account. If you go on, they go to yours too.',
    'تمت مزامنة السجلات التي على هذا الهاتف مع حساب آخر. إذا تابعت فستنتقل إلى حسابك أيضًا.',
  ],
  hesaptaKayitYok: [
    'Hesabınızda kayıt yok. Bu telefondakiler olduğu gibi duruyor.',
    'There are no records in your account. Those on this phone are as they were.',
    'لا توجد سجلات في حسابك. السجلات التي على هذا الهاتف كما هي.',
  ],
  hesaptakiKopya: ['Hesabınızdaki kopya', 'The copy in your account', 'النسخة التي في حسابك'],
  depoYok: [
    'Bu tarayıcı kayıt saklamıyor. Gizli sekmedeyseniz normal bir sekmede açın.',
    'This browser keeps no records. If this is a private tab, open the app in a normal one.',
    'هذا المتصفح لا يحفظ السجلات. إن كانت علامة التبويب خاصة فافتح التطبيق في علامة عادية.',
  ],
} as const

const DILLER = ['tr', 'en', 'ar']

export function sabitMetin(ad: keyof typeof METINLER): string {
  const dil = DILLER.indexOf(metinlerinDili(uygulamaYereli()))
  return METINLER[ad][dil] ?? METINLER[ad][1]
}
