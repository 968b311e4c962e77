#pragma once

#include <vector>

#include "map/hub/IHubWindow.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Animator;
class Button;
class ChapterSelector;
class GemsUIController;
class HubMissions;
class HubPromotions;
class Label;
class LivesUIController;
class MemoryShardUIController;
class Motivator;
class ScreenDissolve;

// The window over the hub and its maps. Contains the counters and the back button, and the planet selection
// at the hub's table. Its contents depend on the hub's state. The larger parts are separate components.
class BrivoBayWindow : public WindowViewConfigurator, public IHubWindow {
 public:
  enum class WindowStateEnum { BrivoBay, Loading, Planet, Unloading };

  // A state of the window, with the objects that are only active in this state.
  struct BrivoBayWindowState {
    static void Describe(ClassDescription& is);
    WindowStateEnum name = WindowStateEnum::BrivoBay;
    std::vector<Ref<SceneObject>> objectsExclusive;
  };

  static void Describe(ClassDescription& is);

  // Returns null while another window is current.
  static BrivoBayWindow* Current() { return dynamic_cast<BrivoBayWindow*>(Find()); }

  void WhenStarted() override;

  // Refreshes everything that may have changed.
  void UpdateUI();

  void UpdateAsBrivoBayState() { ApplyWindowState(WindowStateEnum::BrivoBay); }
  void UpdateAsLoadingState();
  void UpdateAsPlanetState() { ApplyWindowState(WindowStateEnum::Planet); }
  void UpdateAsUnloadingState();

  // Permanently hides most of the window, for a player's first visit.
  void Minimalist();

  // The arrows for selecting a planet are only visible at the hub's table, and only while no popup is open.
  void ShowArrows();
  void HideArrows();

  // ---- Single buttons, enabled and disabled by tutorials ----

  void EnableBackButton();
  void DisableBackButton();
  void EnableGems();
  void DisableGems();
  void EnableLives();
  void DisableLives();
  void EnableShards();
  void DisableShards();
  void EnableAlbum();
  void DisableAlbum();

  void InteractableTopPanelButtons(bool interactable) override;
  void EnableTopButtons(const Owner* sender) override { SetTopButtons(true, sender); }
  void DisableTopButtons(const Owner* sender) override { SetTopButtons(false, sender); }
  void ShowMissionsButton() override;
  void Dissolve(std::function<void()> change) override;

  // While disabled, the counter for discs keeps showing the same number.
  void DisableUpdateForSoftCoinsCounter(bool disable);

  // ---- Set by the template ----

  std::vector<BrivoBayWindowState> windowStates;  // the first one must be for the hub's table

  Ref<ChapterSelector> selector;
  Ref<HubMissions> missions;
  Ref<HubPromotions> promotions;
  Ref<Motivator> motivator;
  Ref<ScreenDissolve> screenDissolve;

  Ref<LivesUIController> livesUiController;
  Ref<GemsUIController> gemsUiController;
  Ref<MemoryShardUIController> memoryShardUiController;
  // The target for flying gems, and the control point of their Bézier curve.
  Ref<SceneObject> gemsIconTransform;
  Ref<SceneObject> gemsBezierTransform;
  // The targets for other flying rewards.
  Ref<SceneObject> shardIconTransform;
  Ref<SceneObject> batteriesIconTransform;
  Ref<SceneObject> albumIconTransform;
  Ref<SceneObject> powerUpIconTransform;

  Ref<SceneObject> topLeftPanel;
  Ref<Animator> topLeftPanelAnimator;
  Ref<Button> backButton;
  Ref<Button> optionsButton;
  Ref<Button> albumButton;

 private:
  void ConfigureByBrivoBayFSMState();
  void ApplyWindowState(WindowStateEnum state);
  void SetTopButtons(bool interactable, const Owner* sender);
  std::vector<Button*> WithCounterButtons(Button* one, Button* other) const;

  WindowStateEnum currentWindowState = WindowStateEnum::BrivoBay;
  bool isMinimalist = false;
};

const EnumNames& NamesOf(BrivoBayWindow::WindowStateEnum);

}  // namespace qv
