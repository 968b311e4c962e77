/*
 * Selects a level in the shared BlackBoard and then loads the game scene after a delay.
 * UITutorialLevel does this from CleanUp, once its popup has gone, with the level set in its
 * fields; LoadNextLevelDelayed works out the level from the player's progress instead. Both call
 * SelectLevel before LoadSceneDelayed, and this order matters because the loader passes on only
 * the scene's name, not the level.
 */
#include "tutorials/items/UITutorialLevel.h"

#include "app/PlayerSave.h"
#include "app/scenes/LoadingScreen.h"
#include "core/AudioEventsBroadcaster.h"
#include "data/config/DataConf.h"
#include "data/levels/GameLevels.h"
#include "data/levels/LevelDataController.h"
#include "map/hub/BrivoBayFSM.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

void SelectLevel(const std::string& chapter, int number, BlackBoard::DifficultEnum difficulty) {
  BlackBoard& chosen = *BlackBoard::Instance();
  chosen.chapterName = chapter;
  chosen.levelNumber = number;
  chosen.levelNumberToStart = DataConf::active.progression.GetNodeNumberToStart(chapter);
  chosen.difficulty = difficulty;
  // Level numbers start at 1 but the lookup starts at 0, so level 1 is read at index 0.
  chosen.SetLevel(LevelDataController::GetCoreMemory(GameLevels::Active(), chapter, number - 1));
}

}  // namespace

void UITutorialLevelLoader::Describe(ClassDescription& is) {
  is.Named("UITutorialLevelLoader");
  is.Field("seconds", &UITutorialLevelLoader::seconds);
}

void UITutorialLevelLoader::LoadSceneDelayed() {
  Object().SetParent(nullptr);
  Start(LoadLater());
}

Routine UITutorialLevelLoader::LoadLater() {
  co_await Seconds(seconds);
  LoadingScreen::Instance()->LoadScene(GameNames::GAME_SCENE);
}

void UITutorialLevelLoader::LoadNextLevelDelayed(BlackBoard::DifficultEnum difficulty) {
  const std::string chapter = PlayerSave::Card().user.GetCurrentMap();
  // The finished level is counted from 0, so one step leads to the next level and another to
  // numbers that start at 1. If the result is 4, number becomes 6, and SelectLevel reads index 5.
  const int number = PlayerSave::Card().progression.FarthestLevelFinished(chapter, SaveGame::MAIN_TRACK) + 2;
  SelectLevel(chapter, number, difficulty);
  BlackBoard::Instance()->isFarthestLevel = true;
  BlackBoard::Instance()->wasAlreadyCompleted = false;
  LoadSceneDelayed();
  // Raised without waiting for the scene to finish loading, since LoadSceneDelayed only starts the
  // delay.
  OnLoadedNextLevel(number);
}

void UITutorialLevel::Describe(ClassDescription& is) {
  is.Extends<UITutorialItem>();
  is.Named("UITutorialLevel");
  is.Field("chapter", &UITutorialLevel::chapter);
  is.Field("levelNumber", &UITutorialLevel::levelNumber);
  is.Field("difficulty", &UITutorialLevel::difficulty);
  is.Field("lastMapLoaded", &UITutorialLevel::lastMapLoaded);
  is.Field("levelLoader", &UITutorialLevel::levelLoader);
  is.Field("stopAudioEvent", &UITutorialLevel::stopAudioEvent);
}

void UITutorialLevel::WhenDestroyed() {
  // Set before the base class is called, because CleanUp reads it and may run as part of that
  // call.
  isTornDown = true;
  UITutorialItem::WhenDestroyed();
}

void UITutorialLevel::CleanUp() {
  UITutorialItem::CleanUp();
  // Don't start the level if the player has gone somewhere else, perhaps to a level of their own choice.
  if (isTornDown || LoadingScreen::isInstanced()) return;
  // Checked before ChooseLevel, so that without a loader neither the selection nor the player's
  // save changes.
  if (!levelLoader) return LogError("The tutorial {} has no loader for its level", ItemId);
  ChooseLevel();
  for (const std::string& sound : stopAudioEvent)
    AudioEventsBroadcaster::SendAudioEvent(sound, EventOption::STOP);
  levelLoader->LoadSceneDelayed();
}

void UITutorialLevel::ChooseLevel() const {
  // Any difficulty other than Expert is treated as Normal.
  SelectLevel(chapter, levelNumber,
              difficulty == BlackBoard::Expert ? BlackBoard::Expert : BlackBoard::Normal);
  // Stores the map to return to, which can differ from the chapter of the level that is about to
  // start.
  PlayerSave::Card().user.SetCurrentMap(lastMapLoaded);
  PlayerSave::Save();
  if (chapter == GameNames::DRENNOSLEVEL0_MAP && levelNumber == 1 && BrivoBayFSM::Current())
    BrivoBayFSM::Current()->ForceReloadSoundAssets(SoundLocationType::GAME);
}

}  // namespace qv
