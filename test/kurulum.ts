/*
 * Gives tests in Node what they lack of a browser: storage, files, workers, requests and an XML
 * parser; sounds and picture sizes are replaced by fixed answers.
 */
import 'fake-indexeddb/auto'
import 'opfs-mock'
import { DOMParser } from 'linkedom'
import { resimler } from '../src/platform/resimler'
import { sesler } from '../src/platform/sesler'
import './isciYerine'
import './xhrYerine'

sesler.cal = async () => {}
resimler.boyutOku = async () => ({ genislik: 1, yukseklik: 1 })
globalThis.DOMParser = DOMParser as unknown as typeof globalThis.DOMParser
