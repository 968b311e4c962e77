/*
 * Tracks whether the character's board is being played and announces it to the rest of the game. A
 * change of board is first stored in nextState, and UpdateState applies it once the interface is
 * there, then raises OnEnable or OnDisable. The character's life is reported just before OnEnable.
 * The remaining methods play sounds and animations and don't touch this state.
 */
#include "characters/behaviours/CharacterBehaviour.h"

#include "board/Board.h"
#include "characters/behaviours/AbstractBaseBehaviour.h"
#include "characters/behaviours/CharacterDestroyTilesCondition.h"
#include "core/AudioEventsBroadcaster.h"
#include "engine/flow/AbstractMatch3Loader.h"
#include "engine/flow/Match3Logic.h"
#include "levelflow/ILevelInterface.h"
#include "levelflow/QVGame.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"

namespace qv {

void CharacterBehaviour::Describe(ClassDescription& is) {
  is.Named("CharacterBehaviour");
  is.Field("voiceAudioEvent", &CharacterBehaviour::voiceAudioEvent);
  is.Field("hitVoiceAudioEvent", &CharacterBehaviour::hitVoiceAudioEvent);
  is.Field("dieVoiceAudioEvent", &CharacterBehaviour::dieVoiceAudioEvent);
  is.Field("charBlocksInput", &CharacterBehaviour::charBlocksInput);
  is.Field("myAnimator", &CharacterBehaviour::myAnimator, ClassDescription::FROM_TREE);
  is.Field("destroyTilesCondition", &CharacterBehaviour::destroyTilesCondition,
           ClassDescription::FROM_OBJECT);
  is.Method("Hit", &CharacterBehaviour::Hit);
  is.Method("DoSound", &CharacterBehaviour::DoSound);
  is.Method("PlayHitVoice", &CharacterBehaviour::PlayHitVoice);
}

void CharacterBehaviour::WhenCreated() {
  behaviour = Object().FindInTree<AbstractBaseBehaviour>();
  // Both events clear canDie for good, since nothing here sets it again.
  Match3Logic::OnLoseGame.Subscribe(this, &CharacterBehaviour::BecomeInmortal);
  Match3Logic::OnFreeFall.Subscribe(this, &CharacterBehaviour::BecomeInmortal);
  AbstractMatch3Loader::OnActiveBoardChange.Subscribe(this, &CharacterBehaviour::HandleOnActiveBoardChange);
  ILevelInterface::OnGameUiLoaded.Subscribe(this, &CharacterBehaviour::UpdateState);
  // The level receives OnGameUiLoaded first and then shows its board, so OnShowBoard can reach the character
  // before OnGameUiLoaded does. Whichever comes first updates the state.
  Match3Logic::OnShowBoard.Subscribe(this, [this](float, float) { UpdateState(); });
}

// ---- Changes of the active board ----

void CharacterBehaviour::HandleOnActiveBoardChange(Board& board) {
  // Other boards store false, which later raises OnDisable. For a character on board 1, board 0
  // gives false and board 1 gives true. A second change before UpdateState runs replaces the
  // first.
  nextState = board.levelPosition == myBoard;
  QVGame* game = QVGame::IsInstanceValid() ? QVGame::Instance() : nullptr;
  // Applied at once if there is no interface to wait for or it has already loaded. Otherwise the
  // value waits, because OnEnable makes the behaviour set up its counter.
  if (!game || game->interfaceScene.empty() || game->UI()) UpdateState();
}

void CharacterBehaviour::UpdateState() {
  // Nothing is pending if another event has already applied the change, so OnEnable and OnDisable
  // are raised once for it.
  if (!nextState) return;
  // Emptied and stored before any event is raised, because listeners such as the behaviour's
  // change to idle read IsOnActiveBoard.
  isOnActiveBoard = *std::exchange(nextState, std::nullopt);
  if (isOnActiveBoard) ReportLife();
  (isOnActiveBoard ? OnEnable : OnDisable)(*this);
}

void CharacterBehaviour::ReportLife() {
  const CharacterDestroyTilesCondition& life = *destroyTilesCondition;
  // A life of 12 with colour 3 is sent as 12 and 3, but as 0 and 0 if the character can't die. The
  // counter update that follows reports no hits and asks for no animation.
  OnDestroyConditionInitialized(*this, life.inmortal ? 0 : life.CurrentLife(),
                                life.inmortal ? 0 : life.tilePair.tileColor);
  UpdateTileCounter(life.CurrentLife(), true, 0);
}

// ---- Animations and sounds ----

void CharacterBehaviour::Hit() {
  if (myAnimator) myAnimator->Trigger("Hit");
}

void CharacterBehaviour::Die() {
  // Only shows and announces the death. The behaviour's own Die calls this and then enters the
  // dead state.
  AudioEventsBroadcaster::SendAudioEvent(dieVoiceAudioEvent);
  if (myAnimator) myAnimator->Trigger("Die");
  OnDead(*this);
}

void CharacterBehaviour::DoSound() { AudioEventsBroadcaster::SendAudioEvent(voiceAudioEvent); }

void CharacterBehaviour::PlayHitVoice() { AudioEventsBroadcaster::SendAudioEvent(hitVoiceAudioEvent); }

}  // namespace qv
