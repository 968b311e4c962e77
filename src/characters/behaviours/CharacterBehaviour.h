#pragma once

#include <optional>
#include <string>

#include "platform/object/Component.h"

namespace qv {

class AbstractBaseBehaviour;
class Animator;
class Board;
class CharacterDestroyTilesCondition;

// The root of a character. Its single behaviour is on an object below it. The character belongs to one board
// of the level and takes part while that board is being played. The root plays the character's sounds and
// raises the events about it.
class CharacterBehaviour : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events of all characters ----
  // Raised when the active board has changed: OnEnable if it is the character's own, otherwise OnDisable.
  inline static Event<CharacterBehaviour&> OnEnable;
  inline static Event<CharacterBehaviour&> OnDisable;
  // Raised when the character's turn is over, or when it won't take any more turns.
  inline static Event<CharacterBehaviour&> OnCharacterDone;
  inline static Event<CharacterBehaviour&> OnDead;
  // Arguments: the character's life and the colour of the tiles that reduce it. Both are 0 if the character
  // can't die.
  inline static Event<CharacterBehaviour&, int, int> OnDestroyConditionInitialized;
  // Arguments: the remaining life, whether to show it without an animation, and the number of hits.
  inline static Event<CharacterBehaviour&, int, bool, int> OnUpdateTileCounter;

  // ---- Set by its template ----
  std::string voiceAudioEvent;
  std::string hitVoiceAudioEvent;
  std::string dieVoiceAudioEvent;
  bool charBlocksInput = true;
  Ref<Animator> myAnimator;
  Ref<CharacterDestroyTilesCondition> destroyTilesCondition;

  void WhenCreated() override;
  // Sets the character's board by its number in the level, from 0. Must be called while the level is being
  // loaded, before its first board becomes active.
  void SetBoard(int board) { myBoard = board; }

  AbstractBaseBehaviour* Behaviour() const { return behaviour.Get(); }
  bool IsOnActiveBoard() const { return isOnActiveBoard; }
  // False once the level has been lost, or once the free fall after a win has started.
  bool CanDie() const { return canDie; }

  virtual void RaiseOnCharacterDone() { OnCharacterDone(*this); }
  virtual void Hit();
  virtual void Die();
  virtual void UpdateTileCounter(int count, bool inmediate, int tilesCount) {
    OnUpdateTileCounter(*this, count, inmediate, tilesCount);
  }

  // ---- Called by animation clips ----
  void DoSound();
  void PlayHitVoice();

 private:
  void BecomeInmortal() { canDie = false; }
  void HandleOnActiveBoardChange(Board& board);
  void UpdateState();
  void ReportLife();

  Ref<AbstractBaseBehaviour> behaviour;
  int myBoard = 0;
  std::optional<bool> nextState;  // new value of isOnActiveBoard, applied once the interface has loaded
  bool isOnActiveBoard = false;
  bool canDie = true;
};

}  // namespace qv
