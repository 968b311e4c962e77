/*
 * Waits for windows, opens and closes them, and operates parts of the hub for a tutorial. The
 * waiting items subscribe when they are created, not when they begin, so an event that comes early
 * is remembered in wasSignalled and Begin returns without waiting. The opening and closing items
 * act in Begin and can hold up the tutorial until the window has opened or gone. Both groups share
 * the helpers at the top, which decide what counts as opened and as gone.
 */
#include "tutorials/items/WindowItems.h"

#include "core/texts/Localization.h"
#include "platform/describe/Describe.h"
#include "screens/hub/window/BrivoBayWindow.h"
#include "screens/hub/window/BrivoBayWindowLogic.h"
#include "screens/hub/window/Motivator.h"
#include "tutorials/map/TutorialMapController.h"
#include "tutorials/popups/TutorialPanelWindowLogic.h"
#include "tutorials/popups/UITutorialViewConfigurator.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// Calls tell at every opening of the window for as long as the listener exists, not just at the
// first. The listener therefore decides how long an item listens: from its creation, or only while
// it is playing.
void WhenPopupOpens(WindowId id, OpenEvent moment, Owner* listener, std::function<void()> tell) {
  if (moment == OpenEvent::ENTER)
    QuorvaneWindowLogic::OnEnter.Subscribe(listener, [=](WindowId opened) {
      if (opened == id) tell();
    });
  else
    WindowManager::Instance()->OnWindowAnimationEnd.Subscribe(
        listener, [=](Window& window, GUIAnimationContext context) {
          // The event covers more than opening animations, so the context has to be checked as
          // well as the window.
          if (window.Id() == id && context == GUIAnimationContext::Entry) tell();
        });
}

// A busy window manager counts as not gone, which covers both a popup that is still on its way and
// one that is still disappearing. If the popup isn't open and nothing is moving, this returns at
// once.
Routine UntilPopupIsGone(WindowId id) {
  const WindowManager& windows = *WindowManager::Instance();
  while (windows.IsOpen(id) || !windows.IsReady()) co_await NextFrame();
}

// Enables input to the windows, because the player may need them to do what the item waits for.
void UnlockWindowInput() {
  if (TutorialMapController::IsInstanceValid()) TutorialMapController::Instance()->UnlockInputUI();
}

}  // namespace

// The list holds only names, so their order has to match the order of the enum's values.
const EnumNames& NamesOf(OpenEvent) {
  static const EnumNames names{"ANIMATION_ENDED", "ENTER"};
  return names;
}

const EnumNames& NamesOf(CloseEvent) {
  static const EnumNames names{"ANIMATION_ENDED", "EXIT"};
  return names;
}

// ---- Waiting ----

void AbstractSignalTutorialItem::Describe(ClassDescription& is) { is.Extends<AbstractTutorialItem>(); }

// Returning without KeepPlaying lets the item end at once, which is right if the event came before
// its turn.
void AbstractSignalTutorialItem::Begin() {
  if (wasSignalled) return;
  UnlockWindowInput();
  KeepPlaying();
}

void AbstractSignalTutorialItem::Signal() {
  // Remembers the event for a Begin that is still to come; Finish alone would not tell it that the
  // wait is over.
  wasSignalled = true;
  Finish();
}

void WaitingForPopupShown::Describe(ClassDescription& is) {
  is.Extends<AbstractSignalTutorialItem>();
  is.Named("WaitingForPopupShown");
  is.Field("windowId", &WaitingForPopupShown::windowId);
  is.Field("openEvent", &WaitingForPopupShown::openEvent);
}

void WaitingForPopupShown::WhenCreated() {
  AbstractTutorialItem::WhenCreated();
  // The listener is the item itself and not whilePlaying, so a popup that opens during an earlier
  // item counts too.
  WhenPopupOpens(windowId, openEvent, this, [this] { Signal(); });
}

// Doesn't call the base class, because this wait locks the map where the base class would enable
// input to the windows. The timeout keeps the lock from lasting forever if the popup never opens.
void WaitingForPopupShown::Begin() {
  if (wasSignalled) return;
  TutorialMapController::Instance()->LockMap();
  KeepPlaying();
  StartTimeout("timed out waiting for the popup");
}

// Releases the lock from Begin however the item ends, including after a timeout. It also runs if
// Begin returned early and never took the lock.
void WaitingForPopupShown::CleanUp() {
  if (TutorialMapController::IsInstanceValid()) TutorialMapController::Instance()->UnlockMap(true);
}

void WaitingForPopupClosedTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractSignalTutorialItem>();
  is.Named("WaitingForPopupClosedTutorialItem");
  is.Field("windowId", &WaitingForPopupClosedTutorialItem::windowId);
  is.Field("closeEvent", &WaitingForPopupClosedTutorialItem::closeEvent);
}

void WaitingForPopupClosedTutorialItem::WhenCreated() {
  AbstractTutorialItem::WhenCreated();
  // Both events pass a window id, so one subscription serves either choice. EXIT listens to
  // OnExit, the other value to the end of the exit animation.
  Event<WindowId>& closing = closeEvent == CloseEvent::EXIT ? QuorvaneWindowLogic::OnExit
                                                            : QuorvaneWindowLogic::OnExitAnimationEnded;
  closing.Subscribe(this, [this](WindowId id) {
    if (id == windowId) Signal();
  });
}

// Also finishes if the popup isn't open, because a popup that never opens doesn't raise a closing event.
void WaitingForPopupClosedTutorialItem::Begin() {
  AbstractSignalTutorialItem::Begin();
  // If the closing event has already come, the item must end now, so no second wait is started.
  if (!wasSignalled) FinishAfter(UntilPopupIsGone(windowId));
}

void WaitForWindowManagerEvent::Describe(ClassDescription& is) {
  is.Extends<AbstractSignalTutorialItem>();
  is.Named("WaitForWindowManagerEvent");
  is.Field("windowShown", &WaitForWindowManagerEvent::windowShown);
  is.Field("windowIdWaitToShown", &WaitForWindowManagerEvent::windowIdWaitToShown);
  is.Field("windowHidden", &WaitForWindowManagerEvent::windowHidden);
  is.Field("windowIdWaitToHidden", &WaitForWindowManagerEvent::windowIdWaitToHidden);
}

void WaitForWindowManagerEvent::WhenCreated() {
  AbstractTutorialItem::WhenCreated();
  // The handler keeps a reference to the list of ids. That works because the lists are members of
  // the item that owns the subscription; a temporary list would be gone by the time the event is
  // raised.
  const auto hear = [this](Event<Window&>& event, const std::vector<WindowId>& ids) {
    event.Subscribe(this, [this, &ids](Window& window) {
      // One window from either list is enough to finish, even if both flags are set. An empty list
      // matches nothing.
      if (std::ranges::count(ids, window.Id())) Signal();
    });
  };
  if (windowShown) hear(WindowManager::Instance()->OnWindowShown, windowIdWaitToShown);
  if (windowHidden) hear(WindowManager::Instance()->OnWindowHidden, windowIdWaitToHidden);
}

// ---- Opening and closing ----

void OpenPopupTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("OpenPopupTutorialItem");
  is.Field("windowId", &OpenPopupTutorialItem::windowId);
  is.Field("waitForShownToContinue", &OpenPopupTutorialItem::waitForShownToContinue);
  is.Field("openEvent", &OpenPopupTutorialItem::openEvent);
}

void OpenPopupTutorialItem::Begin() {
  if (waitForShownToContinue) {
    KeepPlaying();
    StartTimeout("timed out waiting for the popup");
    // Subscribed before NavigateTo below, so that the opening can't be missed. The listener is
    // whilePlaying, so later openings of the same window have no effect on this item.
    WhenPopupOpens(windowId, openEvent, &whilePlaying, [this] {
      TutorialMapController::Instance()->UnlockMap(true);
      Finish();
    });
  }
  // Without waitForShownToContinue, the item ends right after this request, before the popup has
  // necessarily appeared.
  WindowManager::Instance()->NavigateTo(windowId, GenerateCustomConfigurator());
}

void ClosePopupTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("ClosePopupTutorialItem");
  is.Field("windowId", &ClosePopupTutorialItem::windowId);
  is.Field("waitForClosedToContinue", &ClosePopupTutorialItem::waitForClosedToContinue);
}

void ClosePopupTutorialItem::Begin() {
  WindowManager::Instance()->ClosePopup(windowId);
  // If the popup wasn't open in the first place, this wait ends as soon as the window manager is
  // ready.
  if (waitForClosedToContinue) FinishAfter(UntilPopupIsGone(windowId));
}

void CloseCurrentPopUpTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("CloseCurrentPopUpTutorialItem");
}

// Waits for the windows to settle first, because the current popup can still change during an
// animation. If no popup is open then, there is nothing to go back from and the item ends.
Routine CloseCurrentPopUpTutorialItem::GoBack() {
  WindowManager& windows = *WindowManager::Instance();
  while (!windows.IsReady()) co_await NextFrame();
  if (!windows.CurrentPopup()) co_return;
  // The id is copied before Back, because the popup may no longer exist while the wait below still
  // needs to know which one it was.
  const WindowId currentWindowID = windows.CurrentPopup()->Id();
  windows.Back();
  UnlockWindowInput();
  co_await UntilPopupIsGone(currentWindowID);
}

void UICloseAllPopUpsTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("UICloseAllPopUpsTutorialItem");
}

void UICloseAllPopUpsTutorialItem::Begin() {
  // Continues only the topmost tutorial panel. Other kinds of popup stay open, and without a panel
  // nothing happens.
  if (auto* popup = TutorialPanelWindowLogic::FindTopmost()) popup->Continue();
}

void ActivateTutorialButtonTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("ActivateTutorialButtonTutorialItem");
}

// Without a tutorial panel, or if its object has no such view, the item ends without doing
// anything.
void ActivateTutorialButtonTutorialItem::Begin() {
  const auto* popup = TutorialPanelWindowLogic::FindTopmost();
  if (auto* view = popup ? popup->Object().Find<UITutorialViewConfigurator>() : nullptr)
    view->ActivateTutorialButton();
}

// ---- Hub window ----

void ActivateAlbumButtonTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("ActivateAlbumButtonTutorialItem");
}

void ActivateAlbumButtonTutorialItem::Begin() {
  if (BrivoBayWindow::Current()) BrivoBayWindow::Current()->EnableAlbum();
}

void UINavigateToMoreLivesPopup::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("UINavigateToMoreLivesPopup");
}

Routine UINavigateToMoreLivesPopup::Navigate() {
  // Unlocked before the wait, because the player may have to close the popups that it waits for.
  TutorialMapController::Instance()->UnlockMap(true);
  // A Ref and not a plain pointer, because the hub may be destroyed during the wait; it is checked
  // again before use.
  const Ref<BrivoBayWindow> hub = BrivoBayWindow::Current();
  if (!hub) co_return;
  const WindowManager& windows = *WindowManager::Instance();
  // The missions popup may stay open. Any other popup on the stack, even below it, delays the
  // navigation.
  const auto isInTheWay = [](const PopupWindow* popup) { return popup->Id() != WindowId::MissionsPopup; };
  while (!windows.IsReady() || std::ranges::any_of(windows.PopupStack(), isInTheWay)) co_await NextFrame();
  if (hub) hub->Object().Find<BrivoBayWindowLogic>()->MoreLivesButton();
  while (!windows.IsReady()) co_await NextFrame();
}

void LaunchMotivatorUITutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Named("LaunchMotivatorUITutorialItem");
  is.Field("key_text", &LaunchMotivatorUITutorialItem::key_text);
}

void LaunchMotivatorUITutorialItem::Begin() {
  const BrivoBayWindow* hub = BrivoBayWindow::Current();
  // Waits only if the motivator was really shown. Without a hub, or if ShowMotivator returns
  // false, no end event can be expected and the item ends at once. The id is compared so that the
  // end of another motivator doesn't finish this item.
  if (hub && hub->motivator->ShowMotivator(Localization::Get(key_text), WindowMotivatorsEnum::LeftToRight,
                                           MOTIVATOR_KEY))
    FinishOn(Motivator::OnMotivatorEnded, [](const std::string& id) { return id == MOTIVATOR_KEY; });
}

}  // namespace qv
