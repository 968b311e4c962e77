#pragma once

#include "platform/base/Event.h"

namespace qv {

// The level's interface as the level's flow needs it; a component of the scene "Game UI" fulfils it. What the
// interface wants to show at certain moments of the level it registers with GameFlowLogic.
class ILevelInterface {
 public:
  inline static Event<> OnGameUiLoaded;
  inline static Event<> OnObjectivePanelClosed;
  // The player has bought moves after running out of them.
  inline static Event<> OnMoreMoves;

  // The level is there: connects the interface with it.
  virtual void InitComponent() = 0;
  // Lets the interface come in, at once or with its animation.
  virtual void DoShowGameUI(bool quickEntry) = 0;
  // Called where a won level has no free fall; otherwise the interface hears the engine.
  virtual void HandleOnWinGame() = 0;
  virtual void HandleOnFreeFallFinished() = 0;
  // There is no level to play: says so and leads on.
  virtual void HandleOnLevelLoadFailed() = 0;

 protected:
  ~ILevelInterface() = default;
};

}  // namespace qv
