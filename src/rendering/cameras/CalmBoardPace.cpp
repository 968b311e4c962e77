#include "rendering/cameras/CalmBoardPace.h"

#include "core/LevelHolds.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/describe/Describe.h"
#include "platform/screen/FramePace.h"

namespace qv {

void CalmBoardPace::Describe(ClassDescription& is) { is.Named("CalmBoardPace"); }

void CalmBoardPace::EachFrame() {
  const Match3Logic* logic =
      Match3Manager::IsInstanceValid() ? Match3Manager::Instance()->logic.Get() : nullptr;
  const bool isWaiting =
      logic && logic->IsPlaying() && logic->IsBoardStable() && !LevelHolds::tileInput.IsHeld();
  if (isWaiting != calm.IsHolding()) calm = isWaiting ? Hold(GetWorld().Get<FramePace>().calm, this) : Hold();
}

}  // namespace qv
