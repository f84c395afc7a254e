/*
 * Holds the messages about starting and storing in the code itself, so they can be shown while no
 * language file has been loaded. Each entry carries its text in Turkish, English and Arabic, and
 * sabitMetin picks one by the language in use. Only the choice of the language comes from the i18n
 * folder; fetching these texts through the ordinary lookup would make them depend on the very
 * files whose absence they may have to explain. A new language has to be added to each entry, or
 * English appears in its place.
 */
import { metinlerinDili, uygulamaYereli } from '../i18n/yerel'

/** What must be said before any language file is read, or when none can be. */
export const METINLER = {
  telefonDolu: {
    tr: 'Telefonda yer kalmadı. Yer açıp tekrar deneyin.',
    en: 'The phone is full. Free some space and try again.',
    ar: 'امتلأ الهاتف. أفرغ بعض المساحة وأعد المحاولة.',
  },
  acilamadi: {
    tr: 'Velmora açılamadı. Kayıtlarınız yerinde duruyor.',
    en: 'Velmora could not start. Your records are still there.',
    ar: 'تعذر فتح Velmora. سجلاتك ما زالت في مكانها.',
  },
  surumEski: {
    tr: 'Kayıtlarınız Velmora’nın daha yeni bir sürümüyle kaydedilmiş. Devam etmek için uygulamayı güncelleyin.',
    en: 'Your records were saved by a newer version of Velmora. Update the app to go on.',
    ar: 'حُفظت سجلاتك بإصدار أحدث من Velmora. حدّث التطبيق للمتابعة.',
  },
  guncelle: {
    tr: 'Güncelle',
    en: 'Update',
    ar: 'تحديث',
  },
  veriBozuk: {
    tr: 'Kayıtlarınızın durduğu dosya okunamıyor. Dosyaya dokunulmadı. Tekrar deneyin; yine olmazsa kayıtlarınızı bir yedekten geri yükleyin. Yedeğiniz yoksa hata günlüğünü paylaşıp yardım isteyin.',
    en: 'The file with your records can’t be read. Nothing in it was changed. Try again; if that doesn’t help, restore your records from a backup. If you have none, share the error log and ask for help.',
    ar: 'تتعذر قراءة الملف الذي فيه سجلاتك. لم يتغير فيه شيء. أعد المحاولة، وإن لم ينجح ذلك فاستعد سجلاتك من نسخة احتياطية. وإن لم تكن لديك نسخة فشارك سجل الأخطاء واطلب المساعدة.',
  },
  veriHasarli: {
    tr: 'Kayıtlarınızın bir bölümü okunamıyor. Bir yedek onları geri getirir. O zamana kadar okunanlarla devam edebilirsiniz.',
    en: 'Some of your records can’t be read. A backup brings them back. Until then you can go on with the others.',
    ar: 'تتعذر قراءة بعض سجلاتك. تعيدها إليك نسخة احتياطية. وحتى ذلك الحين يمكنك المتابعة بالباقي.',
  },
  okunanlarlaSur: {
    tr: 'Okunanlarla devam et',
    en: 'Go on with the others',
    ar: 'المتابعة بالباقي',
  },
  kayitlarSilinmis: {
    tr: 'Tarayıcı bu telefondaki kayıtlarınızı silmiş. Gizli sekmeler kayıtları saklamaz: böyle bir sekmedeyseniz Velmora’yı normal bir sekmede açın.',
    en: 'The browser has deleted your records on this phone. Private tabs don’t keep them: if this is one, open Velmora in a normal tab.',
    ar: 'حذف المتصفح سجلاتك من هذا الهاتف. علامات التبويب الخاصة لا تحتفظ بها: إن كانت هذه واحدة منها فافتح Velmora في علامة عادية.',
  },
  gunluguPaylas: {
    tr: 'Hata günlüğünü paylaş',
    en: 'Share the error log',
    ar: 'مشاركة سجل الأخطاء',
  },
  kaydedilemedi: {
    tr: 'Son değişiklik telefona yazılamadı. Yer olup olmadığına bakın.',
    en: 'The last change could not be written to the phone. Check that it has space left.',
    ar: 'تعذر حفظ آخر تغيير على الهاتف. تحقق من وجود مساحة.',
  },
  tekrarDene: {
    tr: 'Tekrar dene',
    en: 'Try again',
    ar: 'إعادة المحاولة',
  },
  baskaSekmedeAcik: {
    tr: 'Velmora başka bir sekmede açık. O sekmeyi kapatınca burada devam edersiniz.',
    en: 'Velmora is open in another tab. Close that tab and it goes on here.',
    ar: 'Velmora مفتوح في علامة تبويب أخرى. أغلقها لتتابع هنا.',
  },
  buradaDevamEt: {
    tr: 'Burada devam et',
    en: 'Go on here',
    ar: 'المتابعة هنا',
  },
  internetYok: {
    tr: 'Velmora’nın telefona inmesi için internet gerekiyor. Bağlantı gelince kendiliğinden devam eder.',
    en: 'Velmora needs the internet until it is on the phone. It goes on by itself when you are connected.',
    ar: 'يحتاج Velmora إلى الإنترنت حتى يكتمل تنزيله على الهاتف. يتابع تلقائيًا عند توفر الاتصال.',
  },
  depoYok: {
    tr: 'Bu tarayıcı kayıt saklamıyor. Gizli sekmedeyseniz normal bir sekmede açın.',
    en: 'This browser keeps no records. If this is a private tab, open the app in a normal one.',
    ar: 'هذا المتصفح لا يحفظ السجلات. إن كانت علامة التبويب خاصة فافتح التطبيق في علامة عادية.',
  },
} as const

/**
 * Works without waiting and returns a plain string, so a caller can use it at any point of the
 * start. The language is asked for anew at each call and nothing is kept, so a later call follows
 * a change of language, while a text already handed out stays as it was. The parameter takes only
 * keys of METINLER, which makes a misspelt name a type error.
 */
export function sabitMetin(ad: keyof typeof METINLER): string {
  // Widened to plain string keys because the language is known only at run time; the literal type
  // of the entry would not accept an arbitrary string as an index.
  const metinler: Readonly<Record<string, string>> = METINLER[ad]
  // A language without a text gives undefined and falls back to English: 'de' would find no key
  // and get the `en` text. That is why `en` must stay in each entry.
  return metinler[metinlerinDili(uygulamaYereli())] ?? METINLER[ad].en
}
