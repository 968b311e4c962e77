#pragma once

#include "save/areas/Progression.h"
#include "save/older_layout/QVSlot_None.h"

namespace qv {

// Converts a save from the earlier release, which had three stars per level and a single currency. The
// player's coins become gems. For each finished level, the player receives the memory discs that the level
// currently gives.
class Version_None {
 public:
  static inline const std::string CHAPTER = "Drennos";

  explicit Version_None(SaveGame::LevelIndexSource levels) : levels(std::move(levels)) {}

  // Call this only once. Writes nothing to disk. Throws UnreadableSave if the save is invalid.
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
