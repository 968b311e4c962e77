#include "platform/describe/RegisterPlatform.h"

#include "platform/draw/RegisterDrawing.h"
#include "platform/sound/RegisterSound.h"

namespace qv {

void RegisterPlatform() {
  RegisterDrawing();
  RegisterSound();
}

}  // namespace qv
