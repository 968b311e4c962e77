/*
 * Plays a turn by running the actors one after another in a coroutine while input, reshuffles and
 * hints can be held back. Entering the action state takes the holds, disables the trigger and
 * starts LogicChain. Leaving it, whether the chain has ended or was interrupted, undoes this and
 * reports that the character is done. The trigger comes back only if the behaviour isn't disabled
 * and has turns left. Actors use FinalLogicChooser to turn their results into requests to the
 * helpers.
 */
#include "characters/behaviours/BaseBehaviour.h"

#include "board/AbstractBoardPiece.h"
#include "characters/actors/AbstractBaseBehaviourActor.h"
#include "characters/behaviours/CharacterBehaviour.h"
#include "characters/behaviours/CharacterDestroyTilesCondition.h"
#include "characters/director/AbstractActionController.h"
#include "characters/helpers/AbstractBaseBehaviourHelper.h"
#include "core/LevelHolds.h"
#include "data/levels/characters/CharacterSerializers.h"
#include "engine/flow/Match3Logic.h"
#include "levelflow/counters/UICounterPanel.h"
#include "platform/describe/Describe.h"

namespace qv {

const EnumNames& NamesOf(BaseBehaviour::FinalLogic) {
  // The first six names follow the order of the enumerators, 0 to 5. None is 10, so its value has
  // to be given.
  static const EnumNames names{"SpawnTile",
                               "DestroyTile",
                               "RemoveBoardPiece",
                               "SteppedShot",
                               "ExtendBoard",
                               "ResetTargetUICounter",
                               {"None", BaseBehaviour::FinalLogic::None}};
  return names;
}

void BaseBehaviour::Describe(ClassDescription& is) {
  is.Extends<AbstractBaseBehaviour>();
  is.Named("BaseBehaviour");
  is.Field("behaviourActors", &BaseBehaviour::behaviourActors);
  is.Field("behaviourBlocksInput", &BaseBehaviour::behaviourBlocksInput);
}

// ---- Initialisation ----

void BaseBehaviour::InitComponent(const AbstractCharacterSerializer& jsonData, int boardNumber) {
  // Must run first, because it finds the components used below. It also calls the virtual
  // UpdateFromJson, so the override in this class runs before the actors have been collected.
  AbstractBaseBehaviour::InitComponent(jsonData, boardNumber);
  if (behaviourActors.empty())
    for (auto* actor : Object().FindAllInTree<AbstractBaseBehaviourActor>(Search::ALL))
      behaviourActors.push_back(actor);
  for (const auto& actor : behaviourActors) actor->InitComponent(jsonData, boardNumber);
  for (auto* helper : Object().FindAll<AbstractBaseBehaviourHelper>()) helper->InitComponent(jsonData);
  // When the board is done, a running turn is cut short. LogicChain doesn't reach its end, so the
  // turn isn't counted in currentActionsExecuted.
  Match3Logic::OnBoardDone.Subscribe(this, [this] {
    if (IsActing()) ChangeStateToIdle();
  });
}

void BaseBehaviour::UpdateFromJson(const AbstractCharacterSerializer& jsonData, int boardNumber) {
  AbstractBaseBehaviour::UpdateFromJson(jsonData, boardNumber);
  // A character that can't die and only counts moves needs no tiles, so the level may define none.
  if (jsonData.isInmortal && dynamic_cast<const CharacterTurnSerializer*>(&jsonData))
    characterBehaviour->destroyTilesCondition->inmortal = true;
  else
    TakeTilePair(jsonData);
  position = jsonData.position;
  maxActionsToExecute = jsonData.maxActionsExecutions;
}

// ---- Turns ----

void BaseBehaviour::EnterActionState(const FSM::Parameters&) {
  if (behaviourBlocksInput) noSwaps = Hold(LevelHolds::tileInput, this);
  noReshuffle = Hold(LevelHolds::reshuffle, this);
  noHints = Hold(LevelHolds::hints, this);
  SwitchTriggerAndPanel(false);
  chain = Start(LogicChain());
}

Routine BaseBehaviour::LogicChain() {
  // Counts turns that have started, while currentActionsExecuted counts completed ones. After one
  // interrupted turn they are 1 and 0.
  ++turnCount;
  for (const Ref<AbstractBaseBehaviourActor>& actor : behaviourActors) {
    // An actor that throws is logged and doesn't stop the ones after it. The loop below checks the
    // reference every frame, because the actor may be destroyed while it is working.
    CatchAndLog("a step of a character's turn", [&] { actor->DoAction(); });
    while (actor && actor->isDoingAction) co_await NextFrame();
  }
  // Without this wait, a turn whose actors all finish at once would leave the action state without
  // ever pausing.
  co_await NextFrame();
  // Must precede the change to idle, because ExitActionState compares this number with the limit.
  ++currentActionsExecuted;
  ChangeStateToIdle();
}

void BaseBehaviour::ExitActionState(FSM::FSMState*) {
  chain.Stop();
  // Also reaches actors that haven't had their step yet when the turn is interrupted, so EndTurn
  // must cope with that.
  for (const Ref<AbstractBaseBehaviourActor>& actor : behaviourActors)
    if (actor) actor->EndTurn();
  for (Hold* hold : {&noSwaps, &noReshuffle, &noHints}) hold->Release();
  OnActorActionPreFinished(*this);
  // With a limit of 3, the third completed turn cancels what is scheduled, and 3 < 3 then keeps
  // the trigger off. With -1 the numbers never match and the trigger always returns, unless the
  // behaviour is disabled.
  if (currentActionsExecuted == maxActionsToExecute) actionController->CancelScheduledTurns();
  if (!isDisabled && (maxActionsToExecute == -1 || currentActionsExecuted < maxActionsToExecute))
    SwitchTriggerAndPanel(true);
  // Comes last, so listeners find the holds released and the trigger already in its new state.
  characterBehaviour->RaiseOnCharacterDone();
}

void BaseBehaviour::SwitchTriggerAndPanel(bool on) {
  on ? actionController->Enable() : actionController->Disable();
  if (uiCounterPanel) on ? uiCounterPanel->UnBlockUIPanel() : uiCounterPanel->BlockUIPanel();
}

void BaseBehaviour::EnableInputEarly() {
  // Nothing is held outside a turn, after an earlier call or when behaviourBlocksInput is false.
  // The event is then not raised.
  if (!noSwaps.IsHolding()) return;
  noSwaps.Release();
  OnInputEnabledEarly(*this);
}

void BaseBehaviour::FinalLogicChooser(FinalLogic finalLogic, AbstractBoardPiece* piece,
                                      const SceneObject* origin) {
  using enum FinalLogic;
  // These two requests concern no particular piece, so they are handled before the null check.
  if (finalLogic == ExtendBoard) OnExtendBoardNeeded(*this);
  if (finalLogic == ResetTargetUICounter) OnResetTargetUICounter(*this);
  if (!piece) return;
  if (finalLogic == SpawnTile) OnTileSpawnNeeded(*this, *piece);
  if (finalLogic == DestroyTile) OnTileDestructionNeeded(*this, *piece);
  if (finalLogic == RemoveBoardPiece) OnBoardPieceRemovalNeeded(*this, *piece);
  if (finalLogic == SteppedShot && origin) OnSteppedShotNeeded(*this, *piece, origin->Place().Position());
}

// ---- Disabling and dying ----

void BaseBehaviour::DisableBehaviour() {
  // Keeps ExitActionState from enabling the trigger again when a turn that is still running ends.
  isDisabled = true;
  SwitchTriggerAndPanel(false);
  actionController->CancelScheduledTurns();
  OnActionDisabled(*this);
}

void BaseBehaviour::Die() {
  // Clears pendingDeath and stops the trigger first. The character then raises OnDead before the
  // dead state sends its done report.
  AbstractBaseBehaviour::Die();
  characterBehaviour->Die();
  ChangeStateToDead();
  if (uiCounterPanel) uiCounterPanel->FinishPanelUI();
}

}  // namespace qv
