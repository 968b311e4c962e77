#pragma once

#include "characters/lists/AbstractAction.h"
#include "characters/lists/ActionCounter.h"
#include "characters/lists/IUICounterOwner.h"
#include "data/levels/DestroyTilesPair.h"
#include "data/levels/characters/CharacterSerializers.h"

namespace qv {

class AbstractTile;

// Counts the destroyed tiles that match a DestroyTilesPair. Surplus tiles carry over to the next round.
class CheckDestroyTiles {
 public:
  Event<DestroyTilesPair&, AbstractTile&> OnTileDestroyed;
  Event<DestroyTilesPair&, AbstractTile&> OnFullDestroyed;

  // The entry must exist until Destroy is called.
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
  std::string spriteName;  // picture on the counter; default: a tile of this colour
  int mediumOffset = CharactersRecipesOffset::NOT_SET;
  int hardOffset = CharactersRecipesOffset::NOT_SET;
};

// Collects tiles. Each tile flies to the character's counter, and the action finishes when enough of them
// have arrived. It continues to count while other actions run.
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
  // A total of -1 keeps the current total.
  void SetCollectorValue(int current, int total);
  // Keeps the counter from being shown again and more tiles from flying to it.
  void HideUIPermanently() { hideUi = true; }
  void BlockUI(bool isBlocked);

 private:
  void CreateUIPanel();
  void UpdateUICounter();
  void FlyToCounter(AbstractTile& tile);

  DestroyTilesPair destroyData;
  CheckDestroyTiles destroyChecker;
  ActionCounter uiCounter;
  int pendingTiles = 0;  // still flying
  int timesFull = 0;     // number of times that the action still has to finish
  bool hideUi = false;
  bool hasBeenLeft = false;
};

}  // namespace qv
