#pragma once

#include "tutorials/launchers/AbstractTutorialLauncher.h"

// Launchers that wait for a level's characters, or for its rival.

namespace qv {

class AbstractTile;

// A character has acted.
class OnCharacterBehavioursFinishedTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  std::string characterName;
};

// A character's counter has come to this number.
class OnCharacterReachedTurnLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  std::string characteName;
  int turnNumber = 0;
};

// The rival has made so many matches with the tile that it moved.
class OnEnemyDoMatchTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  int enemyMatchNumber = 1;

 private:
  Ref<AbstractTile> lastEnemyTile;
  int currentEnemyMatchNumber = 0;
};

}  // namespace qv
