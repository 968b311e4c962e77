#pragma once

#include <limits>

#include "platform/animate/Tween.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractLoseCondition;
class Label;
class LoseMoves;

// The number of moves left, as the player sees it. It turns red when they become few, and stays so until the
// level is won.
class MovesCounter : public Component {
 public:
  static constexpr int FEW_MOVES = 5;
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // Counts the moves of this board from now on.
  void Follow(AbstractLoseCondition* limit);
  void SetTurnCounterAsLastTurns();
  void SetTurnCounterAsNormal() { ShowRed(false); }

  Ref<Label> remainingMoves;
  Ref<Label> remainingMovesRed;
  Ref<SceneObject> welcome;  // beside the number: here new moves rise

 private:
  Routine WelcomeMoves(int added);
  void HandleOnMoveSetted();
  void ShowMoves();
  void Jolt();
  void ShowRed(bool red);

  Ref<LoseMoves> moves;
  Subscription following;
  int toBeWelcomed = 0;  // these are there already, but nobody has seen them come
  int movesLeftLastTime = std::numeric_limits<int>::max();
  Tween jolt;
};

}  // namespace qv
