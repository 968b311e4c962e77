#pragma once

#include "platform/base/Event.h"

namespace qv {

class SceneObject;

// The level's interface as the level needs it; a component of the scene "Game UI" fulfils it. What the
// interface wants to show at certain moments of the level it registers with GameFlowLogic.
class ILevelInterface {
 public:
  // It exists; it is connected with the level; it has come in for the first time.
  inline static Event<> OnGameUiLoaded;
  inline static Event<> OnQVUiInitialized;
  inline static Event<> OnGameUIPanelShowed;

  inline static Event<> OnObjectivePanelClosed;
  // This counter of a goal has got its tick.
  inline static Event<SceneObject&> OnGoalCompleted;
  // The player buys moves after running out of them.
  inline static Event<> OnMoreMoves;
  // The player is done with the result of a level that has an exit of its own.
  inline static Event<> OnWinCustom;

  // The level is there: connects the interface with it.
  virtual void InitComponent() = 0;
  // Lets the interface come in, quickly or with its whole animation; and go.
  virtual void DoShowGameUI(bool quickEntry) = 0;
  virtual void DoHideGameUI() = 0;
  // Called where a won level has no free fall; otherwise the interface hears the engine.
  virtual void HandleOnWinGame() = 0;
  virtual void HandleOnFreeFallFinished() = 0;
  // There is no level to play: says so and leads on.
  virtual void HandleOnLevelLoadFailed() = 0;

 protected:
  ~ILevelInterface() = default;
};

}  // namespace qv
