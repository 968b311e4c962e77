#include "core/quality/CalmPace.h"

#include "platform/screen/FramePace.h"

namespace qv {

void CalmPace::EachFrame() {
  const bool isWaiting = IsWaiting();
  if (isWaiting != calm.IsHolding()) calm = isWaiting ? Hold(GetWorld().Get<FramePace>().calm, this) : Hold();
}

}  // namespace qv
