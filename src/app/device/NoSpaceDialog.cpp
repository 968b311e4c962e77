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
  // Far from whatever the scene's cameras see.
  if (!windows.Initialized()) windows.Init(WindowId::Splash, {0, 10000, 0});
  ShowNoSpace(windows, "no_space_savegame");
}

void ShowNoSpaceForBundles(long long megabytes) {
  // Between two scenes there is nobody to tell; the next wish for a bundle tells it again.
  if (WindowManager* windows = WindowManager::Current())
    ShowNoSpace(*windows, Localization::GetFormatted("no_space_bundles", megabytes));
}

}  // namespace qv
