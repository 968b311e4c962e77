#pragma once

#include <optional>
#include <vector>

#include "map/nodes/HeroicMemoryConfiguration.h"
#include "platform/system/Calendar.h"
#include "ui/windows/PopupWindow.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Animator;
class Button;
class CheckBoxGoals;
class Label;
enum class VirtualPaymentCurrencyType;

// What a tap on a shut gate opens. A gate asks that all levels before it are won, and for memory discs; some
// open by themselves after a wait, which gems cut short. When it has opened, the map's path goes on.
class HeroicMemoryInfoPopUpWindowView : public PopupWindowView {
 public:
  static void Describe(ClassDescription& is);

  void Configure(const HeroicMemoryConfiguration& configuration);
  void WhenStarted() override;
  // Discs may have been bought in a popup over it.
  void CountDiscsAgain();

  // ---- Its buttons ----

  // Not once the gate is opening: then it closes by itself.
  void BackButton();
  void OpenPreLevelInfoPopUp() { BackButton(); }
  // Leads to the next level, or if all are won to one that still brings discs.
  void GoTolevel();
  void PurchaseVirtualItem();
  void SkipGate();

  bool HasToShowNotEnoughCoinsAnimation = false;

  Ref<SceneObject> heroicPrefabPlaceholder;  // the level's own picture replaces what stands here
  Ref<Animator> heroicAnimator;              // at "Unlock" it opens, and tells the event "AnimationEndend"
  Ref<Button> closeButton;
  float secondsBeforeClosePopup = 0.5f;

  std::vector<Ref<CheckBoxGoals>> goalsToOpen;  // the levels, and the discs
  Ref<Animator> conditionsAnimator;

  // One of these three is shown.
  Ref<SceneObject> nextlevelButton;
  Ref<SceneObject> earnButton;
  Ref<SceneObject> purchaseButton;
  Ref<Label> earnCostText;
  Ref<Label> unlockCostText;

  Ref<SceneObject> shortBackground;
  Ref<SceneObject> longBackground;  // has room for the wait
  Ref<SceneObject> timeContainer;
  Ref<Label> timeInfoText;
  Ref<Label> hardCoinCostText;

 private:
  int GateIndex() const { return gate->levelNumber - 1; }
  bool AreLevelsWon() const;
  void ShowTimePanel(bool isShown);
  void ShowGoals();
  void ShowPicture();
  void BeginWait();
  bool IsWaitOver() const;
  int SkipCost() const;
  Routine PrintTimeSkip();
  bool Pay(VirtualPaymentCurrencyType currency, int price);
  void Open();
  Routine LetThrough();

  std::optional<HeroicMemoryConfiguration> gate;
  std::optional<UtcTime> endOfWait;
  RoutineRef countdown;
  bool isOpening = false;
};

// Its parameter is a HeroicMemoryConfiguration.
class HeroicMemoryInfoPopUpWindowConfigurator : public WindowViewConfigurator {
 public:
  static constexpr int HEROIC_MEMORY_INFO_PARAM_INDEX = 0;

  static void Describe(ClassDescription& is);
  void DynamicConfigure(const WindowViewConfiguration& configuration) override;
};

// Once the popup stands, it points at the discs if they are too few.
class HeroicMemoryInfoWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);
  void WindowShown(Window& window) override;
  void WindowOnForeground(Window& window) override;
};

}  // namespace qv
