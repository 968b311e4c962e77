#pragma once

#include <vector>

#include "characters/behaviours/AbstractBaseBehaviour.h"
#include "platform/base/Hold.h"
#include "platform/describe/EnumNames.h"

namespace qv {

class AbstractBaseBehaviourActor;
class AbstractBoardPiece;

// A behaviour that templates assemble from components. Its actors are the steps of a turn: they choose
// targets, throw things or move other characters. When something arrives at its target, an actor requests a
// FinalLogic, and the matching helper on the same object changes the board.
class BaseBehaviour : public AbstractBaseBehaviour {
 public:
  static void Describe(ClassDescription& is);

  enum class FinalLogic {
    SpawnTile,
    DestroyTile,
    RemoveBoardPiece,
    SteppedShot,
    ExtendBoard,
    ResetTargetUICounter,
    None = 10
  };

  // ---- Events of all BaseBehaviours ----
  // Raised when a turn has released its holds, but before the character's trigger is enabled again.
  inline static Event<BaseBehaviour&> OnActorActionPreFinished;
  inline static Event<BaseBehaviour&> OnActionDisabled;
  inline static Event<BaseBehaviour&> OnInputEnabledEarly;
  // ---- Requests to the helpers ----
  inline static Event<BaseBehaviour&, AbstractBoardPiece&> OnTileSpawnNeeded;
  inline static Event<BaseBehaviour&, AbstractBoardPiece&> OnTileDestructionNeeded;
  inline static Event<BaseBehaviour&, AbstractBoardPiece&> OnBoardPieceRemovalNeeded;
  // The last argument is the origin of the shot.
  inline static Event<BaseBehaviour&, AbstractBoardPiece&, vec3> OnSteppedShotNeeded;
  inline static Event<BaseBehaviour&> OnExtendBoardNeeded;
  inline static Event<BaseBehaviour&> OnResetTargetUICounter;

  // ---- Set by its template ----
  // If empty, all actors on this object and its descendants are used, in hierarchy order.
  std::vector<Ref<AbstractBaseBehaviourActor>> behaviourActors;
  bool behaviourBlocksInput = true;

  // ---- Set by the level ----
  int maxActionsToExecute = -1;  // -1 for no limit
  int position = 0;

  // ---- Targets that one actor has chosen for the next ones ----
  std::vector<Ref<AbstractBoardPiece>> targetPieces;
  std::vector<Ref<SceneObject>> targetCharacters;

  void InitComponent(const AbstractCharacterSerializer& jsonData, int boardNumber) override;
  void UpdateFromJson(const AbstractCharacterSerializer& jsonData, int boardNumber) override;
  // Prevents further turns. A turn that has already started is completed.
  void DisableBehaviour() override;
  void Die() override;

  // Returns the number of the current or last turn, starting at 1.
  int TurnCount() const { return turnCount; }
  // Lets the player swap tiles again while the turn continues.
  void EnableInputEarly();
  // Asks the helpers to perform `finalLogic`. Does nothing if it needs a piece or an origin that is missing.
  void FinalLogicChooser(FinalLogic finalLogic, AbstractBoardPiece* piece = nullptr,
                         const SceneObject* origin = nullptr);

 protected:
  void EnterActionState(const FSM::Parameters& parameters) override;
  void ExitActionState(FSM::FSMState* nextState) override;

 private:
  Routine LogicChain();
  void SwitchTriggerAndPanel(bool on);

  RoutineRef chain;
  Hold noSwaps;
  Hold noReshuffle;
  Hold noHints;
  int turnCount = 0;
  int currentActionsExecuted = 0;
  bool isDisabled = false;
};

const EnumNames& NamesOf(BaseBehaviour::FinalLogic);

}  // namespace qv
