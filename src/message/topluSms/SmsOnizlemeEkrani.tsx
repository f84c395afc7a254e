import { kayitListesi } from '../../lists/KayitListesi'
import { type SmsOnizlemeArguments, SmsOnizlemeController } from './SmsOnizlemeController'

/** What each phone will get. Answers what was sent once the provider took it. */
export default kayitListesi((arguman: SmsOnizlemeArguments) => new SmsOnizlemeController(arguman))
