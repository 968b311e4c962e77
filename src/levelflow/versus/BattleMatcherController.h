#pragma once

#include "engine/moves/PossibleMatch.h"
#include "levelflow/versus/BattleController.h"

namespace qv {

class Animator;
class Clip;

// A rival that makes matches. After a short delay, rates all possible moves by the cells that they would
// capture, and makes one of them with an animated hand. The swap is executed in the same way as the player's.
class BattleMatcherController : public BattleController {
 public:
  static void Describe(ClassDescription& is);
  static void AddToLayouts();

  // Raised with the moved tile when the rival's swap has started.
  inline static Event<AbstractTile&> OnEnemyMoved;

  float difficulty = 100;  // 0 makes the worst move of a group, 100 the best
  // In percent: how often the rival prefers a move that creates a power tile, and one that activates a power
  // tile.
  float chanceToCreateTrigger = 0;
  float chanceToIncludeTriggers = 0;
  // The number of moves per turn after which the rival no longer tries to create power tiles, or -1 for no
  // limit.
  int consecutiveTurnsEnemyCanCreateTriggers = -1;

  // The rival's hand, and the clips that its animator plays for the triggers "Entry" and "Exit".
  Ref<SceneObject> enemyHandPrefab;
  const Clip* entryClip = nullptr;
  const Clip* exitClip = nullptr;

  void InitComponent() override;
  void WhenDestroyed() override;

  std::vector<PossibleMatch> GetAllPossibleMatches() const;
  // Chooses the rival's move. The list must not be empty.
  PossibleMatch AIMatchPriorityChooser(const std::vector<PossibleMatch>& possible) const;

 protected:
  void DoAction() override { action = Start(ThinkAndMove()); }
  void CancelAction() override;

 private:
  Routine SpawnHand();
  Routine ThinkAndMove();
  Routine EnemyMove(PossibleMatch move);
  bool HasLuck(float percent) const;

  std::string enemyKey;
  Ref<SceneObject> enemyHand;
  Ref<Animator> enemyHandAnimator;
  RoutineRef action;
  int consecutiveActionsCounter = 0;
};

}  // namespace qv
