#pragma once

#include "characters/lists/AbstractAction.h"
#include "characters/lists/ActionCounter.h"
#include "characters/lists/IUICounterOwner.h"
#include "data/levels/DestroyTilesPair.h"
#include "data/levels/characters/CharacterSerializers.h"

namespace qv {

class AbstractTile;

// Counts the destroyed tiles of one entry. What is more than the entry asks for counts for the next time.
class CheckDestroyTiles {
 public:
  Event<DestroyTilesPair&, AbstractTile&> OnTileDestroyed;
  Event<DestroyTilesPair&, AbstractTile&> OnFullDestroyed;

  // The entry must outlast the counting.
  void Init(DestroyTilesPair& entry);
  void Destroy() { listening.EndAllOwned(); }
  void IncrementCount(AbstractTile& tile);
  DestroyTilesPair* TileData() const { return tileData; }

 private:
  void HandleOnAnyTileDestroyed(AbstractTile& tile);

  DestroyTilesPair* tileData = nullptr;
  Owner listening;
};

struct CollectTileActionData : AbstractActionData {
  static void Describe(ClassDescription& is);
  void InitFlags() override { showInLevelEditor = true; }
  void SetReadingDefaults() override { mediumOffset = hardOffset = -1; }

  int tileType = 0;
  bool isByColor = false;
  int tileColor = 0;
  int number = 0;
  int current = 0;
  std::string spriteName;  // for the counter, in place of a tile of the colour
  int mediumOffset = CharactersRecipesOffset::NOT_SET;
  int hardOffset = CharactersRecipesOffset::NOT_SET;
};

// Collects tiles: each flies to the character's counter, and it finishes when enough have arrived. It counts
// on while others run.
class CollectTileAction : public ActionWith<CollectTileActionData>, public IUICounterOwner {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent() override;
  void OnEnter() override;
  void OnUpdate() override;
  void OnExit() override { BlockUI(true); }
  void DestroyComponent() override;

  UICounter* GetUICounter() const override { return uiCounter.Get(); }
  const DestroyTilesPair& DestroyData() const { return destroyData; }
  // A total of -1 stays as it is.
  void SetCollectorValue(int current, int total);
  // The counter does not come back, and no more tiles fly.
  void HideUIPermanently() { hideUi = true; }
  void BlockUI(bool isBlocked);

 private:
  void CreateUIPanel();
  void UpdateUICounter();
  void FlyToCounter(AbstractTile& tile);

  DestroyTilesPair destroyData;
  CheckDestroyTiles destroyChecker;
  ActionCounter uiCounter;
  int pendingTiles = 0;  // in the air
  int timesFull = 0;     // finishes that are still due
  bool hideUi = false;
  bool hasBeenLeft = false;
};

}  // namespace qv
