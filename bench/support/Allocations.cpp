/*
 * Replaces the global operator new and delete for the whole program, so that a benchmark can
 * compare the count before and after its loop.
 */
#include "support/Allocations.h"

#include <atomic>
#include <cstdlib>
#include <new>

#include "platform/storage/Files.h"

namespace {

std::atomic<long> allocations = 0;

}  // namespace

void* operator new(std::size_t size) {
  // Relaxed order is enough, because the counter does not guard other data.
  allocations.fetch_add(1, std::memory_order_relaxed);
  if (void* memory = std::malloc(size)) return memory;
  throw std::bad_alloc();
}

void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace qv {

long CountAllocations() {
  Files::WaitUntilWritten();
  return allocations;
}

}  // namespace qv
