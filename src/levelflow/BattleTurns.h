#pragma once

#include "platform/base/Event.h"

namespace qv {

// What a level against a rival tells of its turns.
struct BattleTurns {
  enum class TurnStates { playerTurn, enemyTurn, none };

  inline static Event<TurnStates> OnTurnChanged;
  inline static Event<> OnPlayerGotExtraMove;
  inline static Event<> OnEnemyGotExtraMove;
};

}  // namespace qv
