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

// The root of a level's scene. Starts the match engine, and begins the level once the boards and the
// interface have loaded and the loading screen has closed. Also provides the level's cameras, flow and
// interface to other classes.
class QVGame : public Singleton<QVGame>, public IUnfinishedScene {
 public:
  static void Describe(ClassDescription& is);

  // ---- Localization keys for the level's interface ----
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

  // Returns the level's interface, or null if it hasn't loaded.
  ILevelInterface* UI();
  // Returns the director that decides when the level's characters act.
  CharactersDirector* Characters() const;

  // ---- Set by content ----
  Ref<GameFlowLogic> Logic;
  Ref<LevelCompletedTextController> levelCompletedTextController;
  Ref<SceneObject> worldRepresentation;  // parent of the scenery
  Ref<Camera> renderBoardCamera;         // draws the board
  Ref<Camera> ortographicCamera;         // orthographic view of the board, used for converting positions
  Ref<Camera> perspectiveCamera;         // perspective view, centred in front of the board
  Ref<Camera> perspectiveFrontLayoutCamera;
  Ref<MeshRenderer> quadRenderer;  // displays the board
  // Delay before the first board appears, and the duration of its appearance, in seconds.
  float showBoardDelay = 2;
  float showBoardTime = 2;
  // The scene of the interface. If empty, the level runs without an interface.
  std::string interfaceScene = "Game UI";

  // The scenery, once it has loaded, and its camera for the layer directly behind the board.
  Ref<LayoutCameras> Layout;
  Ref<Camera> worldMiddleGroundCamera;
  // Whether there is something to show. The loading screen stays until this is true.
  bool layoutLoaded = false;
  bool CanBeShown() const override { return layoutLoaded; }

  // ---- Which variant of a tile type's picture this level uses; the first one added wins ----
  void AddVariant(int type, int variant) { variantPerType.emplace(type, variant); }
  int GetVariant(int type) const;

  // ---- Levels with a custom ending ----
  // After a call of SetCustomExit, leaving the won level doesn't lead back to the map.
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
  void StartWhenLoaded();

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
