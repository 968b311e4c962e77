/*
 * Keeps trying to save after a failure and tells the player about it. A failed save starts
 * TryUntilSaved, which shows the error and retries at the same time, then announces the success.
 * BeforeSuccess lets other code repeat the error message while the game is still unsaved.
 */
#include "app/device/SaveRetry.h"

#include <cerrno>

#include "app/QVManager.h"
#include "app/scenes/LoadingScreen.h"
#include "core/texts/Localization.h"
#include "platform/describe/Describe.h"
#include "platform/storage/Files.h"
#include "platform/storage/Preferences.h"
#include "save/QVMemoryCard.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

constexpr float SECONDS_BETWEEN_TRIES = 5;

bool IsFull(const std::error_code& refusal) {
  // std::errc has no value for an exceeded disk quota, so that case is compared by its errno
  // value.
  return refusal == std::errc::no_space_on_device ||
         refusal == std::error_code(EDQUOT, std::generic_category());
}

}  // namespace

void SaveRetry::Describe(ClassDescription& is) {
  is.Named("SaveRetry");
  is.Field("root", &SaveRetry::root, is.FROM_OBJECT);
}

void SaveRetry::WhenCreated() {
  root->memoryCard->OnSaveFailed.Subscribe(this, [this] {
    // A retry that fails while the loop is running must not start a second loop with its own
    // messages.
    if (!trying.IsRunning() && !GetWorld().IsEnding()) trying = Start(TryUntilSaved());
  });
}

Routine SaveRetry::TryUntilSaved() {
  // The message is started but not awaited, so saving is retried even while the player leaves it
  // open.
  showingError = Start(ShowSaveError());
  while (!root->memoryCard->IsSaved()) {
    co_await RealSeconds(SECONDS_BETWEEN_TRIES);
    root->SaveGame(true);
  }
  Preferences::All().Save();
  while (showingError.IsRunning()) co_await NextFrame();
  co_await Tell("space_again_title", "space_again");
}

Routine SaveRetry::BeforeSuccess() {
  SaveRetry* retry = QVManager::Current() ? QVManager::Current()->Object().Find<SaveRetry>() : nullptr;
  // If the error message is still being shown, don't queue a second one and don't wait.
  if (retry && !retry->root->memoryCard->IsSaved() && !retry->showingError.IsRunning())
    co_await retry->ShowSaveError();
}

Routine SaveRetry::ShowSaveError() {
  // Not a coroutine itself: it picks the reason when called and hands back the routine from Tell.
  if (IsFull(root->memoryCard->WriteError())) return Tell("no_space_title", "no_space_playing");
  return Tell("unsaved_title",
              Localization::GetFormatted("unsaved_playing", Files::Data().Folder().string()));
}

// Shows a message and waits until the player has closed it. If a scene change closes it first, shows it again
// in the next scene.
Routine SaveRetry::Tell(std::string title, std::string text) {
  const auto isFree = [] {
    const WindowManager* windows = WindowManager::Current();
    return windows && windows->IsReady() && !windows->IsOpen(WindowId::DialogOkPopup);
  };
  bool isRead = false;
  while (!isRead) {
    while (LoadingScreen::isInstanced() || !isFree()) co_await NextFrame();
    const Ref<WindowManager> windows = WindowManager::Current();
    windows->NavigateTo(WindowId::DialogOkPopup, WindowViewConfiguration::With(title, text));
    while (windows && !isFree()) co_await NextFrame();
    // The message counts as read only if the same window manager still exists and no loading
    // screen is open. Otherwise a scene change may have closed it, and the loop shows it again.
    isRead = windows && !LoadingScreen::isInstanced();
  }
}

}  // namespace qv
