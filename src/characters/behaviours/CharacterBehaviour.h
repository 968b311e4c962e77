#pragma once

#include <optional>
#include <string>

#include "platform/object/Component.h"

namespace qv {

class AbstractBaseBehaviour;
class Animator;
class Board;
class CharacterDestroyTilesCondition;

// The root of a character with one behaviour, which stands on an object below it. It belongs to one board of
// the level and takes part while that is played; it gives the character its voice, and tells everybody what
// becomes of it.
class CharacterBehaviour : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events of all characters ----
  // A board is played from now on: its own, or another.
  inline static Event<CharacterBehaviour&> OnEnable;
  inline static Event<CharacterBehaviour&> OnDisable;
  // Its turn is over, or it will take none any more.
  inline static Event<CharacterBehaviour&> OnCharacterDone;
  inline static Event<CharacterBehaviour&> OnDead;
  // Its life and the colour that costs it some; 0 and 0 if it cannot die.
  inline static Event<CharacterBehaviour&, int, int> OnDestroyConditionInitialized;
  // The life that is left, whether that is to be shown at once, and how many hits it took.
  inline static Event<CharacterBehaviour&, int, bool, int> OnUpdateTileCounter;

  // ---- Set by its template ----
  std::string voiceAudioEvent;
  std::string hitVoiceAudioEvent;
  std::string dieVoiceAudioEvent;
  bool charBlocksInput = true;
  Ref<Animator> myAnimator;
  Ref<CharacterDestroyTilesCondition> destroyTilesCondition;

  void WhenCreated() override;
  // By its number in the level, from 0. It comes before the level is loaded.
  void SetBoard(int board) { myBoard = board; }

  AbstractBaseBehaviour* Behaviour() const { return behaviour.Get(); }
  bool IsOnActiveBoard() const { return isOnActiveBoard; }
  // Not once the level is decided.
  bool CanDie() const { return canDie; }

  virtual void RaiseOnCharacterDone() { OnCharacterDone(*this); }
  virtual void Hit();
  virtual void Die();
  virtual void UpdateTileCounter(int count, bool inmediate, int tilesCount) {
    OnUpdateTileCounter(*this, count, inmediate, tilesCount);
  }

  // ---- For its clips ----
  void DoSound();
  void PlayHitVoice();

 private:
  void BecomeInmortal() { canDie = false; }
  void HandleOnActiveBoardChange(Board& board);
  void UpdateState();
  void TellLife();

  Ref<AbstractBaseBehaviour> behaviour;
  int myBoard = 0;
  std::optional<bool> nextState;  // waits for the level's interface
  bool isOnActiveBoard = false;
  bool canDie = true;
};

}  // namespace qv
