#pragma once

#include <vector>

#include "characters/creatures/CreatureBehaviour.h"
#include "platform/base/Hold.h"

namespace qv {

class DropTile;
class YsmeraiDropperAnimController;

// Ysmerai takes in the drop tiles that have come down on her side of the screen. She books no turn: each of
// them calls her, and the level is not lost while one waits.
class DropperDestroyer : public CreatureBehaviour {
 public:
  static void Describe(ClassDescription& is);

  Ref<YsmeraiDropperAnimController> animController;
  Ref<SceneObject> collectPrefab;
  // Her side ends so far to the right of this object, in widths of the screen.
  float xRadius = 0;
  Ref<SceneObject> destroyerPositionReference;

  void InitComponent(const AbstractCharacterSerializer& jsonData, int boardNumber) override;

  void AskForDestruction(DropTile& tile);
  // Those that wait, in the order in which they came, and those of them that are on her side.
  std::vector<DropTile*> CurrentTilesToDestroy() const;
  std::vector<DropTile*> GetAllTilesClose() const;

  // She outlives whatever life a level gives her.
  void Die() override { AbstractBaseBehaviour::Die(); }

  // For her clip.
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

// The level's dropper destroyer if there is one and it is idle, or null.
DropperDestroyer* GetAvailableDropperDestroyer();

}  // namespace qv
