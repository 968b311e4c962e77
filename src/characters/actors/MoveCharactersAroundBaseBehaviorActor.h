#pragma once

#include <vector>

#include "characters/actors/AbstractBaseBehaviourActor.h"
#include "characters/flights/TravelNodes.h"
#include "data/levels/characters/CharacterSerializers.h"

namespace qv {

// GetPieceWithCoords returns the active board's piece at these coordinates, or null. GetFinalPosition returns
// the position of that piece plus the offset in `coords`, and throws if there is no piece.
AbstractBoardPiece* GetPieceWithCoords(const PieceCoords& coords);
vec3 GetFinalPosition(const PieceCoords& coords);

// Moves one of the behaviour's target characters per turn to the next position in moveCharacterToCoords. When
// no positions are left, the characters are exiled instead: they leave the screen and never act again.
class MoveCharactersAroundBaseBehaviorActor : public AbstractBaseBehaviourActor {
 public:
  static void Describe(ClassDescription& is);

  // Arguments: the character, the number of this move from 1, and the total number of positions.
  inline static Event<SceneObject&, int, int> OnMoveCharacterStarted;
  inline static Event<SceneObject&, int, int> OnMoveCharacterEnded;

  bool canExileCharacters = true;
  float moveSpeed = 10;
  Curve animCurve = LINEAR_FLIGHT;
  BaseBehaviour::FinalLogic onCharacterMoved = BaseBehaviour::FinalLogic::None;
  // ---- Set by the level ----
  std::vector<PieceCoords> moveCharacterToCoords;  // remaining positions

  void InitComponent(const AbstractCharacterSerializer& jsonData, int boardNumber) override;
  void EachLateFrame() override;

  // Returns an off-screen position beyond the side of the screen that is nearer to the character.
  static vec3 GetExitPoint(const SceneObject& character);

 protected:
  Routine LogicChain() override;

 private:
  // A character that has been moved to the board. It must stay on its cell when the window's aspect ratio
  // changes.
  struct Guest {
    Ref<SceneObject> character;
    Ref<AbstractBoardPiece> piece;
    vec3 offset;
  };

  Routine MoveCharacter(Ref<SceneObject> character);
  Routine MoveToCell(Ref<SceneObject> character, PieceCoords coords);
  Routine MoveOffScreen(Ref<SceneObject> character);

  std::vector<Guest> charactersOnBoard;
  std::size_t currentTargetIndex = 0;
  int countMovements = 0;
  int totalMovements = 0;
};

}  // namespace qv
