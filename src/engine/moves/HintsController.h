#pragma once

#include <vector>

#include "engine/flow/Match3Manager.h"
#include "engine/moves/PossibleMatch.h"
#include "platform/animate/Tween.h"

namespace qv {

// Shows a hint to a player who hesitates. When the board has been stable for some seconds, one possible move
// is chosen at random. The tile to move nudges in its direction, and the tiles that it will match wiggle,
// until the player acts or the board changes.
//
// To prevent hints, take a Hold on LevelHolds::hints. Each new hold stops the current hint, and each released
// hold restarts the delay. During play, however, the next hint starts once the board is stable again, even if
// a hold still exists.
class HintsController : public Component, public IEnginePart {
 public:
  static void Describe(ClassDescription& is);

  // Raised when a hint appears.
  inline static Event<const PossibleMatch&> OnAnimHintTiles;
  // Raised when hints stop, even if none was visible.
  inline static Event<> OnStopAnimHintTiles;

  float showNextHintDelay = 5;  // seconds

  void InitComponent() override;
  void EachFrame() override { FollowHolds(); }

  // Shows the next hint after the usual delay, which starts now.
  void ShowHint();
  void StopHintTiles();
  // Shows this move immediately if the board is stable. LevelHolds::hints only prevents the usual hints.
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
