#pragma once

#include <vector>

#include "tutorials/items/AbstractTutorialItem.h"

namespace qv {

// An item that consists of the items on its direct child objects. They all share its id.
class AbstractCompositeTutorialItem : public AbstractTutorialItem {
 public:
  // Stops the child items that are playing, and continues with the others.
  void StopTutorial() override;
  void SetParentItemId(const std::string& itemId) override;

  std::vector<Ref<AbstractTutorialItem>> items;

 protected:
  void Register() override;

 private:
  void SearchChilds();
  void ConfigureChilds();
};

// Plays its child items one after the other.
class SequentialTutorialItem : public AbstractCompositeTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  // Raised when a child item has finished, with this item's id, the number of the child (from 1) and its
  // nesting depth.
  inline static Event<const std::string&, int, int> OnFinishStep;

 protected:
  void Begin() override { FinishAfter(PlayInTurn()); }

 private:
  Routine PlayInTurn();
};

// Plays its child items at the same time, until the last one has finished.
class ParallelTutorialItem : public AbstractCompositeTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Begin() override { FinishAfter(PlayTogether()); }

 private:
  Routine PlayTogether();
};

}  // namespace qv
