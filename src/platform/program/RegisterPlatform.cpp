/*
 * Passes registration on to one function per platform folder; a folder's classes stay unknown to
 * content and loader until such a function has run.
 */
#include "platform/program/RegisterPlatform.h"

#include "platform/animate/RegisterMotion.h"
#include "platform/content/RegisterContent.h"
#include "platform/draw/RegisterDrawing.h"
#include "platform/interface/RegisterInterface.h"
#include "platform/sound/RegisterSound.h"
#include "platform/touch/RegisterTouch.h"

namespace qv {

void RegisterPlatform() {
  RegisterContent();
  RegisterDrawing();
  RegisterMotion();
  RegisterInterface();
  RegisterSound();
  RegisterTouch();
}

}  // namespace qv
