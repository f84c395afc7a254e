import { ornekListe } from '../derleme'
import { atlananKareler, bellek, doluTelefonAl, gorunmeSuresi, olcum, yavaslat } from './olcum'

const { telefon } = await doluTelefonAl(undefined, ornekListe.klasor)

async function listeyiAc() {
  await telefon.baslat()
  await telefon.dokun('5000 kayıt')
  await telefon.gor('Öğrenciler (5000)')
}

olcum('A list of 5,000 records opened', { enFazla: 300, birim: 'ms' }, async () => {
  await telefon.baslat()
  const dugme = telefon.dugme('5000 kayıt')
  await dugme.waitFor()
  // Not the end of the start is measured.
  await telefon.sayfa.waitForTimeout(2500)
  await yavaslat(telefon)
  return gorunmeSuresi(dugme, 'Ali Aydın')
})

olcum('Frames skipped while 5,000 records scroll', { enFazla: 0, birim: '' }, async () => {
  await listeyiAc()
  await yavaslat(telefon)
  return atlananKareler(telefon)
})

olcum('A letter typed into the search of 5,000 records', { enFazla: 50, birim: 'ms' }, async () => {
  await listeyiAc()
  await telefon.dokun('Ara')
  // Not the end of the start is measured.
  await telefon.sayfa.waitForTimeout(2500)
  await yavaslat(telefon)
  return gorunmeSuresi(telefon.sayfa.getByRole('textbox'), 'Ali Öztürk', 'z')
})

olcum('JavaScript memory with 5,000 records open', { enFazla: 50, birim: 'MB' }, async () => {
  await listeyiAc()
  return bellek(telefon)
})
