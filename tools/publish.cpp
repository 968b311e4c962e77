// publish CONTENT SERVER: lays out what the game downloads, from the built content, in the folder
// SERVER/qvpb/<version>/<platform>/Production. The folder Development beside it is a link to the same. What
// the game would not understand to the last word is refused, and the publication before stays as it is.

#include <fcntl.h>
#include <sys/file.h>

#include <cstdio>
#include <map>
#include <nlohmann/json.hpp>
#include <set>

#include "app/updates/RemoteChanges.h"
#include "app/updates/WholeContent.h"
#include "core/GameNames.h"
#include "core/files/TryGetValue.h"
#include "core/texts/Localization.h"
#include "data/config/DataConf.h"
#include "data/layout/BoardInfo.h"
#include "data/levels/LevelDataController.h"
#include "debug/content/ContentCheck.h"
#include "platform/base/SmallLetters.h"
#include "platform/content/ContentFolder.h"
#include "platform/content/PackBundles.h"
#include "platform/describe/Describe.h"
#include "platform/describe/EnumNames.h"
#include "platform/describe/ParseJson.h"
#include "platform/services/ContentServer.h"
#include "platform/services/RemoteResources.h"
#include "platform/sound/Mixer.h"
#include "platform/storage/Codes.h"
#include "platform/storage/Files.h"
#include "platform/storage/Zip.h"
#include "platform/text/Letters.h"
#include "startup/RegisterGame.h"

namespace qv {
namespace {

constexpr const char* CONFIGURATION = "Json/Configuration.json";
constexpr const char* INDEX = "Json/Levels.json";
constexpr const char* RESOURCES = "Pelmar/Resources.json";
constexpr const char* VERSION_OF_TEXTS = "Localization/TranslationVersion.txt";

std::string TextOf(const std::string& path) { return ReadContent(path).value_or(""); }

// The layouts of "Drennos Level 0" are packed into drennosLevel0Levels.zip.
std::string PathOfPack(std::string chapter) {
  std::erase(chapter, ' ');
  return "levels/" + SmallLetters(chapter.substr(0, 1)) + chapter.substr(1) + "Levels.zip";
}

// ---- What the game would not understand ----

// Players' games are lenient: a misspelled price would reach them as no price at all. Whoever knows more of
// such a record looks at it while the reading still knows its file.
template <Described T>
bool IsUnderstood(const std::string& text, const std::string& source,
                  const std::function<void(const T&, Reading&)>& look = {}) {
  Reading reading(source);
  Json json;
  T record;
  if (!ParseJson(text, json, reading) || !ReadRecord(json, record, reading)) return false;
  if (look) look(record, reading);
  return reading.WentWell();
}

bool AreBoardsUnderstood(const std::string& chapter) {
  const std::optional<Zip> pack = Zip::Open(TextOf(PathOfPack(chapter)), PathOfPack(chapter));
  return pack && std::ranges::all_of(pack->Entries(), [&](const std::string& level) {
           const std::string source = "levels/" + chapter + "/" + level;
           return IsUnderstood<layout::LevelInfo>(pack->Read(level).value_or(""), source);
         });
}

// Anything else reads as damaged letters, of which only the first is worth a word.
void ExpectUtf8(std::string_view text, Reading& reading) {
  for (std::size_t place = 0, letter = 0; place < text.size(); letter = place) {
    if (NextLetter(text, place) != 0xFFFD) continue;
    const std::string line = Format("line {}", std::ranges::count(text.substr(0, letter), '\n') + 1);
    const Reading::Step step(reading, line);
    return reading.Complain("this is not written in UTF-8");
  }
}

// All files are one table for the game, with the languages of the first.
bool AreTextsUnderstood() {
  if (!ReadVersion(TextOf(VERSION_OF_TEXTS))) {
    LogError("{}: a whole number was expected here", VERSION_OF_TEXTS);
    return false;
  }
  std::vector<std::string> languages;
  std::map<std::string, std::string> owners;  // of the keys
  bool areUnderstood = true;
  for (const std::string& file : ListContent("Localization")) {
    if (!SmallLetters(file).ends_with(".csv")) continue;
    if (!file.ends_with(".csv")) LogError("{}: texts are only read from files that end in .csv", file);
    Reading reading(file);
    TranslationTable own;
    own.Read(TextOf(file), reading);
    ExpectUtf8(TextOf(file), reading);
    for (const std::string& language : own.Languages())
      if (!EnumNamed<ForceLanguagesEnum>(language)) reading.Complain("there is no language \"{}\"", language);
    if (reading.WentWell() && languages.empty()) languages = own.Languages();
    if (reading.WentWell() && own.Languages() != languages)
      reading.Complain("the files before it have other languages");
    for (const std::string& key : own.Keys()) {
      const auto [owner, isNew] = owners.emplace(key, file);
      if (isNew) continue;
      reading.Complain("\"{}\" stands in {} too", key, owner->second);
      break;  // a copy has them all
    }
    areUnderstood &= reading.WentWell();
  }
  return areUnderstood;
}

// The sales of which a game of this version is told, and their files.
void FollowSales(const RemoteChanges& changes, Reading& reading) {
  std::vector<std::pair<std::string, RemoteSale>> others;  // by the uid that stands in the file
  for (const auto& promotion : changes.promotions) {
    const Reading::Step step(reading, promotion.name);
    const std::optional<RemoteSale> sale = RemoteSale::Read(promotion, reading);
    if (!sale) continue;
    if (sale->to <= sale->from) reading.Complain("it ends before it begins");
    const std::string file = GameNames::PROMOTION_FOLDER_ONLINE + promotion.name + "/" + sale->file;
    if (!ReadContent(file)) reading.Complain("there is no {}", file);
    const std::string uid = TryGetValue(ParseJsonOrNull(TextOf(file)), "uid", std::string());
    for (const auto& [known, other] : others)
      if (!uid.empty() && uid == known && sale->from < other.to && other.from < sale->to)
        reading.Complain("{} has the uid of another sale at that time, \"{}\"", file, uid);
    others.emplace_back(uid, *sale);
  }
}

// These are no records of a class. A slip in them would leave the game a dark window, or without letters.
template <typename Follow>
bool IsSettingUnderstood(const std::string& file, const Follow& follow) {
  Reading reading(file);
  reading.isSilent = true;
  Json json;
  if (ParseJson(TextOf(file), json, reading)) follow(json, reading);
  // The parser quotes what it read last, which may be a secret.
  for (const std::string& fault : reading.Problems())
    LogError("{}", fault.substr(0, fault.find("; last read")));
  return reading.WentWell();
}

void FollowAddresses(const Json& addresses, Reading& reading) {
  if (!addresses.contains("contentServer")) reading.Complain("there is no \"contentServer\"");
  for (const auto& [name, address] : addresses.items())
    if (!address.is_string()) reading.Complain("\"{}\" must be a text", name);
}

void FollowFonts(const Json& fonts, Reading& reading) {
  if (!fonts.contains(Json::json_pointer("/usual/files"))) reading.Complain("there is no \"usual/files\"");
}

// A game of any other version would pass over every sale there will ever be.
bool IsVersionUnderstood() {
  if (RemoteChanges::CanBeMeantFor(GameVersion())) return true;
  LogError("BundleVersion.txt: a version such as 1_0_0 was expected here, not \"{}\"", GameVersion());
  return false;
}

// What the marketing service tells the game.
bool AreResourcesUnderstood() {
  Reading reading(RESOURCES);
  reading.isSilent = true;
  const auto resources = RemoteResources::Read(TextOf(RESOURCES), reading);
  // Some are meant for games to come or gone by, so the lowest version of each is asked.
  if (resources)
    for (const auto& resource : *resources)
      FollowSales(RemoteChanges::Collect(*resources, resource.TextOf("minVersion"), reading), reading);
  // Most faults are found for several versions.
  for (const std::string& fault : std::set(reading.Problems().begin(), reading.Problems().end()))
    LogError("{}", fault);
  return reading.WentWell();
}

bool IsAllUnderstood() {
  // The game passes over what it does not understand, with a line in the log. Here each of them is a refusal.
  bool isSound = true;
  const int listening =
      Log::Listen([&](LogKind kind, const std::string&) { isSound &= kind != LogKind::FAILURE; });
  const ContentCheck content;
  content.LoadEverything();
  const std::string text = TextOf(CONFIGURATION), index = TextOf(INDEX);
  std::optional<DataConf> configuration;
  const auto followNames = [&](const auto& record, Reading& reading) {
    if (configuration) content.Follow(record, *configuration, reading);
  };
  const auto keep = [&](const DataConf& read, Reading& reading) {
    content.Follow(read, reading);
    configuration = read;
  };
  const bool isEach[] = {
      IsUnderstood<DataConf>(text, CONFIGURATION, keep) && ReadWholeConfiguration(text, CONFIGURATION),
      IsUnderstood<LevelsJson>(index, INDEX, followNames) && ReadWholeIndex(index, INDEX),
      std::ranges::all_of(LevelDataController::GetChapterNames(LevelDataController::GetChaptersObject()),
                          AreBoardsUnderstood),
      AreTextsUnderstood() && CountMissingTexts(Localization::BuiltInText()),
      IsSettingUnderstood("services.json", FollowAddresses),
      IsSettingUnderstood("fonts.json", FollowFonts),
      Mixer().Load(TextOf("mixer.json"), "mixer.json"),
      IsVersionUnderstood(),
      AreResourcesUnderstood(),
      std::ranges::all_of(ListContent("Promotion"), [&](const std::string& file) {
        return IsUnderstood<PelmarPromotion>(TextOf(file), file, followNames);
      })};
  Log::StopListening(listening);
  return isSound && std::ranges::all_of(isEach, std::identity());
}

// ---- What is laid out ----

// Games take only what has a higher version. So the server's folder notes the highest yet, and what was first
// published under it: whatever differs from that stays unseen.
void CompareWithVersions(const Files& top, const Files& server) {
  constexpr const char* NOTES = "versions.json";
  Json notes = ParseJsonOrNull(top.Read(NOTES).value_or("{}"));
  if (!notes.is_object()) notes = Json::object();
  const auto compare = [&](const std::string& what, int version, const std::string& whereToRaiseIt,
                           const std::vector<std::string>& files) {
    std::string all;
    for (const std::string& file : files) all += server.Read(file).value_or("");
    const Json present{{"version", version}, {"content", ToHex(HashOf(Hash::SHA256, all))}};
    Json& noted = notes[what];
    const int highest = noted.is_object() ? noted.value("version", 0) : 0;
    if (version > highest)
      noted = present;
    else if (noted != present)
      LogWarning("{} have changed: players get them only with a higher version in {} than {}", what,
                 whereToRaiseIt, highest);
  };
  const std::string texts = GameNames::TRANSLATION_FOLDER_ONLINE;
  std::vector<std::string> levels = server.List(GameNames::LEVELS_FOLDER_ONLINE);
  levels.push_back("Json/Levels.json");
  compare("The prices and settings", DataConf::LoadOwn()->version, "content/Json/Configuration.json",
          {"Json/Configuration.json"});
  compare("The levels", LevelDataController::Version(LevelDataController::GetChaptersObject()),
          "content/levels/chapters.json", levels);
  compare("The texts", std::atoi(server.Read(texts + "TranslationVersion.txt").value_or("").c_str()),
          "content/Localization/TranslationVersion.txt", {texts + "translations.csv"});

  // These come with the game: an older one has the old form of what has changed, but nothing that is new.
  const std::vector<std::string> templates = ListContent("templates/board");
  Json& known = notes["What levels can use in " + GameVersion()];
  if (!known.is_array()) known = templates;
  for (const std::string& name : templates)
    if (std::ranges::count(known, Json(name)) == 0)
      LogWarning("{} is new: a level with it needs a higher version in content/BundleVersion.txt than {}",
                 name, GameVersion());
  // So do the prices for money.
  const Json prices = ParseJsonOrNull(TextOf("billing.json"));
  Json& sold = notes["What costs money in " + GameVersion()];
  if (sold.is_null()) sold = prices;
  if (sold != prices)
    LogWarning(
        "content/billing.json has changed: players get it only with a higher version in "
        "content/BundleVersion.txt than {}",
        GameVersion());
  top.Write(NOTES, notes.dump(2));
}

bool Copy(const std::string& path, const Files& server, const std::string& name) {
  const std::optional<std::string> content = ReadContent(path);
  if (!content) LogError("There is no {}", path);
  return content && server.WriteQuickly(name, *content);
}

bool CopyFolder(const std::string& folder, const Files& server) {
  return std::ranges::all_of(ListContent(folder),
                             [&](const std::string& file) { return Copy(file, server, file); });
}

// The table says its version, too: a proxy may hand out the older one with the new number.
bool PublishTexts(const Files& server) {
  const std::string folder = GameNames::TRANSLATION_FOLDER_ONLINE;
  const std::string version =
      Format("{},,{}\n", GameNames::TRANSLATION_VERSION_KEY, Trimmed(TextOf(VERSION_OF_TEXTS)));
  return Copy(VERSION_OF_TEXTS, server, folder + "TranslationVersion.txt") &&
         server.WriteQuickly(folder + "translations.csv", Localization::BuiltInText() + version);
}

// Every pack has the version of the index.
bool PublishLevels(const Files& server) {
  const Json index = LevelDataController::GetChaptersObject();
  return std::ranges::all_of(LevelDataController::GetChapterNames(index), [&](std::string chapter) {
    const std::string pack = PathOfPack(chapter);
    std::erase(chapter, ' ');
    const std::string folder = GameNames::LEVELS_FOLDER_ONLINE + chapter + "/";
    return Copy(pack, server, folder + chapter + GameNames::ZIP_EXTENSION) &&
           server.WriteQuickly(folder + "Version.txt", ToText(LevelDataController::Version(index)));
  });
}

// Whatever is loaded is known by its path from then on, so no two files may have the same.
bool ArePathsUnique(const Files& bundles) {
  std::map<std::string, std::string> owners;
  bool areUnique = true;
  for (const BundleManifest::Entry& bundle : ListBundles(bundles).value_or(BundleManifest()).bundles) {
    for (const std::string& file : ListContent(bundles, bundle.name)) {
      const std::string path = file.substr(bundle.name.size() + 1);
      const auto [owner, isNew] = owners.emplace(path, bundle.name);
      if (path == "bundle.json" || (isNew && !ReadContent(path))) continue;
      LogError("{} of the bundle \"{}\" stands in {} too", path, bundle.name,
               isNew ? "the game" : owner->second);
      areUnique = false;
      break;  // a copy has them all
    }
  }
  return areUnique;
}

constexpr const char* PRESENT = "Production";
constexpr const char* NEXT = "Production.next";
constexpr const char* FORMER = "Production.former";

// To swap both folders is a single step, so players always find a whole publication. Some disks cannot do it:
// there, and the first time, the place is empty for a moment.
bool PutInPlace(const Files& platform) {
  const std::filesystem::path present = platform.Folder() / PRESENT, next = platform.Folder() / NEXT;
  if (renameat2(AT_FDCWD, next.c_str(), AT_FDCWD, present.c_str(), RENAME_EXCHANGE) == 0) return true;
  std::error_code ignored;
  platform.Remove(FORMER);
  std::filesystem::rename(present, platform.Folder() / FORMER, ignored);
  return platform.Remove(PRESENT) && platform.Move(NEXT, PRESENT);
}

bool LayOut(const Files& server) {
  const Files bundles(ContentFile("bundles"));
  return ArePathsUnique(bundles) && CopyFolder("Json", server) && CopyFolder("Pelmar", server) &&
         CopyFolder("Promotion", server) && PublishTexts(server) && PublishLevels(server) &&
         PackBundles(bundles, Files(server.Folder() / GameNames::BUNDLES_FOLDER_ONLINE), PLATFORM_NAME);
}

bool Publish(const std::filesystem::path& top) {
  const Files platform(top / "qvpb" / GameVersion() / PLATFORM_NAME);
  if (!IsAllUnderstood() || !platform.MakeFolder("")) return false;
  // Whoever publishes at the same time waits until this run has ended.
  flock(open(platform.Folder().c_str(), O_RDONLY | O_CLOEXEC), LOCK_EX);
  // One that was killed may have left something there.
  const bool isPublished =
      platform.Remove(NEXT) && LayOut(Files(platform.Folder() / NEXT)) && PutInPlace(platform);
  platform.Remove(NEXT);
  if (!isPublished) return false;
  platform.Remove(FORMER);
  CompareWithVersions(Files(top), Files(platform.Folder() / PRESENT));

  const std::filesystem::path trials = platform.Folder() / "Development";
  std::error_code error;
  if (!std::filesystem::is_symlink(trials, error) && platform.Remove("Development"))
    std::filesystem::create_directory_symlink(PRESENT, trials, error);
  if (error) LogError("Cannot make the folder Development: {}", error.message());
  return !error;
}

}  // namespace
}  // namespace qv

int main(int count, char** arguments) {
  if (count != 3) {
    qv::LogError("usage: publish CONTENT SERVER");
    return 2;
  }
  qv::Log::printFrom = qv::LogKind::WARNING;  // whatever the game notes is no news of the publication
  qv::SetContentFolder(arguments[1]);
  qv::RegisterGame();
  return qv::Publish(arguments[2]) ? 0 : 1;
}
