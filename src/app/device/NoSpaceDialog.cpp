#include "app/device/NoSpaceDialog.h"

#include "core/texts/Localization.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

void ShowNoSpace(WindowManager& windows, const std::string& text) {
  windows.NavigateTo(WindowId::DialogOkPopup, WindowViewConfiguration::With("no_space_title", text),
                     ExecuteWhenReady);
}

}  // namespace

void ShowNoSpaceForSaves() {
  WindowManager& windows = *WindowManager::Instance();
  // Place the windows far away, where the scene's cameras cannot see them.
  if (!windows.Initialized()) windows.Init(WindowId::Splash, {0, 10000, 0});
  ShowNoSpace(windows, "no_space_savegame");
}

void ShowNoSpaceForBundles(long long megabytes) {
  // Between two scenes there is no window manager, so no message is shown. It will be shown when the next
  // bundle is requested.
  if (WindowManager* windows = WindowManager::Current())
    ShowNoSpace(*windows, Localization::GetFormatted("no_space_bundles", megabytes));
}

}  // namespace qv
