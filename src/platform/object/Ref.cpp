#include "platform/object/Ref.h"

#include <deque>
#include <vector>

#include "platform/object/Entity.h"

#if __has_feature(address_sanitizer)
#include <sanitizer/common_interface_defs.h>
#endif

namespace qv {

namespace {

struct Slots {
  // Elements never move and are never freed, because references may read their slot at any time.
  std::deque<LifeSlot> all;
  std::vector<LifeSlot*> free;
};

Slots& AllSlots() {
  static Slots* slots = new Slots;
  return *slots;
}

}  // namespace

DeadReference::DeadReference() : std::logic_error("access to a destroyed object or a null reference") {
#if __has_feature(address_sanitizer)
  // Catching the exception loses the stack trace, so it is printed here. Only once, as the error may occur in
  // every frame.
  [[maybe_unused]] static const bool isShown = (__sanitizer_print_stack_trace(), true);
#endif
}

LifeSlot* LifeSlot::Take() {
  Slots& slots = AllSlots();
  LifeSlot* slot;
  if (slots.free.empty()) {
    slot = &slots.all.emplace_back();
  } else {
    slot = slots.free.back();
    slots.free.pop_back();
  }
  slot->alive = true;
  return slot;
}

void LifeSlot::Release(LifeSlot* slot) {
  ++slot->generation;
  slot->alive = false;
  AllSlots().free.push_back(slot);
}

Entity::~Entity() { LifeSlot::Release(slot); }

}  // namespace qv
