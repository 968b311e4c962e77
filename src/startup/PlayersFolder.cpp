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

// Locks the player's folder. Returns the localisation key of an error message, or an empty string on success.
std::string FolderError(bool hasDesktop) {
  const std::error_code refusal = LockFolder(Files::Data().Folder());
  if (refusal == std::errc::operation_would_block) return "already_open";
  if (refusal == std::errc::no_space_on_device) return "no_space_savegame";
  if (refusal) return "requested_permissions_failed";
  if (!SaveGame::SaveFile().CanBeRead() || !Preferences::All().CanBeRead()) return "save_unreadable";
  // If there is a window, the splash screen reports a full disk, so ignore it here.
  return hasDesktop || DiskSpacePlugin::HasSpaceForSaves() ? "" : "no_space_savegame";
}

}  // namespace

bool CanBePlayersFolder(const fs::path& folder) {
  std::error_code error;
  if (!fs::exists(folder, error)) return true;
  // Accept a folder with a lock file. Earlier versions of the game did not create one, so also look for a
  // save file.
  if (fs::exists(folder / LOCK_FILE, error)) return true;
  for (fs::directory_iterator entry(folder / GameNames::JSON_PERSISTENT_FULL_PATH, error), end;
       !error && entry != end; entry.increment(error))
    if (entry->path().filename().string().starts_with("SaveGame.")) return true;
  // Ignore services.json, which may have been created before the first start.
  fs::directory_iterator entries(folder, error);
  if (error) {
    LogError("Cannot read the folder \"{}\": {}", folder.string(), error.message());
    return false;
  }
  if (std::all_of(begin(entries), end(entries),
                  [](const auto& entry) { return entry.path().filename() == "services.json"; }))
    return true;
  LogError("\"{}\" contains other files: --home needs an empty folder or one with a player's files",
           folder.string());
  return false;
}

bool LockPlayersFolder(bool hasDesktop) {
  World before;
  const std::string error = FolderError(hasDesktop);
  if (error.empty()) return true;
  Localization& texts = before.Get<Localization>();
  const auto explain = [&] { return Localization::GetFormatted(error, Files::Data().Folder().string()); };
  std::string text = explain();
  LogError("{}", text);
  if (!hasDesktop) return false;
  // System message boxes often can't display non-Latin scripts, so add the English text.
  if (!texts.IsRomanic()) {
    texts.SetLanguage("English");
    text += "\n\n" + explain();
  }
  Permissions::ShowNow({Localization::Get("game_name"), text, Localization::Get("ok"), ""});
  return false;
}

}  // namespace qv
