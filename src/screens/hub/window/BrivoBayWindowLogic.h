#pragma once

#include <string>

#include "platform/base/Hold.h"
#include "ui/windows/QuorvaneWindowLogic.h"

namespace qv {

class BrivoBayWindow;

// Handles the buttons of the hub's window.
class BrivoBayWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  // Raised with the planet's name when the player enters its map.
  inline static Event<const std::string&> OnSelectMap;
  // While held, neither the back button nor Escape leaves a map.
  inline static HoldCounter leavingMap{"leaving the map"};

  void WhenCreated() override;
  void WindowPreShow(Window& window, bool forward) override;
  void WindowOnForeground(Window& window) override;
  void WindowOnBackground(Window& window) override;

  // ---- At the hub's table, where the player selects a planet ----

  void LeftButton();
  void RightButton();
  // Enters the selected planet, unless it is locked.
  void OpenBrivoInfoPopup();
  void RetryDownload();

  // Returns from a map to the hub's table, and from the table to the home screen.
  void BackButton();

  // ---- Everywhere ----

  void ShopButton();
  void MemoryShardsButton();
  void MoreLivesButton();
  void OpenOptionsWindow();
  void AlbumButtonClick();
  void OpenAlbumWindow();
  void MessagesButton();
  void OpenLiveEventWindow();
  void GoToEvent();

  Ref<BrivoBayWindow> view;

 private:
  void OpenInPlaceOfMissions(WindowId popup, WindowContext context = WindowContext::None);
  Routine LeaveMap();

  RoutineRef leaving;
};

}  // namespace qv
