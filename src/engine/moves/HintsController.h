#pragma once

#include <vector>

#include "engine/flow/Match3Manager.h"
#include "engine/moves/PossibleMatch.h"
#include "platform/animate/Tween.h"

namespace qv {

// Gives a hint to a player who has stopped to think: when the board has been calm for some seconds, one
// possible move shows itself, whichever chance picks. The tile to move nudges its way, those that it will
// match with wiggle, until the player does something or the board changes.
//
// Whoever wants no hints for a while takes a Hold on LevelHolds::hints. Each hold stops the one that shows,
// and each that is given back begins the wait anew. In the middle of play a calm board may still bring the
// next one.
class HintsController : public Component, public IEnginePart {
 public:
  static void Describe(ClassDescription& is);

  // A hint shows from now on.
  inline static Event<const PossibleMatch&> OnAnimHintTiles;
  // No hint shows any more, if one did.
  inline static Event<> OnStopAnimHintTiles;

  float showNextHintDelay = 5;  // seconds

  void InitComponent() override;
  void EachFrame() override { FollowHolds(); }

  // Shows the next hint after the usual delay, counted from now.
  void ShowHint();
  void StopHintTiles();
  // Shows this move at once, if the board is calm. A hold keeps only the usual hints away.
  void ShowSpecificHint(const PossibleMatch& move);

 private:
  struct Animation {
    Ref<AbstractTile> tile;
    Tween motion;
  };

  void FollowHolds();
  Routine HintLauncher();
  void AnimHintTiles(const PossibleMatch& move);
  void ClearAnimations();
  void CleanTweenFromTile(const Ref<AbstractTile>& tile);

  Ref<Match3Manager> root;
  int knownHolds = 0;
  RoutineRef lastHintCall;
  std::vector<Animation> animations;
};

}  // namespace qv
