#include "startup/PlayersFolder.h"

#include <algorithm>

#include "app/device/DiskSpacePlugin.h"
#include "core/GameNames.h"
#include "core/texts/Localization.h"
#include "platform/services/Permissions.h"
#include "platform/storage/Files.h"
#include "platform/storage/FolderLock.h"
#include "platform/storage/Preferences.h"
#include "save/file/SaveFile.h"

namespace qv {

namespace fs = std::filesystem;

namespace {

// The key of the text that says what stands in the way; empty if nothing does.
std::string Obstacle(bool hasDesktop) {
  const std::error_code refusal = LockFolder(Files::Data().Folder());
  if (refusal == std::errc::operation_would_block) return "already_open";
  if (refusal == std::errc::no_space_on_device) return "no_space_savegame";
  if (refusal) return "requested_permissions_failed";
  if (!SaveGame::SaveFile().CanBeRead() || !Preferences::All().CanBeRead()) return "save_unreadable";
  // Whoever has a window reads it on the splash.
  return hasDesktop || DiskSpacePlugin::HasSpaceForSaves() ? "" : "no_space_savegame";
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
  if (error) {
    LogError("Nobody can tell what \"{}\" holds: {}", folder.string(), error.message());
    return false;
  }
  if (std::all_of(begin(entries), end(entries),
                  [](const auto& entry) { return entry.path().filename() == "services.json"; }))
    return true;
  LogError("\"{}\" holds other things than a player's files: --home wants an empty folder", folder.string());
  return false;
}

bool TakePlayersFolder(bool hasDesktop) {
  World before;
  const std::string obstacle = Obstacle(hasDesktop);
  if (obstacle.empty()) return true;
  Localization& texts = before.Get<Localization>();
  const auto explain = [&] { return Localization::GetFormatted(obstacle, Files::Data().Folder().string()); };
  std::string text = explain();
  LogError("{}", text);
  if (!hasDesktop) return false;
  // The system's own boxes seldom have other letters.
  if (!texts.IsRomanic()) {
    texts.SetLanguage("English");
    text += "\n\n" + explain();
  }
  Permissions::ShowNow({Localization::Get("game_name"), text, Localization::Get("ok"), ""});
  return false;
}

}  // namespace qv
