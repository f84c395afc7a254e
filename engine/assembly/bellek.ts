// One block for all that a reading needs for itself. It grows to what the largest picture took and is
// used again from its start, so that thousands of frames take no more memory than the first few.

let alan: usize = 0
let boyut: usize = 0
let dolu: usize = 0

/** Starts a reading that will take at most `gereken` bytes. */
export function calismaAlaniHazirla(gereken: usize): void {
  if (gereken > boyut) {
    if (alan) heap.free(alan)
    // Should the memory not suffice, the next reading must not believe that the old block is still there.
    alan = 0
    boyut = 0
    alan = heap.alloc(gereken)
    boyut = gereken
  }
  dolu = alan
}

/** A part of the block, good until the reading ends. What it holds is left over from before. */
export function yer(bayt: usize): usize {
  const p = dolu
  dolu += (bayt + 31) & ~(<usize>15)
  if (dolu > alan + boyut) unreachable()
  return p
}

export function yerSakla(): usize {
  return dolu
}
export function yeriGeriAl(eski: usize): void {
  dolu = eski
}

export function calloc(sayi: u32, bayt: u32): usize {
  const p = heap.alloc(sayi * bayt)
  memory.fill(p, 0, sayi * bayt)
  return p
}

export function malloc(bayt: u32): usize {
  return heap.alloc(bayt)
}

export function free(p: usize): void {
  if (p) heap.free(p)
}
