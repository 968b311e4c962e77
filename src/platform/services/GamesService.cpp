#include "platform/services/GamesService.h"

#include <nlohmann/json.hpp>

#include "platform/describe/ParseJson.h"
#include "platform/draw/Picture.h"
#include "platform/services/Connection.h"
#include "platform/services/ServiceSettings.h"
#include "platform/storage/Codes.h"
#include "platform/storage/Files.h"

namespace qv {

namespace {

constexpr const char* ACHIEVEMENTS_FILE = "achievements.json";

std::string SavedGameFile(const std::string& name) { return "SavedGames/" + name; }

// An empty record for a file that is missing or damaged.
Json RecordIn(const Files& folder, const std::string& file) {
  const std::optional<std::string> text = folder.Read(file);
  if (!text) return Json::object();
  Json record = ParseJsonOrNull(*text);
  if (record.is_object()) return record;
  folder.SetAside(file);
  return Json::object();
}

double NumberIn(const Json& record, const std::string& key) {
  const auto value = record.find(key);
  return value != record.end() && value->is_number() ? value->get<double>() : 0;
}

}  // namespace

template <class Result>
void GamesService::AskFor(Owner* asker, std::function<std::optional<Result>()> work, Reply<Result> reply) {
  const auto result = std::make_shared<std::optional<Result>>();
  Ask(
      asker, [=, this] { return IsServing() && (*result = work()).has_value(); },
      [=](bool succeeded) { reply(succeeded ? *result : std::nullopt); });
}

Files GamesService::Folder() const {
  return Files(Files::Data().Folder() / world.Get<ServiceSettings>().Get("gamesFolder"));
}

bool GamesService::IsServing() const {
  std::error_code ignored;
  return isAuthenticated && world.Get<Connection>().CanReach() &&
         std::filesystem::is_directory(Folder().Folder(), ignored);
}

void GamesService::Authenticate(Owner* asker, Answer answer) {
  const auto signIn = [this, isHeard = conduct == ANSWERS] {
    if (world.Get<ServiceSettings>().Get("gamesFolder").empty()) return false;
    std::error_code ignored;
    std::filesystem::create_directories(Folder().Folder(), ignored);
    isAuthenticated = isHeard;
    return isAuthenticated = IsServing();
  };
  Ask(asker, signIn, std::move(answer));
}

void GamesService::ReportProgress(Owner* asker, std::string id, double percent, Answer answer) {
  const auto note = [=, this] {
    if (!IsServing()) return false;
    Json progress = RecordIn(Folder(), ACHIEVEMENTS_FILE);
    progress[id] = std::max(percent, NumberIn(progress, id));
    return Folder().Write(ACHIEVEMENTS_FILE, progress.dump(2));
  };
  Ask(asker, note, std::move(answer));
}

bool GamesService::IsUnlocked(const std::string& id) const {
  return isAuthenticated && NumberIn(RecordIn(Folder(), ACHIEVEMENTS_FILE), id) >= 100;
}

std::string GamesService::RevisionOf(std::string_view bytes) { return ToHex(HashOf(Hash::SHA256, bytes)); }

std::optional<GamesService::SavedGame> GamesService::Find(const std::string& name) const {
  const Files folder = Folder();
  const std::string file = SavedGameFile(name);
  const auto path = folder.PathOf(file);
  if (!path) return std::nullopt;
  std::error_code failure;
  if (!std::filesystem::exists(*path, failure) && !failure) return SavedGame{name, "", 0};
  const auto bytes = folder.Read(file);
  if (!bytes) return std::nullopt;
  return SavedGame{name, RevisionOf(*bytes), NumberIn(RecordIn(folder, file + ".json"), "playedTime")};
}

void GamesService::Open(Owner* asker, std::string name, Reply<SavedGame> reply) {
  const auto find = [=, this] { return Find(name); };
  AskFor<SavedGame>(asker, find, std::move(reply));
}

void GamesService::Read(Owner* asker, SavedGame game, Reply<std::string> reply) {
  const auto read = [=, this] { return Folder().Read(SavedGameFile(game.name)); };
  AskFor<std::string>(asker, read, std::move(reply));
}

void GamesService::Commit(Owner* asker, SavedGame game, Metadata metadata, std::string bytes, Answer answer) {
  const auto write = [=, this] {
    const auto present = IsServing() ? Find(game.name) : std::nullopt;
    if (!present) return false;
    if (present->revision != game.revision && present->playedTime > metadata.playedTime) return false;
    const std::string file = SavedGameFile(game.name);
    if (!Folder().Write(file, bytes)) return false;
    const Json record{{"playedTime", metadata.playedTime}, {"description", metadata.description}};
    Folder().Write(file + ".json", record.dump(2));
    KeepCover(file + ".png", metadata.cover);
    return true;
  };
  Ask(asker, write, std::move(answer));
}

// Packing a picture takes several frames' time, so another thread does it; meanwhile newer ones are passed
// over.
void GamesService::KeepCover(const std::string& file, std::shared_ptr<const Picture> cover) {
  if (!cover || cover == keptCover) return;
  if (coverWriting.valid()) {
    if (coverWriting.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    Contain("the cover of a saved game", [this] { coverWriting.get(); });
  }
  keptCover = cover;
  coverWriting = std::async(std::launch::async, [cover, path = Folder().PathOf(file).value().string()] {
    cover->Save(path + ".new");
    std::filesystem::rename(path + ".new", path);
  });
}

void GamesService::Delete(SavedGame game) {
  const auto remove = [this, file = SavedGameFile(game.name)] {
    keptCover.reset();
    return IsServing() && Folder().Remove(file) && Folder().Remove(file + ".json") &&
           Folder().Remove(file + ".png");
  };
  Ask(nullptr, remove, {});
}

}  // namespace qv
