#pragma once

#include <map>
#include <string>

#include "app/scenes/LoadingScreen.h"
#include "core/Singleton.h"

namespace qv {

class Camera;
class CharactersDirector;
class GameFlowLogic;
class ILevelInterface;
class LayoutCameras;
class LevelCompletedTextController;
class MeshRenderer;

// The root of a level's scene. It gets the match engine going and begins the level once three things have
// come about, in any order: the boards are loaded, the interface is there and the loading screen has gone.
// Whoever needs the level's cameras, its flow or its interface finds them here.
class QVGame : public Singleton<QVGame>, public IUnfinishedScene {
 public:
  static void Describe(ClassDescription& is);

  // ---- The keys of the texts that a level's interface shows ----
  static constexpr const char* GAME_DIFFICULTY_TIER1 = "game_difficulty_tier1";
  static constexpr const char* GAME_DIFFICULTY_TIER2 = "game_difficulty_tier2";
  static constexpr const char* GAME_DIFFICULTY_TIER3 = "game_difficulty_tier3";
  static constexpr const char* LEVEL_COMPLETE = "game_level_complete";
  static constexpr const char* LEVEL_ABBREVIATED = "level_abbreviated";
  static constexpr const char* LEVEL_LOCKED = "level_locked";
  static constexpr const char* LEVEL_UNLOCKED = "level_unlocked";
  static constexpr const char* GAME_MESSAGE_WELL_DONE = "game_message_welldone";
  static constexpr const char* GAME_MESSAGE_ENEMY_TURN = "game_message_enemyturn";
  static constexpr const char* GAME_MESSAGE_PLAYER_TURN = "game_message_yourturn";
  static constexpr const char* GAME_MESSAGE_RESHUFFLE = "game_message_reshuffle";
  static constexpr const char* GAME_MESSAGE_LAST_MOVES = "game_message_lastmoves";
  static constexpr const char* VERSUS_STUNNED = "game_ui_versus_stunned";
  static constexpr const char* VERSUS_PLAYER1_TEXT_EXTRA = "game_ui_versus_player1_extra";
  static constexpr const char* VERSUS_PLAYER2_TEXT_EXTRA = "game_ui_versus_player2_extra";
  static constexpr const char* MORE_LIVES_POPUP_TEXT_NO_LIFES = "morelivespopup_text_nolifes";
  static constexpr const char* MORE_LIVES_POPUP_TEXT_SOME_LIFES = "morelivespopup_text_lifesleft";

  void WhenCreated() override;
  void WhenStarted() override;

  // The level's interface, or null as long as there is none.
  ILevelInterface* UI();
  // Says when the level's characters act.
  CharactersDirector* Characters() const;

  // ---- Set by content ----
  Ref<GameFlowLogic> Logic;
  Ref<LevelCompletedTextController> levelCompletedTextController;
  Ref<SceneObject> worldRepresentation;  // the scenery stands below it
  Ref<Camera> renderBoardCamera;         // draws the board
  Ref<Camera> ortographicCamera;         // in whose space the board lies
  Ref<Camera> perspectiveCamera;         // stands in front of the board
  Ref<Camera> perspectiveFrontLayoutCamera;
  Ref<MeshRenderer> quadRenderer;  // shows the board
  // When the first board comes into sight, and how long that takes, in seconds.
  float showBoardDelay = 2;
  float showBoardTime = 2;
  // The scene of the interface; without one the level plays by itself.
  std::string interfaceScene = "Game UI";

  // The scenery, once it stands, and its camera for what is right behind the board.
  Ref<LayoutCameras> Layout;
  Ref<Camera> worldMiddleGroundCamera;
  // The loading screen stays until there is something to see behind it.
  bool layoutLoaded = false;
  bool CanBeShown() const override { return layoutLoaded; }

  // ---- Which of its drawings a kind of tile has in this level; the first one counts ----
  void AddVariant(int type, int variant) { variantPerType.emplace(type, variant); }
  int GetVariant(int type) const;

  // ---- Levels with an end of their own ----
  // Leaving the won level does not lead back to the map.
  void SetCustomExit() { haveCustomExit = true; }
  void SetHideBoardAfterFreeFall() { haveHideBoardAfterFreeFall = true; }
  bool haveCustomExit = false;
  bool haveHideBoardAfterFreeFall = false;

 private:
  void InitQVGame();
  Routine LoadInterface();
  void UpdateMatch3Configuration() const;

  void HandleOnLayoutLoaded(Camera* camera);
  void HandleOnGameUiLoaded();
  void HandleOnLoadingScreenEnded();
  void HandleOnLevelLoaded();
  void HandleOnLevelLoadFailed(const std::string& reason);
  void BeginOnceAllIsThere();

  std::map<int, int> variantPerType;
  Ref<Component> interfaceComponent;
  ILevelInterface* interfaceFound = nullptr;
  bool isInterfaceLoaded = false;
  bool isLoadingScreenFinished = false;
  bool isLevelLoaded = false;
  bool hasLoadFailed = false;
  bool hasBegun = false;
};

}  // namespace qv
