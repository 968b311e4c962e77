#pragma once

#include <string>
#include <vector>

#include "board/TileLock.h"
#include "characters/actors/AbstractBaseBehaviourActor.h"
#include "data/levels/characters/CharacterSerializers.h"

namespace qv {

// Chooses the cells that the turn is about; a tile that it looks for in two ways can come twice. If they are
// too few, it takes all that stand in its zones, and at last looks for one more of each kind anywhere.
class SelectTargetsBaseBehaviourActor : public AbstractBaseBehaviourActor {
 public:
  static void Describe(ClassDescription& is);

  using Pieces = std::vector<Ref<AbstractBoardPiece>>;
  inline static Event<const Pieces&> OnTargetsSelected;

  // The chosen tiles stay where they are until the turn is over.
  bool lockTargets = true;
  // ---- Set by the level, if the configuration lets it ----
  int ammountOfTargets = 0;
  std::vector<SpecificSenderData> seekTargetsData;
  bool useAllBoard = true;  // otherwise only the zones
  std::vector<FilterInZone> zoneFilters;
  bool priorizeTilesInPossibleMatch = false;
  bool targetNormalTilesWhenNoTarget = false;

  void InitComponent(const AbstractCharacterSerializer& jsonData, int boardNumber) override;
  void EndTurn() override;

  Pieces GetTargetBoardPieces() const;
  bool IsPieceInZones(const AbstractBoardPiece& piece) const;
  void LockTargets();
  // How many drop tiles the level's first goal still wants beside those on the board; 0 for another goal.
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

// Chooses the characters that carry a tag.
class SelectCharacterTargetsBaseBehaviourActor : public AbstractBaseBehaviourActor {
 public:
  static void Describe(ClassDescription& is);

  std::string targetCharacterTag = "CharacterTarget";

  std::vector<Ref<SceneObject>> GetTargetCharacters() const;

 protected:
  Routine LogicChain() override;
};

}  // namespace qv
