#pragma once

#include <optional>

#include "platform/base/Hold.h"
#include "tutorials/items/AbstractTutorialItem.h"
#include "tutorials/popups/UITutorialViewConfigurator.h"

namespace qv {

// Opens a popup with a sentence of the guide, and is over when that has closed.
class UITutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  // Closes its popup; the item is over when that has gone.
  void StopTutorial() override;

  virtual UITutorialViewConfiguration GeneratePopupInfo();

  std::string text;  // a key
  std::string audioVO;
  float audioDelay = 0.5f;
  WindowId tutorialPopUpId = WindowId::M7VZTutorialPopup;
  float autoCloseTime = -1;  // seconds, if above 0
  bool allowUserToClose = true;
  bool waitForOtherPopUp = true;
  bool manageInputLocking = true;  // keeps the player off the map and the windows until the popup is there
  std::string itemNameToShow;
  std::string itembundle;
  std::string tutorialButtonId;  // the button that the popup lifts; see UITutorialViewConfiguration
  int tutorialButtonIdIndex = 0;
  bool activateTutorialButtonOnInit = false;
  bool tutorialButtonIgnoreButtonAction = false;
  bool tutorialButton_HasHandHelper = false;
  vec2 tutorialButton_HandOffsetPosition{1, 1};
  float tutorialButton_HandRotation = 0;

 protected:
  void Begin() override { FinishAfter(LogicChain()); }
  void CleanUp() override;

  // What has to be so before the popup opens.
  virtual Routine Prepare() { co_return; }
  virtual void LaunchInformativePopUp();
  virtual WindowViewConfiguration PopupParameters() {
    return WindowViewConfiguration::With(GeneratePopupInfo());
  }
  virtual void WhenPopupShown() {}

  void StopPopup() { wantsToClose = true; }
  // Before whatever is opened next.
  void CloseNow();
  // That of its popup while it is open, else null.
  UITutorialViewConfigurator* View() const;

 private:
  // From the wait for other popups until its own has closed.
  Routine LogicChain();
  Routine CloseInTime();
  void KeepPlayerOff(bool keepsOff);
  bool IsPopupComingOrOpen() const;

  Hold noBackKey;
  Hold noPresses;
  bool isRequested = false;
  bool wantsToClose = false;
};

// The same with a hand that points at something, and follows it.
class UIHandTutorialItem : public UITutorialItem {
 public:
  static void Describe(ClassDescription& is);

  UITutorialViewConfiguration GeneratePopupInfo() override;
  void EachLateFrame() override;

  // From (0,0) at the lower left of the screen to (1,1). Nothing if the thing is not there: the hand then
  // points at (0,0).
  virtual std::optional<vec3> GetTargetViewportPosition() const = 0;

  bool hasHoleOrHandHelper = true;
  bool hideHand = false;
  bool hideHole = false;
  vec2 handHoleFactorScale{1, 1};
  float handRotation = 0;
  vec2 fingertip{0, 0};  // where the hand points, as seen from the hole's middle

 protected:
  void LaunchInformativePopUp() override;
};

}  // namespace qv
