#pragma once

#include "screens/level/popups/GamePanelWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class CanvasStage;
class Image;
class Label;
class RemainGoalUIConfigurator;

// Shows why the level was lost, depending on the configuration's context.
class LosePanelWindowConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  Ref<Label> upperText;
  std::string youQuitText;
  std::string outOfMovesText;
};

// The last popup of a lost level. Shows the player's progress and the lost life, and lets them retry or
// return to the hub.
class LosePanelWindowLogic : public GamePanelWindowLogic {
 public:
  static constexpr const char* kr6LosePath = "templates/LosePopup/KR6-LosePopup";
  static constexpr const char* j6w3LosePath = "templates/LosePopup/J6W3-LosePopup";
  static void Describe(ClassDescription& is);

  void WindowPreShow(Window& window, bool forward) override;
  // The popup stays open until the loading screen closes it. If more lives are offered first, the player has
  // to press the button again.
  void Retry() override;
  void Exit() override;

  Ref<SceneObject> lostBatteryLife;
  Ref<SceneObject> infiniteBatteryLife;
  Ref<CanvasStage> brivoPlacement;
  Ref<RemainGoalUIConfigurator> remainGoalUIConfigurator;
};

// Asks for confirmation before the player gives up tiles that were collected for a mission.
class LoseMissionExpertWindowLogic : public GamePanelWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<> OnLoseGame;

  void WindowPreShow(Window& window, bool forward) override;
  // Returns to the offer of more moves.
  void OpenSoftLose();
  void OpenLosePopup();

  Ref<Label> missionTileAmountLabel;
  Ref<Image> missionTileIcon;
};

}  // namespace qv
