/*
 * Calls the registration function of each game folder in turn and registers nothing itself. main
 * calls it after creating the Program and before program.Run, so the classes are known by the time
 * Begin loads the first scene.
 */
#include "startup/RegisterGame.h"

#include "analytics/RegisterAnalytics.h"
#include "app/RegisterApp.h"
#include "audio/RegisterAudio.h"
#include "board/RegisterBoard.h"
#include "characters/RegisterCharacters.h"
#include "core/RegisterCore.h"
#include "data/RegisterData.h"
#include "debug/RegisterDebug.h"
#include "economy/RegisterEconomy.h"
#include "effects/RegisterEffects.h"
#include "engine/RegisterEngine.h"
#include "levelflow/RegisterLevelFlow.h"
#include "map/RegisterMap.h"
#include "missions/RegisterMissions.h"
#include "platform/program/RegisterPlatform.h"
#include "rendering/RegisterRendering.h"
#include "save/RegisterSave.h"
#include "scene/RegisterScene.h"
#include "screens/RegisterScreens.h"
#include "startup/RegisterStartUp.h"
#include "tiles/RegisterTiles.h"
#include "tutorials/RegisterTutorials.h"
#include "ui/RegisterUi.h"

namespace qv {

// A new folder with its own registration function needs both an include above and a call in this
// list. Without the call, content files can't use its classes.
void RegisterGame() {
  RegisterPlatform();
  RegisterCore();
  RegisterData();
  RegisterSave();
  RegisterUi();
  RegisterApp();
  RegisterAudio();
  RegisterEconomy();
  RegisterMissions();
  RegisterBoard();
  RegisterTiles();
  RegisterEngine();
  RegisterEffects();
  RegisterLevelFlow();
  RegisterCharacters();
  RegisterRendering();
  RegisterScene();
  RegisterMap();
  RegisterScreens();
  RegisterTutorials();
  RegisterDebug();
  RegisterAnalytics();
  RegisterStartUp();
}

}  // namespace qv
