/*
 * Starts the audio managers and decides which sounds to load for a chapter or a scene, leaving the
 * loading itself to MasterSoundManager.
 */
#include "audio/StartAudio.h"

#include "audio/MasterSoundManager.h"
#include "audio/guide/M7VZAudiosManager.h"
#include "core/GameNames.h"
#include "core/utils/QuorvaneUtils.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"

namespace qv {

namespace {

// For the game scene with chapter "Drennos", this gives Board, Music, DrennosBoard and
// DrennosLayout. Scenes not named here give an empty list.
std::vector<std::string> SoundPacksOf(const std::string& scene) {
  if (scene == "2_BrivoBay") return {"BrivoBay"};
  if (scene != GameNames::GAME_SCENE) return {};
  const std::string& chapter = BlackBoard::Instance()->chapterName;
  return {"Board", "Music", chapter + "Board", chapter + "Layout"};
}

}  // namespace

void StartAudio() {
  M7VZAudiosManager::Instance()->InitComponent();
  MasterSoundManager::Instance()->Init();
}

void LoadLevelSoundsOf(const std::string& chapter) {
  for (const AudioAssetData& entry : DataConf::active.assetBundles.sfxBundles)
    if (entry.assetName == chapter + "Board") MasterSoundManager::Instance()->LoadAsset(entry.assetName);
}

// Takes the name by value, because the coroutine can outlive the string that PreLoadSoundsForScene
// was given.
Routine PreLoadSoundsForSceneRoutine(std::string scene) {
  const std::vector<std::string> packs = SoundPacksOf(scene);
  co_await MasterSoundManager::Instance()->PreLoadSoundEventLists(packs);
}

void PreLoadSoundsForScene(const std::string& scene) {
  QuorvaneUtils::Instance()->Start(PreLoadSoundsForSceneRoutine(scene));
}

}  // namespace qv
