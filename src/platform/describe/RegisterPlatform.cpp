#include "platform/describe/RegisterPlatform.h"

#include "platform/animate/RegisterMotion.h"
#include "platform/draw/RegisterDrawing.h"
#include "platform/sound/RegisterSound.h"

namespace qv {

void RegisterPlatform() {
  RegisterDrawing();
  RegisterMotion();
  RegisterSound();
}

}  // namespace qv
