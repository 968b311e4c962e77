#include "platform/system/Memory.h"

#include <malloc.h>

#include "platform/draw/Texture.h"

namespace qv {

void ReturnLargeBlocksAtOnce() {
  constexpr int LARGE = 256 << 10, SPARE = 2 << 20;  // a piece of music is large, and so is half a backdrop
  mallopt(M_MMAP_THRESHOLD, LARGE);
  mallopt(M_TRIM_THRESHOLD, SPARE);
  mallopt(M_ARENA_MAX, 1);  // or each thread keeps free memory of its own
}

void GiveBackUnusedMemory() {
  Texture::GiveBackUnused();
  malloc_trim(0);
}

}  // namespace qv
