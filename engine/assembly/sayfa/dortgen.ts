// From the outline of a region to its four corners.

/** Points as pairs of f32. */
function nx(noktalar: usize, i: i32): f32 {
  return load<f32>(noktalar + i * 8)
}
function ny(noktalar: usize, i: i32): f32 {
  return load<f32>(noktalar + i * 8, 4)
}

/** Above 0 when c lies to the right of the way from a to b, in a picture whose y counts downwards. */
function donus(noktalar: usize, a: i32, b: i32, c: i32): f32 {
  return (
    (nx(noktalar, b) - nx(noktalar, a)) * (ny(noktalar, c) - ny(noktalar, a)) -
    (ny(noktalar, b) - ny(noktalar, a)) * (nx(noktalar, c) - nx(noktalar, a))
  )
}

/**
 * The smallest convex outline around the rows' ends, clockwise from the top. `sinirlar` holds the
 * leftmost and rightmost point of each row as i32, `cevre` has room for two points a row.
 */
export function disbukeyCevre(sinirlar: usize, yukseklik: i32, cevre: usize): i32 {
  let n = 0
  for (let y = 0; y < yukseklik; y++) {
    const sag = load<i32>(sinirlar + y * 8, 4)
    if (sag >= 0) n = ekle(cevre, 0, n, <f32>sag + 1, <f32>y + 0.5)
  }
  const sagSonu = n
  for (let y = yukseklik - 1; y >= 0; y--) {
    const sol = load<i32>(sinirlar + y * 8)
    if (sol >= 0) n = ekle(cevre, sagSonu, n, <f32>sol, <f32>y + 0.5)
  }
  return n
}

/** Adds a point and drops those before it that no longer stick out, back to `ilk`. */
function ekle(cevre: usize, ilk: i32, n: i32, x: f32, y: f32): i32 {
  store<f32>(cevre + n * 8, x)
  store<f32>(cevre + n * 8, y, 4)
  while (n - ilk >= 2 && donus(cevre, n - 2, n - 1, n) <= 0) {
    store<u64>(cevre + (n - 1) * 8, load<u64>(cevre + n * 8))
    n--
  }
  return n + 1
}

/** The largest quadrilateral with its corners on a convex outline, as four points; its area is the answer. */
export function enBuyukDortgen(cevre: usize, n: i32, koseler: usize): f32 {
  let enBuyuk: f32 = 0
  for (let a = 0; a < n; a++) {
    let b = a + 1
    let d = a + 3
    for (let c = a + 2; c < n; c++) {
      while (b + 1 < c && donus(cevre, a, b + 1, c) >= donus(cevre, a, b, c)) b++
      if (d <= c) d = c + 1
      while (d + 1 < n && donus(cevre, a, c, d + 1) >= donus(cevre, a, c, d)) d++
      if (d >= n) break
      const alan = (donus(cevre, a, c, d) - donus(cevre, a, c, b)) / 2
      if (alan <= enBuyuk) continue
      enBuyuk = alan
      store<u64>(koseler, load<u64>(cevre + a * 8))
      store<u64>(koseler, load<u64>(cevre + b * 8), 8)
      store<u64>(koseler, load<u64>(cevre + c * 8), 16)
      store<u64>(koseler, load<u64>(cevre + d * 8), 24)
    }
  }
  return enBuyuk
}
