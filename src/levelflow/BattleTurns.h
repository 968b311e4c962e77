#pragma once

#include "platform/base/Event.h"

namespace qv {

// Events about the turns in a level against a rival.
struct BattleTurns {
  enum class TurnStates { playerTurn, enemyTurn, none };

  inline static Event<TurnStates> OnTurnChanged;
  inline static Event<> OnPlayerGotExtraMove;
  inline static Event<> OnEnemyGotExtraMove;
};

}  // namespace qv
