#pragma once

#include <optional>
#include <vector>

#include "characters/actors/named/AnimationActors.h"

namespace qv {

class DropTile;

// Ysmerai's throw. Between her turns she also picks up the scrap that has come down, as her hand swings back.
class YsmeraiScrapsAnimationsBaseBehaviourActor : public AbstractAnimationsActor {
 public:
  static void Describe(ClassDescription& is);

  std::string launchTrigger = "Launch";
  std::string pickTrigger = "Pick";  // also the name of that state
  std::string winTrigger = "Out";
  Ref<SceneObject> dummyCollectPos;  // her hand
  Ref<SceneObject> pickEffectPrefrab;

  void WhenCreated() override;

  // True if the tile need not wait for her.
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
