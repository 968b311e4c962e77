#pragma once

#include <optional>
#include <vector>

#include "tutorials/items/AbstractTutorialItem.h"
#include "ui/windows/WindowViewConfiguration.h"

// Tutorial items that open or close windows, or wait until windows open or close.

namespace qv {

// Whether a popup counts as open or closed at the end of its animation, or already at the beginning.
enum class OpenEvent { ANIMATION_ENDED, ENTER };
enum class CloseEvent { ANIMATION_ENDED, EXIT };
const EnumNames& NamesOf(OpenEvent);
const EnumNames& NamesOf(CloseEvent);

// Base class for items that wait for a signal. They start listening when they are created, so signals that
// arrive before the item is played also count.
class AbstractSignalTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Begin() override;
  void Signal();
  bool wasSignalled = false;
};

// Waits until a popup has opened, and blocks all input until then.
class WaitingForPopupShown : public AbstractSignalTutorialItem {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  WindowId windowId = WindowId::None;
  OpenEvent openEvent = OpenEvent::ANIMATION_ENDED;

 protected:
  void Begin() override;
  void CleanUp() override;
};

class WaitingForPopupClosedTutorialItem : public AbstractSignalTutorialItem {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  WindowId windowId = WindowId::None;
  CloseEvent closeEvent = CloseEvent::ANIMATION_ENDED;

 protected:
  void Begin() override;
};

// Waits until any window of the first list is shown, or any window of the second list is hidden.
class WaitForWindowManagerEvent : public AbstractSignalTutorialItem {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  bool windowShown = false;
  std::vector<WindowId> windowIdWaitToShown;
  bool windowHidden = false;
  std::vector<WindowId> windowIdWaitToHidden;
};

class OpenPopupTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  WindowId windowId = WindowId::None;
  bool waitForShownToContinue = true;
  OpenEvent openEvent = OpenEvent::ANIMATION_ENDED;

 protected:
  void Begin() override;
  virtual std::optional<WindowViewConfiguration> GenerateCustomConfigurator() { return std::nullopt; }
};

class ClosePopupTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  WindowId windowId = WindowId::None;
  bool waitForClosedToContinue = true;

 protected:
  void Begin() override;
};

// Closes the topmost popup, if there is one.
class CloseCurrentPopUpTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Begin() override { FinishAfter(GoBack()); }

 private:
  Routine GoBack();
};

// Closes the topmost popup if it belongs to a tutorial.
class UICloseAllPopUpsTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Begin() override;
};

// Makes the tutorial popup lift its button above the dark overlay.
class ActivateTutorialButtonTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Begin() override;
};

class ActivateAlbumButtonTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Begin() override;
};

// Opens the shop for lives in the hub, as soon as no other popup is in the way.
class UINavigateToMoreLivesPopup : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Begin() override { FinishAfter(Navigate()); }

 private:
  Routine Navigate();
};

// Shows a short motivating text that moves across the hub's window.
class LaunchMotivatorUITutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);
  static constexpr const char* MOTIVATOR_KEY = "MotivatorTutorial";

  std::string key_text = "new_mission";

 protected:
  void Begin() override;
};

}  // namespace qv
