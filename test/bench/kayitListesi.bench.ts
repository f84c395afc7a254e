import { ornekListe } from '../derleme'
import { telefonAl } from '../telefon'
import { atlananKareler, bellek, gorunmeSuresi, olcum, yavaslat } from './olcum'

async function listeyiAc() {
  const telefon = await telefonAl({ klasor: ornekListe.klasor })
  await telefon.dokun('5000 kayıt')
  await telefon.gor('Öğrenciler (5000)')
  return telefon
}

olcum('A list of 5,000 records opened', { enFazla: 300, birim: 'ms' }, async () => {
  const telefon = await telefonAl({ klasor: ornekListe.klasor })
  const dugme = telefon.dugme('5000 kayıt')
  await dugme.waitFor()
  await yavaslat(telefon)
  return gorunmeSuresi(dugme, 'Ali Aydın')
})

olcum('Frames skipped while 5,000 records scroll', { enFazla: 0, birim: '' }, async () => {
  const telefon = await listeyiAc()
  await yavaslat(telefon)
  return atlananKareler(telefon)
})

olcum('A letter typed into the search of 5,000 records', { enFazla: 50, birim: 'ms' }, async () => {
  const telefon = await listeyiAc()
  await telefon.dokun('Ara')
  await telefon.sayfa.waitForTimeout(500)
  await yavaslat(telefon)
  return gorunmeSuresi(telefon.sayfa.getByRole('textbox'), 'Ali Öztürk', 'z')
})

olcum('JavaScript memory with 5,000 records open', { enFazla: 50, birim: 'MB' }, async () =>
  bellek(await listeyiAc()),
)
