#pragma once

#include <optional>
#include <vector>

#include "tutorials/items/AbstractTutorialItem.h"
#include "ui/windows/WindowViewConfiguration.h"

// Items that open and close windows, or wait for that.

namespace qv {

// A popup has opened when it stands, or as soon as it begins to show; and likewise closed.
enum class OpenEvent { ANIMATION_ENDED, ENTER };
enum class CloseEvent { ANIMATION_ENDED, EXIT };
const EnumNames& NamesOf(OpenEvent);
const EnumNames& NamesOf(CloseEvent);

// Listens from its creation on: what comes before its turn counts too.
class AbstractSignalTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Begin() override;
  void Signal();
  bool hasHeard = false;
};

// Nothing can be pressed until this popup has opened.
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

// Any of some windows has shown, or any of others has hidden.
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

// Goes back from the topmost popup, if there is one.
class CloseCurrentPopUpTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Begin() override { FinishAfter(GoBack()); }

 private:
  Routine GoBack();
};

// Closes the topmost popup if it is a lesson's.
class UICloseAllPopUpsTutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Begin() override;
};

// Lets the lesson's popup lift its button now.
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

// Opens the store of lives over the hub, once nothing else is in the way.
class UINavigateToMoreLivesPopup : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Begin() override { FinishAfter(Navigate()); }

 private:
  Routine Navigate();
};

// A few cheering words sweep across the hub's window.
class LaunchMotivatorUITutorialItem : public AbstractTutorialItem {
 public:
  static void Describe(ClassDescription& is);
  static constexpr const char* MOTIVATOR_KEY = "MotivatorTutorial";

  std::string key_text = "new_mission";

 protected:
  void Begin() override;
};

}  // namespace qv
