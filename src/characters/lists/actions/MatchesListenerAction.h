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

  int numMatches = 3;  // the hits that it takes
  std::string uiPrefab = ActionCounter::defaultUI;
  std::string waitForAnimation;  // a state in which the model must be before it finishes
};

// The character stands on some cells and is a target: a match beside it, a power tile's effect that reaches
// it and a shot at it are one hit each. After enough of them it frees the cells as soon as the board is calm,
// and the board cannot be lost until it stands again.
class MatchesListenerAction : public ActionWith<MatchesListenerActionData>, public IUICounterOwner {
 public:
  static void Describe(ClassDescription& is);

  Event<> OnMatchReceived;
  // With every hit from the last needed one on.
  Event<> OnMatchesCompleted;

  void InitComponent() override;
  void OnEnter() override;
  void ForcedStateExit() override;
  void DestroyComponent() override;

  bool CanReceiveHits() const { return currentMatches < data.numMatches; }
  void ForceReceiveHit();
  // So many hits are still needed from now on.
  void SetTargetCount(int count);
  // What crystals aim at; it lies in the middle of the covered cells, outside of the grid.
  CharacterEmptyBoardPiece* EmptyBoardPiece() const { return emptyBoardPiece.Get(); }
  UICounter* GetUICounter() const override { return uiCounter.Get(); }

 private:
  // What has been counted since the move began or the board was calm.
  struct Counted {
    std::vector<Ref<AbstractTile>> tilesAffected;
    std::vector<Ref<DestroyEffect>> destroyEffectAffected;
    std::vector<std::string> charactersAffected;
  };

  void CreateAuxiliarTile();
  void Stand();
  Routine CoverCells();
  void Cover(Match3BoardPiece& piece, vec3 middle);
  template <class Part>
  Part& PartOf(Match3BoardPiece& piece);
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
  Owner listening;  // to the covered cells
  RoutineRef covering;
  Hold noLoss;
  Counted counted;
  int currentMatches = 0;
  int sawCounterState = 0;  // the sweeps of a cross saw that have counted
};

}  // namespace qv
