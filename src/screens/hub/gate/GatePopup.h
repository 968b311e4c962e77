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

// The popup of a closed gate. To open the gate, the player has to win all levels before it and pay discs.
// Gates with canBuyWithHardCoins also open after a waiting time, which can be skipped for gems. Once the gate
// is open, the path on the map continues.
class HeroicMemoryInfoPopUpWindowView : public PopupWindowView {
 public:
  static void Describe(ClassDescription& is);

  void Configure(const HeroicMemoryConfiguration& configuration);
  void WhenStarted() override;
  // Updates the goals, as discs may have been bought in a popup on top of this one.
  void CountDiscsAgain();

  // ---- Buttons ----

  // Does nothing once the gate is opening, because the popup then closes by itself.
  void BackButton();
  void OpenPreLevelInfoPopUp() { BackButton(); }
  // Scrolls the map to the next level or, if all are won, to one that still yields discs.
  void GoTolevel();
  void PurchaseVirtualItem();
  void SkipGate();

  bool HasToShowNotEnoughCoinsAnimation = false;

  // The gate's own picture, if there is one, replaces the children of this object.
  Ref<SceneObject> heroicPrefabPlaceholder;
  // Needs the trigger "Unlock", whose clip ends with the event "AnimationEndend".
  Ref<Animator> heroicAnimator;
  Ref<Button> closeButton;
  float secondsBeforeClosePopup = 0.5f;

  std::vector<Ref<CheckBoxGoals>> goalsToOpen;  // first the levels, then the discs
  Ref<Animator> conditionsAnimator;

  // At most one of these three is active.
  Ref<SceneObject> nextlevelButton;
  Ref<SceneObject> earnButton;
  Ref<SceneObject> purchaseButton;
  Ref<Label> earnCostText;
  Ref<Label> unlockCostText;

  Ref<SceneObject> shortBackground;
  Ref<SceneObject> longBackground;  // has space for the waiting time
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
  Routine OpenGateAndClosePopup();

  std::optional<HeroicMemoryConfiguration> gate;
  std::optional<UtcTime> endOfWait;
  RoutineRef countdown;
  bool isOpening = false;
};

// Passes the popup's parameter, a HeroicMemoryConfiguration, to the view.
class HeroicMemoryInfoPopUpWindowConfigurator : public WindowViewConfigurator {
 public:
  static constexpr int HEROIC_MEMORY_INFO_PARAM_INDEX = 0;

  static void Describe(ClassDescription& is);
  void DynamicConfigure(const WindowViewConfiguration& configuration) override;
};

// Once the popup is open, plays an animation if the player has too few discs.
class HeroicMemoryInfoWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);
  void WindowShown(Window& window) override;
  void WindowOnForeground(Window& window) override;
};

}  // namespace qv
