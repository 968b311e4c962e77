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

// Base class of the characters' triggers. A trigger decides when the behaviour on the same object acts. It
// then schedules a turn with the director, and keeps the board from being reshuffled until the action is
// over.
class AbstractActionController : public Component {
 public:
  // The action of a scheduled turn. Set by the behaviour.
  std::function<void()> DoAction;

  // ---- Set by the level ----
  int priority = 0;
  bool invokeDoActionAfterStableBoard = true;
  bool actsAlone = true;

  void WhenCreated() override;

  // The trigger is enabled while its character's board is being played, but the behaviour disables it while
  // it acts. Enable has no effect while another board is being played, or once the character is dead or the
  // board is done.
  void Enable();
  void Disable();
  bool IsTriggerEnabled() const { return isEnabled; }

  // True from when a turn is scheduled until its action is over.
  bool HasScheduledTurn() const { return !noReshuffle.empty(); }

  // Returns the tiles that the character's counter shows, if any.
  virtual std::optional<DestroyTilesPair> GetTilePairIfExists() const { return {}; }
  // Defines what the counter counts. Called before the counter is created.
  virtual void SetUpCounter(UICounterPanelConfigurator& configurator) const;
  // Restarts the count of moves or tiles, and resets the character's counter.
  virtual void ResetCounterData();
  // Cancels the turns that haven't started yet, and allows reshuffles again.
  virtual void CancelScheduledTurns();

  AbstractBaseBehaviour* GetBehaviour() const { return baseBehaviour.Get(); }

 protected:
  // Schedules a turn. The action may start, and even end, before this returns.
  virtual void ManageAction();

  virtual void WhenTriggerEnabled() {}
  virtual void WhenTriggerDisabled() {}
  // Called only for the trigger's own behaviour and character.
  virtual void HandleOnActionStarted() {}
  virtual void HandleOnActionFinished() {}
  virtual void HandleOnCharacterDone() {}

  // Returns null if the character has no counter.
  UICounterPanel* Panel() const;

  Ref<CharacterBehaviour> characterBehaviour;
  Ref<AbstractBaseBehaviour> baseBehaviour;

 private:
  void Retire();

  std::deque<Hold> noReshuffle;  // one for each scheduled or running turn
  bool isEnabled = false;
  bool isRetired = false;
};

}  // namespace qv
