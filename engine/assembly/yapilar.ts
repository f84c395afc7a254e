// What the app and the engine hand each other. The order and the types of the fields
// make the offsets; every pointer has an 8-byte slot whose upper half is zero.

@unmanaged
export class Ayarlar {
  cerceveYuksekligi: f64
  /** From the frame's outer edge to the centre of a corner square. */
  sembolMerkezUzakligi: f64
  cerceveGenisligi: f64
  baloncukPayi: f64
  dikey: i32
  bolgeYuksekligi: f64
  bolgeGenisligi: f64
  bolgeSol: f64
  bolgeUst: f64
  kagitTuru: i32
  birim: f64
  /** Between the centres of the corner squares, downwards and across. */
  dikeyMesafe: f64
  yatayMesafe: f64
  sembolBoyu: f64
  koseOrtaMesafesi: f64
  ortaKoseMesafesi: f64
  cokluIsaretAyari: i32
  parlamaTespiti: i32
  odakSiniri: i32
  doluSiniri: i32
  alanSayisi: i32
  ayar35Sifir: i32
  alanlar: u64
}

@unmanaged
export class Alan {
  /** Of the first bubble's cell, from the centre of the top left square. */
  x: f64
  y: f64
  tur: i32
  dersId: i64
  secenekSayisi: i32
  dikey: i32
  blokSayisi: i32
  bloktakiVeriSayisi: i32
  bosluklu: i32
  ilkSoruNumarasi: i32
  etiketGizli: i32
  /** The answer key is left unread: it must not influence which marks are seen. */
  soruSayisi: i32
  sorular: u64
}

@unmanaged
export class DosyaListesi {
  sayi: i32
  yollar: u64
}

@unmanaged
export class YuvGoruntu {
  luminans: u64
  satirUzunlugu: i32
  yukseklik: i32
  bos: u64
}

@unmanaged
export class BgraGoruntu {
  pikseller: u64
  yukseklik: i32
  genislik: i32
}

@unmanaged
export class SonucListesi {
  bos1: i32
  bos2: i32
  sayi: i32
  sonuclar: u64
}

@unmanaged
export class Sonuc {
  kod: i32
  koseSayisi: i32
  ortaSayisi: i32
  alanSayisi: i32
  metin: u64
  resimYolu: u64
  cerceve: u64
  koseler: u64
  ortalar: u64
  alanlar: u64
}

@unmanaged
export class AlanIsaretleri {
  tur: i32
  dersId: i64
  sayi: i32
  degerler: u64
}

/** Four corner points in pixels of the picture: top left, top right, bottom right, bottom left of the sheet. */
@unmanaged
export class Dortgen {
  x1: f64
  y1: f64
  x2: f64
  y2: f64
  x3: f64
  y3: f64
  x4: f64
  y4: f64
}
