#pragma once

#include <vector>

#include "tutorials/items/AbstractTutorialItem.h"

namespace qv {

// A longer item, made of those on the objects right below it. They all bear its id.
class AbstractCompositeTutorialItem : public AbstractTutorialItem {
 public:
  // Stops those that play; it goes on with the others.
  void StopTutorial() override;
  void SetParentItemId(const std::string& itemId) override;

  std::vector<Ref<AbstractTutorialItem>> items;

 protected:
  void Register() override;

 private:
  void SearchChilds();
  void ConfigureChilds();
};

// Plays its parts one after the other.
class SequentialTutorialItem : public AbstractCompositeTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  // With its id, the number of the part that is over, from 1, and how deep that part lies.
  inline static Event<const std::string&, int, int> OnFinishStep;

 protected:
  void Begin() override { FinishAfter(PlayInTurn()); }

 private:
  Routine PlayInTurn();
};

// Plays its parts side by side, until the last is over.
class ParallelTutorialItem : public AbstractCompositeTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Begin() override { FinishAfter(PlayTogether()); }

 private:
  Routine PlayTogether();
};

}  // namespace qv
