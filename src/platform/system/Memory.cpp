#include "platform/system/Memory.h"

#include <malloc.h>

#include "platform/draw/Texture.h"

namespace qv {

void ReturnLargeBlocksAtOnce() {
  // In bytes. Background pictures count as large, even if they are loaded at half their size.
  constexpr int LARGE = 256 << 10, SPARE = 2 << 20;
  mallopt(M_MMAP_THRESHOLD, LARGE);
  mallopt(M_TRIM_THRESHOLD, SPARE);
  mallopt(M_ARENA_MAX, 1);  // by default, each thread keeps its own free memory
}

void ReleaseUnusedMemory() {
  Texture::ReleaseUnused();
  malloc_trim(0);
}

}  // namespace qv
