#include "platform/system/Memory.h"

#include <malloc.h>

#include "platform/draw/Texture.h"

namespace qv {

void ReturnLargeBlocksAtOnce() {
  constexpr int LARGE = 1 << 20;
  mallopt(M_MMAP_THRESHOLD, LARGE);
  mallopt(M_TRIM_THRESHOLD, 2 * LARGE);
}

void GiveBackUnusedMemory() {
  Texture::GiveBackUnused();
  malloc_trim(0);
}

}  // namespace qv
