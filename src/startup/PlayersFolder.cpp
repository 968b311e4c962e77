#include "startup/PlayersFolder.h"

#include <algorithm>

#include "app/device/DiskSpacePlugin.h"
#include "core/GameNames.h"
#include "core/texts/Localization.h"
#include "platform/services/Permissions.h"
#include "platform/storage/Files.h"
#include "platform/storage/FolderLock.h"

namespace qv {

namespace fs = std::filesystem;

namespace {

std::string Explain(const std::error_code& obstacle) {
  if (obstacle == std::errc::operation_would_block) return Localization::Get("already_open");
  if (obstacle == std::errc::no_space_on_device) return Localization::Get("no_space_savegame");
  return Localization::GetFormatted("requested_permissions_failed", Files::Data().Folder().string());
}

}  // namespace

bool MayBecomePlayersFolder(const fs::path& folder) {
  std::error_code error;
  if (!fs::exists(folder, error)) return true;
  // Earlier versions left no lock, but a save by one of its names.
  if (fs::exists(folder / LOCK_FILE, error)) return true;
  for (fs::directory_iterator entry(folder / GameNames::JSON_PERSISTENT_FULL_PATH, error), end;
       !error && entry != end; entry.increment(error))
    if (entry->path().filename().string().starts_with("SaveGame.")) return true;
  // The settings of the services may have been laid out before the first start.
  fs::directory_iterator entries(folder, error);
  return !error && std::all_of(begin(entries), end(entries),
                               [](const auto& entry) { return entry.path().filename() == "services.json"; });
}

bool TakePlayersFolder(bool hasDesktop) {
  std::error_code obstacle = LockFolder(Files::Data().Folder());
  World before;
  // Whoever has a window reads it on the splash.
  if (!obstacle && !hasDesktop && !DiskSpacePlugin::HasSpaceForSaves())
    obstacle = std::make_error_code(std::errc::no_space_on_device);
  if (!obstacle) return true;
  Localization& texts = before.Get<Localization>();
  std::string text = Explain(obstacle);
  LogError("{}", text);
  if (!hasDesktop) return false;
  // The system's own boxes seldom have other letters.
  if (!texts.IsRomanic()) {
    texts.SetLanguage("English");
    text += "\n\n" + Explain(obstacle);
  }
  Permissions::ShowNow({Localization::Get("game_name"), text, Localization::Get("ok"), ""});
  return false;
}

}  // namespace qv
