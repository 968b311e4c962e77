/*
 * Runs the registration functions for content, drawing, interface and sound in that order, behind
 * a single call.
 */
#include "platform/describe/RegisterPlatform.h"

#include "platform/content/RegisterContent.h"
#include "platform/draw/RegisterDrawing.h"
#include "platform/interface/RegisterInterface.h"
#include "platform/sound/RegisterSound.h"

namespace qv {

void RegisterPlatform() {
  RegisterContent();
  RegisterDrawing();
  RegisterInterface();
  RegisterSound();
}

}  // namespace qv
