import 'fake-indexeddb/auto'
import 'opfs-mock'
import { sesler } from '../src/platform/sesler'
import './isciYerine'
import './xhrYerine'

sesler.cal = async () => {}
