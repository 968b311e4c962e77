#pragma once

#include <vector>

#include "characters/behaviours/AbstractBaseBehaviour.h"
#include "platform/base/Hold.h"
#include "platform/describe/EnumNames.h"

namespace qv {

class AbstractBaseBehaviourActor;
class AbstractBoardPiece;

// The behaviour that is put together in a template. Its actors are the steps of a turn: they choose targets,
// throw things and move others about. When something arrives, an actor asks for a final logic, and the helper
// for it, on the same object, changes the board.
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

  // ---- Events of all such behaviours ----
  // A turn has given back what it held; the trigger is still off.
  inline static Event<BaseBehaviour&> OnActorActionPreFinished;
  inline static Event<BaseBehaviour&> OnActionDisabled;
  inline static Event<BaseBehaviour&> OnInputEnabledEarly;
  // ---- For the helpers ----
  inline static Event<BaseBehaviour&, AbstractBoardPiece&> OnTileSpawnNeeded;
  inline static Event<BaseBehaviour&, AbstractBoardPiece&> OnTileDestructionNeeded;
  inline static Event<BaseBehaviour&, AbstractBoardPiece&> OnBoardPieceRemovalNeeded;
  inline static Event<BaseBehaviour&, AbstractBoardPiece&, vec3> OnSteppedShotNeeded;  // and from where
  inline static Event<BaseBehaviour&> OnExtendBoardNeeded;
  inline static Event<BaseBehaviour&> OnResetTargetUICounter;

  // ---- Set by its template ----
  // Without a list, all that stand on its object and below it, in their order.
  std::vector<Ref<AbstractBaseBehaviourActor>> behaviourActors;
  bool behaviourBlocksInput = true;

  // ---- Set by the level ----
  int maxActionsToExecute = -1;  // without end
  int position = 0;

  // ---- What one actor has chosen for the next ----
  std::vector<Ref<AbstractBoardPiece>> targetPieces;
  std::vector<Ref<SceneObject>> targetCharacters;

  void InitComponent(const AbstractCharacterSerializer& jsonData, int boardNumber) override;
  void UpdateFromJson(const AbstractCharacterSerializer& jsonData, int boardNumber) override;
  // A turn that has begun is played to its end.
  void DisableBehaviour() override;
  void Die() override;

  // 1 during the first turn.
  int TurnCount() const { return turnCount; }
  // The player may swap again, although the turn goes on.
  void EnableInputEarly();
  // Nothing happens without the piece or the origin that this logic needs.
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
