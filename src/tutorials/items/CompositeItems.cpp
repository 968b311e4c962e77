/*
 * Collects the items on an object's direct children and plays them in turn or together as one
 * step. Registration gathers the children and gives them the shared id and their depth. The play
 * coroutines destroy a child's object once the child has finished, so loops over the items must
 * skip empty references. When the coroutine ends, so does the composite.
 */
#include "tutorials/items/CompositeItems.h"

#include "platform/describe/Describe.h"

namespace qv {

void AbstractCompositeTutorialItem::Register() {
  SearchChilds();
  ConfigureChilds();
  AbstractTutorialItem::Register();
}

void AbstractCompositeTutorialItem::SearchChilds() {
  items.clear();
  for (SceneObject* child : Object().Children()) {
    if (!child->IsActiveItself()) continue;
    for (AbstractTutorialItem* item : child->FindAll<AbstractTutorialItem>()) items.push_back(item);
  }
}

void AbstractCompositeTutorialItem::ConfigureChilds() {
  for (const Ref<AbstractTutorialItem>& item : items) {
    item->SetParentItemId(ItemId);
    item->parentIndex = parentIndex + 1;
  }
}

// A parent may call this before this item has collected its own children. The stored ItemId then
// reaches them through ConfigureChilds.
void AbstractCompositeTutorialItem::SetParentItemId(const std::string& itemId) {
  for (const Ref<AbstractTutorialItem>& item : items)
    if (item) item->SetParentItemId(itemId);
  ItemId = itemId;
}

void AbstractCompositeTutorialItem::StopTutorial() {
  for (const Ref<AbstractTutorialItem>& item : items)
    if (item) item->StopTutorial();
}

void SequentialTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("SequentialTutorialItem");
}

Routine SequentialTutorialItem::PlayInTurn() {
  if (!items.empty()) co_await NextFrame();
  int step = 0;
  for (Ref<AbstractTutorialItem> item : items) {
    if (!item) continue;
    item->PlayTutorial();
    // Waits at least one frame, even for an item that has finished within PlayTutorial.
    do co_await NextFrame();
    while (item && item->IsPlayingTutorial());
    if (item) item->Object().DestroyNow();
    // Items that vanished before their turn aren't counted: if the second of three is gone, the
    // steps are 1 and 2.
    OnFinishStep(ItemId, ++step, parentIndex + 1);
  }
}

void ParallelTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("ParallelTutorialItem");
}

Routine ParallelTutorialItem::PlayTogether() {
  for (const Ref<AbstractTutorialItem>& item : items)
    if (item) item->PlayTutorial();
  while (std::ranges::any_of(items, [](const auto& item) { return static_cast<bool>(item); })) {
    co_await NextFrame();
    for (const Ref<AbstractTutorialItem>& item : items)
      if (item && !item->IsPlayingTutorial()) item->Object().DestroyNow();
  }
}

}  // namespace qv
