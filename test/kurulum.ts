import 'fake-indexeddb/auto'
import 'opfs-mock'
import { DOMParser } from 'linkedom'
import { sesler } from '../src/platform/sesler'
import './isciYerine'
import './xhrYerine'

sesler.cal = async () => {}
globalThis.DOMParser = DOMParser as unknown as typeof globalThis.DOMParser
