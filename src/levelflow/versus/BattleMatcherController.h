#pragma once

#include "engine/moves/PossibleMatch.h"
#include "levelflow/versus/BattleController.h"

namespace qv {

class Animator;
class Clip;

// The rival who makes matches. It thinks for a moment, weighs all moves by the cells that they would take,
// and makes one with its own hand, by the same road as the player's swap.
class BattleMatcherController : public BattleController {
 public:
  static void Describe(ClassDescription& is);
  static void AddToLayouts();

  // The rival's swap has begun, with this tile.
  inline static Event<AbstractTile&> OnEnemyMoved;

  float difficulty = 100;  // 0 takes the worst move of a kind, 100 the best
  // In percent: how often it prefers a move that makes a power tile, and one that sets one off.
  float chanceToCreateTrigger = 0;
  float chanceToIncludeTriggers = 0;
  // After so many moves of one turn it no longer tries to make power tiles; -1 for never.
  int consecutiveTurnsEnemyCanCreateTriggers = -1;

  // The hand's animator plays these at the triggers "Entry" and "Exit".
  Ref<SceneObject> enemyHandPrefab;
  const Clip* entryClip = nullptr;
  const Clip* exitClip = nullptr;

  void InitComponent() override;
  void WhenDestroyed() override;

  std::vector<PossibleMatch> GetAllPossibleMatches() const;
  // The move that it would make, of at least one.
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
