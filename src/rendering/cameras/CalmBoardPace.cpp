#include "rendering/cameras/CalmBoardPace.h"

#include "core/LevelHolds.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/describe/Describe.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void CalmBoardPace::Describe(ClassDescription& is) { is.Named("CalmBoardPace"); }

bool CalmBoardPace::IsWaiting() const {
  const Match3Logic* logic =
      Match3Manager::IsInstanceValid() ? Match3Manager::Instance()->logic.Get() : nullptr;
  if (!logic || !logic->IsPlaying() || !logic->IsBoardStable()) return false;
  // A popup also locks tile input, but the game is still waiting for the player, so check for popups
  // separately.
  const WindowManager* windows = WindowManager::Current();
  const bool isAsking = windows && windows->IsReady() && windows->CurrentPopup();
  return isAsking || !LevelHolds::tileInput.IsHeld();
}

}  // namespace qv
