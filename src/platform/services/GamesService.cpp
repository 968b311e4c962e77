/*
 * Keeps a player's achievements and saved games as files in one folder. Requests are written as
 * functions of that folder, wrapped by Served, which makes them fail when signed out or offline,
 * and run beside the game through Ask or AskFor. Authenticate has to succeed first. Open hands out
 * a revision, a hash of the bytes, which Commit and Quarantine later compare with the file to
 * notice that it has changed.
 */
#include "platform/services/GamesService.h"

#include <nlohmann/json.hpp>

#include "platform/draw/Picture.h"
#include "platform/services/Connection.h"
#include "platform/services/ServiceSettings.h"
#include "platform/storage/Codes.h"
#include "platform/storage/Files.h"
#include "platform/storage/KeptRecord.h"

namespace qv {

namespace {

constexpr const char* ACHIEVEMENTS_FILE = "achievements.json";

std::string SavedGameFile(const std::string& name) { return "SavedGames/" + name; }

double NumberIn(const Json& record, const std::string& key) {
  const auto value = record.find(key);
  return value != record.end() && value->is_number() ? value->get<double>() : 0;
}

// Nothing means that the game can't be read now, while an empty revision means that there is none
// yet. Commit refuses the first and accepts the second.
std::optional<GamesService::SavedGame> Find(const Files& folder, const std::string& name) {
  const std::string file = SavedGameFile(name);
  const auto path = folder.PathOf(file);
  if (!path) return std::nullopt;
  std::error_code failure;
  // Counts as missing only if the check itself worked, so that a folder that can't be reached
  // isn't mistaken for a new game.
  if (!std::filesystem::exists(*path, failure) && !failure) return GamesService::SavedGame{name, "", 0};
  const auto bytes = folder.Read(file);
  const auto record = ReadKeptRecord(folder, file + ".json", Json::object());
  if (!bytes || !record) return std::nullopt;
  return GamesService::SavedGame{name, GamesService::RevisionOf(*bytes), NumberIn(*record, "playedTime")};
}

void KeepCover(const Files& folder, const std::string& file, const Picture& cover) {
  // The cover is written under another name first, so that an interrupted save leaves the old one
  // whole.
  const std::string unfinished = file + ".new";
  cover.Save(folder.PathOf(unfinished).value().string());
  folder.Move(unfinished, file);
}

}  // namespace

Files GamesService::Folder() const {
  return Files(Files::Data().Folder() / world.Get<ServiceSettings>().Get("gamesFolder"));
}

// Returns a function that calls `work` with the service's folder. That function fails if the player is signed
// out or offline, or has no folder.
template <class WorkInFolder>
auto GamesService::Served(WorkInFolder work) const {
  // Taken now, because the returned function runs on the worker and must not touch the world.
  // Signing out afterwards doesn't stop a request that was already made.
  const bool isServing = isAuthenticated && world.Get<Connection>().CanReach();
  return [work, isServing, folder = Folder()]() -> std::invoke_result_t<WorkInFolder, const Files&> {
    if (!isServing || !folder.FolderExists("")) return {};
    return work(folder);
  };
}

void GamesService::Authenticate(Owner* caller, Answer answer) {
  const bool isOpen =
      !world.Get<ServiceSettings>().Get("gamesFolder").empty() && world.Get<Connection>().CanReach();
  const auto enter = [isOpen, folder = Folder()] {
    std::error_code ignored;
    if (isOpen) std::filesystem::create_directories(folder.Folder(), ignored);
    return isOpen && folder.FolderExists("");
  };
  // The flag follows the latest attempt, so a repeated sign-in that fails also signs the player
  // out.
  Ask(caller, enter, [=, this](bool succeeded) {
    isAuthenticated = succeeded;
    answer(succeeded);
  });
}

void GamesService::ReportProgress(Owner* caller, std::string id, double percent, Answer answer) {
  const auto note = [=](const Files& folder) {
    std::optional<Json> progress = ReadKeptRecord(folder, ACHIEVEMENTS_FILE, Json::object());
    if (!progress) return false;
    // With 60 stored, a report of 40 succeeds and changes nothing. An unknown achievement counts
    // as 0.
    if (NumberIn(*progress, id) >= percent) return true;
    (*progress)[id] = percent;
    return folder.Write(ACHIEVEMENTS_FILE, progress->dump(2));
  };
  Ask(caller, Served(note), std::move(answer));
}

void GamesService::IsUnlocked(Owner* caller, std::string id, Answer answer) {
  const auto look = [=](const Files& folder) {
    const std::optional<Json> progress = ReadKeptRecord(folder, ACHIEVEMENTS_FILE, Json::object());
    return progress && NumberIn(*progress, id) >= 100;
  };
  Ask(caller, Served(look), std::move(answer));
}

std::string GamesService::RevisionOf(std::string_view bytes) { return ToHex(HashOf(Hash::SHA256, bytes)); }

void GamesService::Open(Owner* caller, std::string name, Reply<SavedGame> reply) {
  const auto find = [=](const Files& folder) { return Find(folder, name); };
  AskFor<SavedGame>(caller, Served(find), std::move(reply));
}

void GamesService::Read(Owner* caller, SavedGame game, Reply<std::string> reply) {
  const auto read = [=](const Files& folder) { return folder.Read(SavedGameFile(game.name)); };
  AskFor<std::string>(caller, Served(read), std::move(reply));
}

void GamesService::Commit(Owner* caller, SavedGame game, Metadata metadata, std::string bytes,
                          Answer answer) {
  // Compressing a picture takes as long as several frames, and later requests have to wait, so the same
  // picture is never compressed twice in a row.
  if (std::exchange(lastCover, metadata.cover) == metadata.cover) metadata.cover.reset();
  const auto write = [=](const Files& folder) {
    const auto present = Find(folder, game.name);
    if (!present) return false;
    // If the stored game has changed since Open, the new one is refused only when it was played
    // for less time: against a stored 500 seconds, 400 fails, but 500 or 600 overwrites.
    if (present->revision != game.revision && present->playedTime > metadata.playedTime) return false;
    const std::string file = SavedGameFile(game.name);
    if (!folder.Write(file, bytes)) return false;
    const Json record{{"playedTime", metadata.playedTime}, {"description", metadata.description}};
    // The bytes are stored by now, so the answer is success whatever becomes of the description
    // and the cover.
    folder.Write(file + ".json", record.dump(2));
    if (metadata.cover)
      CatchAndLog("the cover of a saved game", [&] { KeepCover(folder, file + ".png", *metadata.cover); });
    return true;
  };
  Ask(caller, Served(write), std::move(answer));
}

void GamesService::Quarantine(Owner* caller, SavedGame game, Answer answer) {
  const auto putAway = [=](const Files& folder) {
    const auto present = Find(folder, game.name);
    // Unlike in Commit, playing time doesn't matter here: if the bytes have changed since Open,
    // the file stays in place.
    return present && present->revision == game.revision && folder.Quarantine(SavedGameFile(game.name));
  };
  Ask(caller, Served(putAway), std::move(answer));
}

void GamesService::Delete(SavedGame game) {
  // The cover's file is removed too, so a later Commit with the same picture has to write it
  // again.
  lastCover.reset();
  const auto remove = [file = SavedGameFile(game.name)](const Files& folder) {
    // Stops at the first failure, so if the bytes can't be removed, their record and cover stay
    // with them.
    return folder.Remove(file) && folder.Remove(file + ".json") && folder.Remove(file + ".png");
  };
  Ask(nullptr, Served(remove), {});
}

}  // namespace qv
