#pragma once

#include <string>
#include <vector>

#include "board/TileLock.h"
#include "characters/actors/AbstractBaseBehaviourActor.h"
#include "data/levels/characters/CharacterSerializers.h"

namespace qv {

// Chooses the cells that the turn targets. A tile that matches two entries of seekTargetsData can be chosen
// twice. If there are too few cells, the actor adds all cells with a tile in the zones of zoneFilters. If
// that isn't enough, it adds one tile for each entry of seekTargetsData from the whole board.
class SelectTargetsBaseBehaviourActor : public AbstractBaseBehaviourActor {
 public:
  static void Describe(ClassDescription& is);

  using Pieces = std::vector<Ref<AbstractBoardPiece>>;
  inline static Event<const Pieces&> OnTargetsSelected;

  // Whether the chosen tiles are locked in place until the turn is over.
  bool lockTargets = true;
  // ---- Set by the level if selectTargetIsActive is set ----
  int ammountOfTargets = 0;
  std::vector<SpecificSenderData> seekTargetsData;
  bool useAllBoard = true;  // otherwise only the zones are searched
  std::vector<FilterInZone> zoneFilters;
  bool priorizeTilesInPossibleMatch = false;
  bool targetNormalTilesWhenNoTarget = false;

  void InitComponent(const AbstractCharacterSerializer& jsonData, int boardNumber) override;
  void EndTurn() override;

  Pieces GetTargetBoardPieces() const;
  bool IsPieceInZones(const AbstractBoardPiece& piece) const;
  void LockTargets();
  // Returns how many drop tiles the level's first goal needs in addition to those on the board. The number is
  // negative if the board has more than the goal needs, and 0 if the goal is of another kind.
  static int GetTargetsAmmountLimitedByDropWinCondition();

 protected:
  Routine LogicChain() override;

 private:
  void ChooseWanted(Pieces& chosen) const;
  Pieces PiecesInZones() const;
  Pieces OneOfEachKind() const;
  bool AreTooFew(const Pieces& chosen) const { return std::ssize(chosen) < ammountOfTargets; }

  std::vector<TileLock> locks;
};

// Chooses all characters with a given tag.
class SelectCharacterTargetsBaseBehaviourActor : public AbstractBaseBehaviourActor {
 public:
  static void Describe(ClassDescription& is);

  std::string targetCharacterTag = "CharacterTarget";

  std::vector<Ref<SceneObject>> GetTargetCharacters() const;

 protected:
  Routine LogicChain() override;
};

}  // namespace qv
