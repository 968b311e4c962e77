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

// What lies over the hub and over its maps: the counters and the way back, and at the table the choice of a
// planet. It follows the hub's states; each larger piece of it is a component of its own.
class BrivoBayWindow : public WindowViewConfigurator, public IHubWindow {
 public:
  enum class WindowStateEnum { BrivoBay, Loading, Planet, Unloading };

  // What is shown in one state, and in no other.
  struct BrivoBayWindowState {
    static void Describe(ClassDescription& is);
    WindowStateEnum name = WindowStateEnum::BrivoBay;
    std::vector<Ref<SceneObject>> objectsExclusive;
  };

  static void Describe(ClassDescription& is);

  // Null while another window is the current one.
  static BrivoBayWindow* Current() { return dynamic_cast<BrivoBayWindow*>(Find()); }

  void WhenStarted() override;

  // Shows anew all that may have changed.
  void UpdateUI();

  void UpdateAsBrivoBayState() { ApplyWindowState(WindowStateEnum::BrivoBay); }
  void UpdateAsLoadingState();
  void UpdateAsPlanetState() { ApplyWindowState(WindowStateEnum::Planet); }
  void UpdateAsUnloadingState();

  // For a player's first visit: from now on it shows next to nothing.
  void Minimalist();

  // The arrows show only at the table, and not behind a popup.
  void ShowArrows();
  void HideArrows();

  // ---- Single buttons, for those who guide the player ----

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

  // For so long the counter of the memory discs does not follow the purse.
  void DisableUpdateForSoftCoinsCounter(bool disable);

  // ---- Set by the template ----

  std::vector<BrivoBayWindowState> windowStates;  // the table's first

  Ref<ChapterSelector> selector;
  Ref<HubMissions> missions;
  Ref<HubPromotions> promotions;
  Ref<Motivator> motivator;
  Ref<ScreenDissolve> lastLook;

  Ref<LivesUIController> livesUiController;
  Ref<GemsUIController> gemsUiController;
  Ref<MemoryShardUIController> memoryShardUiController;
  // Where gems fly to, and the point by which their way bends.
  Ref<SceneObject> gemsIconTransform;
  Ref<SceneObject> gemsBezierTransform;
  // Where the other rewards fly to.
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
  std::vector<Button*> CountersAnd(Button* one, Button* other) const;

  WindowStateEnum currentWindowState = WindowStateEnum::BrivoBay;
  bool isMinimalist = false;
};

const EnumNames& NamesOf(BrivoBayWindow::WindowStateEnum);

}  // namespace qv
