#pragma once

#include <optional>

#include "platform/base/Hold.h"
#include "tutorials/items/AbstractTutorialItem.h"
#include "tutorials/popups/UITutorialViewConfigurator.h"

namespace qv {

// Opens a popup with a message from the guide, and finishes when the popup has closed.
class UITutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  // Closes the popup. The item finishes once the popup is gone.
  void StopTutorial() override;

  virtual UITutorialViewConfiguration GeneratePopupInfo();

  std::string text;  // localisation key
  std::string audioVO;
  float audioDelay = 0.5f;
  WindowId tutorialPopUpId = WindowId::M7VZTutorialPopup;
  float autoCloseTime = -1;  // in seconds; ignored unless above 0
  bool allowUserToClose = true;
  bool waitForOtherPopUp = true;
  bool manageInputLocking = true;  // blocks input to the map and the windows until the popup is open
  std::string itemNameToShow;
  std::string itembundle;
  std::string tutorialButtonId;  // the button to lift above the dark overlay; see UITutorialViewConfiguration
  int tutorialButtonIdIndex = 0;
  bool activateTutorialButtonOnInit = false;
  bool tutorialButtonIgnoreButtonAction = false;
  bool tutorialButton_HasHandHelper = false;
  vec2 tutorialButton_HandOffsetPosition{1, 1};
  float tutorialButton_HandRotation = 0;

 protected:
  void Begin() override { FinishAfter(LogicChain()); }
  void CleanUp() override;

  // Runs before the popup opens. Overrides wait for whatever the popup needs.
  virtual Routine Prepare() { co_return; }
  virtual void LaunchInformativePopUp();
  virtual WindowViewConfiguration PopupParameters() {
    return WindowViewConfiguration::With(GeneratePopupInfo());
  }
  virtual void WhenPopupShown() {}

  void StopPopup() { wantsToClose = true; }
  // Requests that the popup closes before any other window opens.
  void CloseNow();
  // Returns the view of the popup, or null if the popup isn't open.
  UITutorialViewConfigurator* View() const;

 private:
  // Runs the item, from waiting for other popups until its own popup has closed.
  Routine LogicChain();
  Routine CloseInTime();
  void SetInputBlocked(bool isInputBlocked);
  bool IsPopupComingOrOpen() const;

  Hold noBackKey;
  Hold noPresses;
  bool isRequested = false;
  bool wantsToClose = false;
};

// A UITutorialItem with a hand that points at an object and follows it.
class UIHandTutorialItem : public UITutorialItem {
 public:
  static void Describe(ClassDescription& is);

  UITutorialViewConfiguration GeneratePopupInfo() override;
  void EachLateFrame() override;

  // Returns the position to point at, from (0,0) at the lower left of the screen to (1,1). Returns nullopt if
  // there is no target; the hand then points at (0,0).
  virtual std::optional<vec3> GetTargetViewportPosition() const = 0;

  bool hasHoleOrHandHelper = true;
  bool hideHand = false;
  bool hideHole = false;
  vec2 handHoleFactorScale{1, 1};
  float handRotation = 0;
  vec2 fingertip{0, 0};  // where the hand points, relative to the centre of the hole

 protected:
  void LaunchInformativePopUp() override;
};

}  // namespace qv
