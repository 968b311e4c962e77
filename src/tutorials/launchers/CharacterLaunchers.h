#pragma once

#include "tutorials/launchers/AbstractTutorialLauncher.h"

// Launchers for events of a level's characters or of the rival.

namespace qv {

class AbstractTile;

// Fires when a character has finished an action.
class OnCharacterBehavioursFinishedTutorialLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  std::string characterName;
};

// Fires when a character's counter reaches turnNumber.
class OnCharacterReachedTurnLauncher : public AbstractTutorialLauncher {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  std::string characteName;
  int turnNumber = 0;
};

// Fires when the rival has made enemyMatchNumber matches with its own moves.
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
