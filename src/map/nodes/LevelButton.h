#pragma once

#include "map/nodes/AbstractLevelButton.h"

namespace qv {

// The node of an ordinary level.
class LevelButton : public AbstractLevelButton {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<int> OnOpenedLevelInfo;  // raised with the level's number

  void Activate() override;
  void CheckTiers(bool) override { CheckLevelData(false); }
  void GotoGame() override;

  bool isFirst = false;  // the first node of a chapter in which the player has not won anything yet
};

}  // namespace qv
