#pragma once

#include <deque>
#include <functional>
#include <optional>

#include "data/levels/DestroyTilesPair.h"
#include "platform/base/Hold.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractBaseBehaviour;
class CharacterBehaviour;
class UICounterPanel;
class UICounterPanelConfigurator;

// A character's trigger: it stands beside a behaviour and decides when that is to act. Then it books a turn
// with the director, and keeps the board from being reshuffled until the action is over.
class AbstractActionController : public Component {
 public:
  // What a booked turn runs; the behaviour puts it here.
  std::function<void()> DoAction;

  // ---- Set by the level ----
  int priority = 0;
  bool invokeDoActionAfterStableBoard = true;
  bool actsAlone = true;

  void WhenCreated() override;

  // It follows its character's board, and its behaviour switches it off while it acts. Nothing switches it on
  // while the board is not played, nor once the character is dead or the level over.
  void Enable();
  void Disable();
  bool IsTriggerEnabled() const { return isEnabled; }

  // From the move that brings its turn about until the action is over.
  bool HasBookedTurn() const { return !noReshuffle.empty(); }

  // The tiles that its counter shows, if any.
  virtual std::optional<DestroyTilesPair> GetTilePairIfExists() const { return {}; }
  // Tells the counter what it counts, before that is made.
  virtual void SetUpCounter(UICounterPanelConfigurator& configurator) const;
  // It counts from nothing again.
  virtual void ResetCounterData();
  // Takes back the turns that have not started yet, and gives back what it held for them.
  virtual void CancelBookings();

  AbstractBaseBehaviour* GetBehaviour() const { return baseBehaviour.Get(); }

 protected:
  // Books a turn. The action may start, and even end, before this returns.
  virtual void ManageAction();

  virtual void WhenTriggerEnabled() {}
  virtual void WhenTriggerDisabled() {}
  // Of its own behaviour and character.
  virtual void HandleOnActionStarted() {}
  virtual void HandleOnActionFinished() {}
  virtual void HandleOnCharacterDone() {}

  // Null for a character without a counter.
  UICounterPanel* Panel() const;

  Ref<CharacterBehaviour> characterBehaviour;
  Ref<AbstractBaseBehaviour> baseBehaviour;

 private:
  void Retire();

  std::deque<Hold> noReshuffle;  // one for each turn that is booked or running
  bool isEnabled = false;
  bool isRetired = false;
};

}  // namespace qv
