#pragma once

#include <limits>

#include "platform/animate/Tween.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractLoseCondition;
class Label;
class LoseMoves;

// The counter for the remaining moves. It turns red when only a few are left, and stays red until the level
// is won.
class MovesCounter : public Component {
 public:
  static constexpr int FEW_MOVES = 5;
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  // Starts to show the remaining moves of `limit`.
  void Follow(AbstractLoseCondition* limit);
  void SetTurnCounterAsLastTurns();
  void SetTurnCounterAsNormal() { ShowRed(false); }

  Ref<Label> remainingMoves;
  Ref<Label> remainingMovesRed;
  Ref<SceneObject> welcome;  // where the label with the number of added moves appears

 private:
  Routine ShowAddedMoves(int added);
  void HandleOnMoveSetted();
  void ShowMoves();
  void Jolt();
  void ShowRed(bool red);

  Ref<LoseMoves> moves;
  Subscription following;
  int movesNotShownYet = 0;
  int movesLeftLastTime = std::numeric_limits<int>::max();
  Tween jolt;
};

}  // namespace qv
