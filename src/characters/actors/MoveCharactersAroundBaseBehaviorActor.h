#pragma once

#include <vector>

#include "characters/actors/AbstractBaseBehaviourActor.h"
#include "characters/flights/TravelNodes.h"
#include "data/levels/characters/CharacterSerializers.h"

namespace qv {

// The piece of the active board that the level means, or null; and the place that it means beside it.
AbstractBoardPiece* GetPieceWithCoords(const PieceCoords& coords);
vec3 GetFinalPosition(const PieceCoords& coords);

// Moves one of the chosen characters each turn, to the next of the level's places. When those are used up it
// shows them out: they leave the screen and never act again.
class MoveCharactersAroundBaseBehaviorActor : public AbstractBaseBehaviourActor {
 public:
  static void Describe(ClassDescription& is);

  // The character, the number of this move from 1, and how many places there were.
  inline static Event<SceneObject&, int, int> OnMoveCharacterStarted;
  inline static Event<SceneObject&, int, int> OnMoveCharacterEnded;

  bool canExileCharacters = true;
  float moveSpeed = 10;
  Curve animCurve = EVEN_FLIGHT;
  BaseBehaviour::FinalLogic onCharacterMoved = BaseBehaviour::FinalLogic::None;
  // ---- Set by the level ----
  std::vector<PieceCoords> moveCharacterToCoords;  // those that are left

  void InitComponent(const AbstractCharacterSerializer& jsonData, int boardNumber) override;
  void EachLateFrame() override;

  // Beyond the nearer side of the screen.
  static vec3 GetExitPoint(const SceneObject& character);

 protected:
  Routine LogicChain() override;

 private:
  // Somebody who has been put on the board, and stays on that cell whatever the window's shape.
  struct Guest {
    Ref<SceneObject> character;
    Ref<AbstractBoardPiece> piece;
    vec3 offset;
  };

  Routine MoveCharacter(Ref<SceneObject> character);
  Routine Seat(Ref<SceneObject> character, PieceCoords coords);
  Routine Exile(Ref<SceneObject> character);

  std::vector<Guest> seated;
  std::size_t currentTargetIndex = 0;
  int countMovements = 0;
  int totalMovements = 0;
};

}  // namespace qv
