#pragma once

#include "save/areas/Progression.h"
#include "save/older_layout/QVSlot_None.h"

namespace qv {

// One upgrade of a save of the earlier release. That release had three stars a level and one currency: the
// player's coins become gems, and the levels that were finished pay the memory discs that they would today.
class Version_None {
 public:
  static inline const std::string CHAPTER = "Drennos";

  explicit Version_None(SaveGame::LevelIndexSource levels) : levels(std::move(levels)) {}

  // Writes nothing to the disk. Throws an UnreadableSave.
  QVSlot Upgrade(const Json& save);

 private:
  void UpdateUser();
  void UpdateHealth();
  void UpdateProgression();
  long long ChangeStars(std::vector<SaveGame::Slots::LevelSlot>& results);
  void UpdateInbox();

  SaveGame::LevelIndexSource levels;
  QVSlot_None source;
  QVSlot target;
};

}  // namespace qv
