/*
 * Opens a guide popup, watches it frame by frame and ends once it has gone. LogicChain drives
 * this: it waits for Prepare, for the window manager and for other popups, then requests the popup
 * and loops until it is closed. Two flags link the methods: isRequested tells whether the popup on
 * screen belongs to this item, and wantsToClose lets the timer and StopTutorial ask the loop to
 * close it. UIHandTutorialItem follows the same path, but adds a target to the popup's
 * configuration and moves the hand to it each late frame.
 */
#include "tutorials/items/UITutorialItem.h"

#include "app/QVManager.h"
#include "audio/guide/M7VZAudiosManager.h"
#include "core/LevelHolds.h"
#include "platform/describe/Describe.h"
#include "tutorials/map/TutorialMapController.h"
#include "tutorials/popups/TutorialPanelWindowLogic.h"
#include "ui/input/InputManager.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void UITutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("UITutorialItem");
  is.Field("text", &UITutorialItem::text);
  is.Field("audioVO", &UITutorialItem::audioVO);
  is.Field("audioDelay", &UITutorialItem::audioDelay);
  is.Field("tutorialPopUpId", &UITutorialItem::tutorialPopUpId);
  is.Field("autoCloseTime", &UITutorialItem::autoCloseTime);
  is.Field("allowUserToClose", &UITutorialItem::allowUserToClose);
  is.Field("waitForOtherPopUp", &UITutorialItem::waitForOtherPopUp);
  is.Field("manageInputLocking", &UITutorialItem::manageInputLocking);
  is.Field("itemNameToShow", &UITutorialItem::itemNameToShow);
  is.Field("itembundle", &UITutorialItem::itembundle);
  is.Field("tutorialButtonId", &UITutorialItem::tutorialButtonId);
  is.Field("tutorialButtonIdIndex", &UITutorialItem::tutorialButtonIdIndex);
  is.Field("activateTutorialButtonOnInit", &UITutorialItem::activateTutorialButtonOnInit);
  is.Field("tutorialButtonIgnoreButtonAction", &UITutorialItem::tutorialButtonIgnoreButtonAction);
  is.Field("tutorialButton_HasHandHelper", &UITutorialItem::tutorialButton_HasHandHelper);
  is.Field("tutorialButton_HandOffsetPosition", &UITutorialItem::tutorialButton_HandOffsetPosition);
  is.Field("tutorialButton_HandRotation", &UITutorialItem::tutorialButton_HandRotation);
}

// The button settings are copied only if there is a button id. With an empty id, the configuration
// keeps its own defaults, even if activateTutorialButtonOnInit is true here.
UITutorialViewConfiguration UITutorialItem::GeneratePopupInfo() {
  UITutorialViewConfiguration info{text, allowUserToClose, {itemNameToShow, itembundle}};
  if (tutorialButtonId.empty()) return info;
  info.activateTutorialButtonOnInit = activateTutorialButtonOnInit;
  info.tutorialButtonId = tutorialButtonId;
  info.tutorialButtonIgnoreButtonAction = tutorialButtonIgnoreButtonAction;
  info.tutorialButtonIdIndex = tutorialButtonIdIndex;
  info.tutorialButton_hasHandHelper = tutorialButton_HasHandHelper;
  info.tutorialButton_handOffsetPosition = tutorialButton_HandOffsetPosition;
  info.tutorialButton_handRotation = tutorialButton_HandRotation;
  return info;
}

Routine UITutorialItem::LogicChain() {
  co_await Prepare();
  TutorialMapController& map = *TutorialMapController::Instance();
  // The lock comes after Prepare, so input is still as the previous step left it while Prepare
  // waits.
  if (manageInputLocking) map.LockMap();
  while (!WindowManager::Current() || !WindowManager::Current()->IsReady()) co_await EndOfFrame();
  // Enable input, because the player may need to press buttons in the popups that this item waits for, and
  // later in its own.
  if (manageInputLocking) map.UnlockMap(false);
  // The reference can be taken only now, because the loop above has made sure that a window
  // manager exists.
  WindowManager& windows = *WindowManager::Current();
  // A popup with this item's own id doesn't count as another popup, so one left open by an earlier
  // item can't block this one. If waitForOtherPopUp is false, only the window manager has to be
  // ready.
  while (!windows.IsReady() ||
         (waitForOtherPopUp && windows.CurrentPopup() && !windows.IsOpen(tutorialPopUpId)))
    co_await EndOfFrame();

  // Subscribed before the launch, so that the event can't be missed. It is raised for other
  // windows too, hence the check of the id.
  windows.OnWindowShown.Subscribe(&whilePlaying, [this](Window& window) {
    if (window.Id() == tutorialPopUpId) WhenPopupShown();
  });
  // An override may give up without opening anything. Then isRequested stays false and the loop
  // below ends at once.
  LaunchInformativePopUp();
  // The time counts from the request, not from the moment the popup is visible. With autoCloseTime
  // at 3, the opening animation is part of the 3 seconds.
  if (autoCloseTime > 0) Start(CloseInTime());
  Hold noSwaps;  // also prevents hints while the guide is waiting for the player
  // Tile input is held only once the popup is open, and only if the player can close it. A popup
  // that the player can't close leaves the tiles usable. The hold is a local variable, so it is
  // released when this routine ends.
  while (IsPopupComingOrOpen()) {
    if (allowUserToClose && windows.IsOpen(tutorialPopUpId) && !noSwaps.IsHolding())
      noSwaps = Hold(LevelHolds::tileInput, this);
    // Closing waits until the windows are ready. The flag is never reset, so the request is
    // repeated until the popup has gone.
    if (wantsToClose && windows.IsReady()) CloseNow();
    // Input is blocked while the popup is on its way, free while it is open, and blocked again
    // while it disappears.
    if (manageInputLocking) SetInputBlocked(!windows.IsOpen(tutorialPopUpId));
    co_await NextFrame();
  }
}

// Blocks or unblocks the player's input. Once the popup has closed, input stays blocked until the item is
// destroyed and the next one starts, because that one may need the window that the player has just opened.
void UITutorialItem::SetInputBlocked(bool isInputBlocked) {
  // Both holds are taken and released together, so checking one is enough. Returning early avoids
  // taking new holds every frame.
  if (isInputBlocked == noBackKey.IsHolding()) return;
  noBackKey = isInputBlocked ? Hold(InputManager::backKey, this) : Hold();
  noPresses = isInputBlocked ? Hold(LevelHolds::interfaceInput, this) : Hold();
}

void UITutorialItem::LaunchInformativePopUp() {
  // Set before NavigateTo, because View and IsPopupComingOrOpen ignore the popup until this is
  // true.
  isRequested = true;
  const QVManager* root = QVManager::Current();
  // The voice is optional: without an audio name or an audio manager, the popup opens silently.
  if (!audioVO.empty() && root && root->m7VZAudiosManager)
    root->m7VZAudiosManager->PlayVO(audioVO, audioDelay);
  WindowManager::Current()->NavigateTo(tutorialPopUpId, PopupParameters());
}

// Right after the request the popup isn't open yet, but the window manager is busy, and that
// counts as coming. The result turns false only when the windows have settled without the popup,
// so LogicChain doesn't end during an animation.
bool UITutorialItem::IsPopupComingOrOpen() const {
  const WindowManager* windows = WindowManager::Current();
  if (!isRequested || !windows) return false;
  return windows->IsOpen(tutorialPopUpId) || !windows->IsReady();
}

// Also returns null if the popup was opened by someone else before this item's request, or if its
// view is of another type.
UITutorialViewConfigurator* UITutorialItem::View() const {
  WindowManager* windows = WindowManager::Current();
  if (!isRequested || !windows || !windows->IsOpen(tutorialPopUpId)) return nullptr;
  return dynamic_cast<UITutorialViewConfigurator*>(windows->GetActiveWindow(tutorialPopUpId)->View());
}

Routine UITutorialItem::CloseInTime() {
  co_await Seconds(autoCloseTime);
  StopPopup();
}

// Before the request there is no popup to wait for, so the item finishes directly. Afterwards the
// loop in LogicChain closes the popup and the item finishes through it.
void UITutorialItem::StopTutorial() {
  if (!isRequested) return Finish();
  StopPopup();
}

// A tutorial panel is closed through its own logic, any other popup through the window manager. If
// the popup isn't open, nothing happens, so LogicChain and CleanUp can both call this.
void UITutorialItem::CloseNow() {
  WindowManager* windows = WindowManager::Current();
  if (!windows || !windows->IsOpen(tutorialPopUpId)) return;
  if (auto* logic =
          dynamic_cast<TutorialPanelWindowLogic*>(windows->GetActiveWindow(tutorialPopUpId)->Logic()))
    logic->Continue();
  else
    windows->ClosePopup(tutorialPopUpId);
}

// Closes the popup, because a popup without a button would otherwise stay open forever.
void UITutorialItem::CleanUp() {
  // Without the check of isRequested, an item that ends early could close a popup with the same id
  // that belongs to another item.
  if (isRequested && !GetWorld().IsEnding()) CloseNow();
  // The map is unlocked whatever manageInputLocking says. The controller may already be gone when
  // the scene is torn down, so it is checked first.
  if (TutorialMapController::IsInstanceValid()) TutorialMapController::Instance()->UnlockMap(true);
}

void UIHandTutorialItem::Describe(ClassDescription& is) {
  is.Extends<UITutorialItem>();
  is.Field("hasHoleOrHandHelper", &UIHandTutorialItem::hasHoleOrHandHelper);
  is.Field("hideHand", &UIHandTutorialItem::hideHand);
  is.Field("hideHole", &UIHandTutorialItem::hideHole);
  is.Field("handHoleFactorScale", &UIHandTutorialItem::handHoleFactorScale);
  is.Field("handRotation", &UIHandTutorialItem::handRotation);
  is.Field("fingertip", &UIHandTutorialItem::fingertip);
}

UITutorialViewConfiguration UIHandTutorialItem::GeneratePopupInfo() {
  UITutorialViewConfiguration info = UITutorialItem::GeneratePopupInfo();
  info.hasHoleOrHandHelper = hasHoleOrHandHelper;
  info.hideHand = hideHand;
  info.hideHole = hideHole;
  info.handHoleFactorScale = handHoleFactorScale;
  info.handRotation = handRotation;
  info.fingertip = fingertip;
  // A popup that the player can close may open without a target. The hand then starts at (0,0),
  // and EachLateFrame moves it as soon as a target appears.
  info.handViewportPosition = GetTargetViewportPosition().value_or(vec3(0));
  return info;
}

// Skips the item if there is no target, because a popup without a button only closes when the player presses
// the target.
void UIHandTutorialItem::LaunchInformativePopUp() {
  if (!allowUserToClose && !GetTargetViewportPosition()) return GiveUp("there is nothing to point at");
  UITutorialItem::LaunchInformativePopUp();
}

// Runs late in the frame, so that the hand follows the place where the target has ended up. A
// lifted tutorial button takes precedence, and the hand is then left alone. If the target
// disappears, the hand stays at its last position.
void UIHandTutorialItem::EachLateFrame() {
  UITutorialViewConfigurator* view = IsPlayingTutorial() && hasHoleOrHandHelper ? View() : nullptr;
  if (!view || view->GetTutorialButton()) return;
  if (const std::optional<vec3> target = GetTargetViewportPosition()) view->MoveHandHelper(*target);
}

}  // namespace qv
