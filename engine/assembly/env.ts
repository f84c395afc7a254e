// What the engine asks of whoever loads it. All functions answer at once, and 0 for "not possible".

/** The luminance of an image file, a `YuvGoruntu` whose rows have no gaps. It stays the caller's. */
export declare function parlaklikVer(yol: usize): usize

/** Whether the picture of the sheet that was just read is wanted. */
export declare function resimGerekliMi(): bool

/** Takes a grey picture for the folder and gives the path of its file. The path becomes the engine's. */
export declare function resimAl(
  noktalar: usize,
  genislik: i32,
  yukseklik: i32,
  klasorYolu: usize,
): usize
