/*
 * Lets each component store its index in the list, so that removing it takes no search and leaves
 * a null gap instead of shifting the others.
 */
#include "platform/object/FrameList.h"

#include "platform/object/Component.h"

namespace qv {

void FrameList::Add(Component& component) {
  component.framePlaces[kind] = static_cast<int>(all.size());
  all.push_back(&component);
}

void FrameList::Remove(Component& component) {
  int& place = component.framePlaces[kind];
  if (place < 0) return;
  all[static_cast<std::size_t>(place)] = nullptr;
  place = -1;
  gaps = true;
}

void FrameList::CloseGaps() {
  // During a run, shifting elements would make the loop skip some, so gaps wait for the next
  // outermost run.
  if (!gaps || running > 0) return;
  std::erase(all, nullptr);
  for (std::size_t i = 0; i < all.size(); ++i) all[i]->framePlaces[kind] = static_cast<int>(i);
  gaps = false;
}

}  // namespace qv
