// publish CONTENT SERVER: lays out what the game downloads, from the built content, in the folder
// SERVER/qvpb/<version>/<platform>/Production. The folder Development beside it is a link to the same. What
// the game would not understand to the last word is refused.

#include <nlohmann/json.hpp>

#include "app/updates/WholeContent.h"
#include "characters/lists/RegisterLists.h"
#include "core/GameNames.h"
#include "core/texts/Localization.h"
#include "data/RegisterData.h"
#include "data/config/DataConf.h"
#include "data/layout/BoardInfo.h"
#include "data/levels/LevelDataController.h"
#include "platform/base/SmallLetters.h"
#include "platform/content/ContentFolder.h"
#include "platform/content/PackBundles.h"
#include "platform/describe/Describe.h"
#include "platform/describe/ParseJson.h"
#include "platform/describe/RegisterPlatform.h"
#include "platform/services/ContentServer.h"
#include "platform/storage/Codes.h"
#include "platform/storage/Files.h"
#include "platform/storage/Zip.h"

namespace qv {
namespace {

constexpr const char* CONFIGURATION = "Json/Configuration.json";
constexpr const char* INDEX = "Json/Levels.json";
constexpr const char* VERSION_OF_TEXTS = "Localization/TranslationVersion.txt";

std::string TextOf(const std::string& path) { return ReadContent(path).value_or(""); }

// The layouts of "Drennos Level 0" are packed into drennosLevel0Levels.zip.
std::string PackOf(std::string chapter) {
  std::erase(chapter, ' ');
  return "levels/" + SmallLetters(chapter.substr(0, 1)) + chapter.substr(1) + "Levels.zip";
}

// ---- What the game would not understand ----

// Players' games are lenient: a misspelled price would reach them as no price at all.
template <Described T>
bool IsUnderstood(const std::string& text, const std::string& source) {
  Reading reading(source);
  Json json;
  T record;
  return ParseJson(text, json, reading) && ReadRecord(json, record, reading);
}

bool AreBoardsUnderstood(const std::string& chapter) {
  const std::optional<Zip> pack = Zip::Open(TextOf(PackOf(chapter)), PackOf(chapter));
  return pack && std::ranges::all_of(pack->Entries(), [&](const std::string& level) {
           const std::string source = "levels/" + chapter + "/" + level;
           return IsUnderstood<layout::LevelInfo>(pack->Read(level).value_or(""), source);
         });
}

// All files are one table for the game, with the languages of the first.
bool AreTextsUnderstood() {
  if (!ReadVersion(TextOf(VERSION_OF_TEXTS))) {
    LogError("{}: a whole number was expected here", VERSION_OF_TEXTS);
    return false;
  }
  TranslationTable all;
  all.Read(Localization::BuiltInText());
  return std::ranges::all_of(ListContent("Localization"), [&](const std::string& file) {
    if (!file.ends_with(".csv")) return true;
    Reading reading(file);
    TranslationTable own;
    own.Read(TextOf(file), reading);
    if (own.Languages() != all.Languages()) reading.Complain("the files before it have other languages");
    return reading.WentWell();
  });
}

bool IsAllUnderstood() {
  const std::string configuration = TextOf(CONFIGURATION), index = TextOf(INDEX);
  const bool isEach[] = {
      IsUnderstood<DataConf>(configuration, CONFIGURATION) &&
          ReadWholeConfiguration(configuration, CONFIGURATION),
      IsUnderstood<LevelsJson>(index, INDEX) && ReadWholeIndex(index, INDEX),
      std::ranges::all_of(LevelDataController::GetChapterNames(LevelDataController::GetChaptersObject()),
                          AreBoardsUnderstood),
      AreTextsUnderstood() && CountMissingTexts(Localization::BuiltInText()),
      std::ranges::all_of(ListContent("Promotion"), [](const std::string& file) {
        return IsUnderstood<PelmarPromotion>(TextOf(file), file);
      })};
  return std::ranges::all_of(isEach, std::identity());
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
      LogWarning("{} are not those of version {}: whoever has that gets them only with a higher one in {}",
                 what, highest, whereToRaiseIt);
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
    const std::string pack = PackOf(chapter);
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
    for (const std::string& file : bundles.List(bundle.name)) {
      const std::string path = file.substr(bundle.name.size() + 1);
      const auto [owner, isNew] = owners.emplace(path, bundle.name);
      if (path == "bundle.json" || (isNew && !ReadContent(path))) continue;
      LogError("{} of the bundle \"{}\" stands in {} too", path, bundle.name,
               isNew ? "the game" : owner->second);
      areUnique = false;
    }
  }
  return areUnique;
}

bool Publish(const std::filesystem::path& top) {
  const Files platform(top / "qvpb" / GameVersion() / PLATFORM_NAME);
  const Files server(platform.Folder() / "Production");
  const Files bundles(ContentFile("bundles"));
  std::error_code error;
  const bool isLaidOut =
      IsAllUnderstood() && platform.Remove("Production") && platform.Remove("Development") &&
      CopyFolder("Json", server) && CopyFolder("Pelmar", server) && CopyFolder("Promotion", server) &&
      PublishTexts(server) && PublishLevels(server) && ArePathsUnique(bundles) &&
      PackBundles(bundles, Files(server.Folder() / GameNames::BUNDLES_FOLDER_ONLINE), PLATFORM_NAME);
  if (isLaidOut)
    std::filesystem::create_directory_symlink("Production", platform.Folder() / "Development", error);
  if (error) LogError("Cannot make the folder Development: {}", error.message());
  if (isLaidOut) CompareWithVersions(Files(top), server);
  return isLaidOut && !error;
}

}  // namespace
}  // namespace qv

int main(int count, char** arguments) {
  if (count != 3) {
    qv::LogError("usage: publish CONTENT SERVER");
    return 2;
  }
  qv::SetContentFolder(arguments[1]);
  qv::RegisterPlatform();
  qv::RegisterData();
  qv::RegisterLists();
  return qv::Publish(arguments[2]) ? 0 : 1;
}
