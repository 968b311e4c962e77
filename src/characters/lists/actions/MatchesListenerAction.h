#pragma once

#include <vector>

#include "characters/lists/AbstractAction.h"
#include "characters/lists/ActionCounter.h"
#include "characters/lists/IUICounterOwner.h"
#include "platform/base/Hold.h"

namespace qv {

class AbstractTile;
class CharacterAuxiliarTile;
class CharacterEmptyBoardPiece;
class DestroyEffect;
class Match3BoardPiece;

struct MatchesListenerActionData : AbstractActionData {
  static void Describe(ClassDescription& is);
  void InitFlags() override { showInLevelEditor = true; }
  void SetReadingDefaults() override { numMatches = 0; }

  int numMatches = 3;  // number of hits needed
  std::string uiPrefab = ActionCounter::defaultUI;
  std::string waitForAnimation;  // animator state that the model must reach before the action finishes
};

// Makes the character occupy some cells, so that the player can hit it there. A match beside it, a power
// tile's effect that reaches it, and a shot at it count as one hit each. After enough hits, the character
// frees the cells as soon as the board is stable. From the last hit until the character occupies cells again,
// the board can't be lost.
class MatchesListenerAction : public ActionWith<MatchesListenerActionData>, public IUICounterOwner {
 public:
  static void Describe(ClassDescription& is);

  Event<> OnMatchReceived;
  // Raised for the last hit that is needed, and for each hit after it.
  Event<> OnMatchesCompleted;

  void InitComponent() override;
  void OnEnter() override;
  void ForcedStateExit() override;
  void DestroyComponent() override;

  bool CanReceiveHits() const { return currentMatches < data.numMatches; }
  void ForceReceiveHit();
  // Sets how many hits are still needed.
  void SetTargetCount(int count);
  // The target for crystal bombs. It is in the centre of the covered cells, but not part of the grid.
  CharacterEmptyBoardPiece* EmptyBoardPiece() const { return emptyBoardPiece.Get(); }
  UICounter* GetUICounter() const override { return uiCounter.Get(); }

 private:
  // Everything that has counted as a hit since the last move started or the board was last stable, so that
  // nothing counts twice.
  struct Counted {
    std::vector<Ref<AbstractTile>> tilesAffected;
    std::vector<Ref<DestroyEffect>> destroyEffectAffected;
    std::vector<std::string> charactersAffected;
  };

  void CreateAuxiliarTile();
  void OccupyCells();
  Routine CoverCells();
  void Cover(Match3BoardPiece& piece, vec3 middle);
  template <class Part>
  Part& GetOrAdd(Match3BoardPiece& piece);
  void FreeCells();

  void HandleOnNeighborTileDestroy(AbstractTile& tile);
  void HandleOnDestroyEffectEnter(DestroyEffect& effect);
  bool CountsSaw(bool isNew, bool isSecondSweep);
  void HandleOnStableBoard();
  void UpdateUICounter();

  ActionCounter uiCounter;
  Ref<CharacterEmptyBoardPiece> emptyBoardPiece;
  Ref<CharacterAuxiliarTile> auxiliarTile;
  std::vector<Ref<Match3BoardPiece>> covered;
  std::vector<Ref<Component>> addedParts;
  Owner listening;  // owner of the event handlers on the covered cells
  RoutineRef covering;
  Hold noLoss;
  Counted counted;
  int currentMatches = 0;
  int sawCounterState = 0;  // how many sweeps of a cross saw have counted as hits
};

}  // namespace qv
