#pragma once

#include <vector>

#include "characters/creatures/CreatureBehaviour.h"
#include "platform/base/Hold.h"

namespace qv {

class DropTile;
class YsmeraiDropperAnimController;

// Ysmerai collects the drop tiles that have reached the bottom on her side of the screen. She doesn't
// schedule turns: each drop tile calls her, and the level can't be lost while one is waiting.
class DropperDestroyer : public CreatureBehaviour {
 public:
  static void Describe(ClassDescription& is);

  Ref<YsmeraiDropperAnimController> animController;
  Ref<SceneObject> collectPrefab;
  // How far her side extends to the right of destroyerPositionReference, as a fraction of the screen's width.
  float xRadius = 0;
  Ref<SceneObject> destroyerPositionReference;

  void InitComponent(const AbstractCharacterSerializer& jsonData, int boardNumber) override;

  void AskForDestruction(DropTile& tile);
  // Returns the waiting drop tiles in the order in which they arrived. GetAllTilesClose returns only those on
  // her side.
  std::vector<DropTile*> CurrentTilesToDestroy() const;
  std::vector<DropTile*> GetAllTilesClose() const;

  // She can't die, even if the level defines a life for her.
  void Die() override { AbstractBaseBehaviour::Die(); }

  // Called by the animation clip.
  void OnYsmeraiDestroy() { hasStruck = true; }

 protected:
  Routine LogicChain() override;
  void Unsubscribe() override;
  bool HasMoreToDo() const override { return !CurrentTilesToDestroy().empty(); }

 private:
  struct WaitingDrop {
    Ref<DropTile> tile;
    Hold noLoseTest;
  };

  void HandleOnTileCreated(AbstractTile& tile);
  void CleanNullsInTilesList();
  void Collect(DropTile& drop);

  std::vector<WaitingDrop> waiting;
  bool hasStruck = false;
};

// Returns the level's DropperDestroyer if there is one and it is idle, otherwise null.
DropperDestroyer* GetAvailableDropperDestroyer();

}  // namespace qv
