#pragma once

#include <optional>
#include <vector>

#include "characters/actors/named/AnimationActors.h"

namespace qv {

class DropTile;

// Ysmerai throws scraps in her turns. Between the turns, she also picks up the scraps that have reached the
// bottom of the board, whenever her hand swings back.
class YsmeraiScrapsAnimationsBaseBehaviourActor : public AbstractAnimationsActor {
 public:
  static void Describe(ClassDescription& is);

  std::string launchTrigger = "Launch";
  std::string pickTrigger = "Pick";  // also the name of the animator's state
  std::string winTrigger = "Out";
  Ref<SceneObject> dummyCollectPos;  // the position of her hand
  Ref<SceneObject> pickEffectPrefrab;

  void WhenCreated() override;

  // Returns true if the tile can be destroyed at once. Otherwise, the tile waits until she picks it up.
  bool CheckDestroyDropper(DropTile& tile);
  void HandleOnWinGame() { Trigger(winTrigger); }
  void OnEndLaunch() { Cue(); }

 protected:
  Routine LogicChain() override;

 private:
  void HandleOnTileCreated(AbstractTile& tile);
  Routine DoDestroyDropTilesAnim();
  bool IsHandReturning();
  bool IsWithinReach(const DropTile& tile) const;
  void Pick(DropTile& tile) const;

  std::vector<Ref<DropTile>> pendingTilesToDestroy;
  RoutineRef picking;
  std::optional<float> lastHandX;
};

}  // namespace qv
