/*
 * Keeps two separate lists of tutorial ids in the save, one for items and one for groups. Adding,
 * removing and testing work the same way on both, but neither list affects the other: marking a
 * group as executed does not mark any items. The tests search the same lists that the accessors
 * return.
 */
#pragma once

#include "save/areas/Area.h"

namespace qv::SaveGame::Areas {

// The tutorials that the player has completed, as single items and as groups.
class Tutorials : public Area<Slots::TutorialsSlot> {
 public:
  using Area::Area;

  const std::vector<std::string>& ExecutedTutorialItems() const { return Record().executedTutorialItems; }
  bool IsExecutedTutorialItem(const std::string& id) const { return Contains(ExecutedTutorialItems(), id); }
  void SetExecutedTutorialItem(const std::string& id) { AddOnce(Record().executedTutorialItems, id); }
  void RemoveExecutedTutorialItem(const std::string& id) { RemoveFirst(Record().executedTutorialItems, id); }

  const std::vector<std::string>& ExecutedTutorialGroups() const { return Record().executedTutorialGroups; }
  bool IsExecutedTutorialGroup(const std::string& id) const { return Contains(ExecutedTutorialGroups(), id); }
  void SetExecutedTutorialGroup(const std::string& id) { AddOnce(Record().executedTutorialGroups, id); }
  void RemoveExecutedTutorialGroup(const std::string& id) {
    RemoveFirst(Record().executedTutorialGroups, id);
  }
};

}  // namespace qv::SaveGame::Areas
