/*
 * Calls the registration functions of the modules included below in one fixed sequence, from the
 * platform to audio, so that a program needs a single call before it creates its World and opens
 * the first window.
 */
#include "RegisterGame.h"

#include "audio/RegisterAudio.h"
#include "board/RegisterBoard.h"
#include "core/RegisterCore.h"
#include "data/RegisterData.h"
#include "effects/RegisterEffects.h"
#include "engine/RegisterEngine.h"
#include "levelflow/RegisterLevelFlow.h"
#include "platform/describe/RegisterPlatform.h"
#include "rendering/RegisterRendering.h"
#include "screens/RegisterScreens.h"
#include "tiles/RegisterTiles.h"
#include "ui/RegisterUi.h"

namespace qv {

void RegisterGame() {
  RegisterPlatform();
  RegisterCore();
  RegisterData();
  RegisterBoard();
  RegisterTiles();
  RegisterEngine();
  RegisterEffects();
  RegisterLevelFlow();
  RegisterRendering();
  RegisterUi();
  RegisterScreens();
  RegisterAudio();
}

}  // namespace qv
