#pragma once

#include "platform/base/Event.h"

namespace qv {

class SceneObject;

// The user interface of a level, as seen by the level flow. Implemented by a component of the scene "Game
// UI". To show something at a certain moment in the level, the implementation registers an action with
// GameFlowLogic.
class ILevelInterface {
 public:
  // These events are raised when the interface has been loaded, when it has been connected to the level, and
  // when it has appeared for the first time, in this order.
  inline static Event<> OnGameUiLoaded;
  inline static Event<> OnQVUiInitialized;
  inline static Event<> OnGameUIPanelShowed;

  inline static Event<> OnObjectivePanelClosed;
  // Raised with a goal's counter when it shows the tick for a completed goal.
  inline static Event<SceneObject&> OnGoalCompleted;
  // Raised when the player buys moves after running out of them.
  inline static Event<> OnMoreMoves;
  // Raised when the player closes the result screen of a level with a custom exit.
  inline static Event<> OnWinCustom;

  // Connects the interface to the level, once the level has loaded.
  virtual void InitComponent() = 0;
  // These functions show and hide the interface. With quickEntry, the entry animation is shortened.
  virtual void DoShowGameUI(bool quickEntry) = 0;
  virtual void DoHideGameUI() = 0;
  // Called if the level is won without a free fall, which is the fireworks after a win. In all other levels,
  // the interface subscribes to the engine's events instead.
  virtual void HandleOnWinGame() = 0;
  virtual void HandleOnFreeFallFinished() = 0;
  // Tells the player that the level could not be loaded, and leaves it.
  virtual void HandleOnLevelLoadFailed() = 0;

 protected:
  ~ILevelInterface() = default;
};

}  // namespace qv
