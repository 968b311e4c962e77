#include "rendering/cameras/CalmBoardPace.h"

#include "core/LevelHolds.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/describe/Describe.h"

namespace qv {

void CalmBoardPace::Describe(ClassDescription& is) { is.Named("CalmBoardPace"); }

bool CalmBoardPace::IsWaiting() const {
  const Match3Logic* logic =
      Match3Manager::IsInstanceValid() ? Match3Manager::Instance()->logic.Get() : nullptr;
  return logic && logic->IsPlaying() && logic->IsBoardStable() && !LevelHolds::tileInput.IsHeld();
}

}  // namespace qv
