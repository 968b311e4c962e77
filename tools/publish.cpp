// publish CONTENT SERVER: creates the files that the game downloads from the built content, in the folder
// SERVER/qvpb/<version>/<platform>/Production. The folder Development beside it is a link to Production. If
// the game could not read any part of the content correctly, nothing is published and the previous
// publication stays.

#include <fcntl.h>
#include <sys/file.h>

#include <cstdio>
#include <map>
#include <nlohmann/json.hpp>
#include <set>

#include "app/updates/RemoteChanges.h"
#include "app/updates/WholeContent.h"
#include "board/AbstractTile.h"
#include "board/Match3BoardPiece.h"
#include "board/layout/LayoutTemplates.h"
#include "core/GameNames.h"
#include "core/files/TryGetValue.h"
#include "core/texts/Localization.h"
#include "data/config/DataConf.h"
#include "data/layout/BoardInfo.h"
#include "data/levels/LevelDataController.h"
#include "debug/content/ContentCheck.h"
#include "platform/base/ToLower.h"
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

// Returns the path of the archive with a chapter's layouts: levels/drennosLevel0Levels.zip for "Drennos Level
// 0".
std::string PathOfPack(std::string chapter) {
  std::erase(chapter, ' ');
  return "levels/" + ToLower(chapter.substr(0, 1)) + chapter.substr(1) + "Levels.zip";
}

// ---- Validation ----

// Checks that a record can be read without errors. Released games are lenient, so they would treat a
// misspelled price like a missing one. `look` can make further checks, whose messages then include the file's
// name.
template <Described T>
bool IsValidRecord(const std::string& text, const std::string& source,
                   const std::function<void(const T&, Reading&)>& look = {}) {
  Reading reading(source);
  Json json;
  T record;
  if (!ParseJson(text, json, reading) || !ReadRecord(json, record, reading)) return false;
  if (look) look(record, reading);
  return reading.Succeeded();
}

// Reports values that the piece or tile does not have, because the game would ignore them.
template <class Owner>
void CheckProperties(const std::string& name, const layout::PropertiesInfo& values, Reading& reading) {
  const SceneObject* model = layout::GetPrefabByName(name);
  const Owner* owner = model ? model->Find<Owner>() : nullptr;
  if (!owner) return;
  for (const layout::PropertyInfo& value : values.Properties)
    if (value.ValueType != layout::PropertyInfo::MAGNETPRIORITY && !owner->Info().Field(value.Name) &&
        !owner->Info().Property(value.Name))
      reading.ReportProblem("{} has no value \"{}\"", name, value.Name);
}

void CheckCells(const layout::LevelInfo& level, Reading& reading) {
  int number = 0;
  for (const layout::BoardInfo& board : level.boards) {
    ++number;
    for (int row = 0; row < board.NumRows; ++row)
      for (int column = 0; column < board.NumCols; ++column) {
        const std::string place = Format("board {}, row {}, column {}", number, row + 1, column + 1);
        const Reading::Step step(reading, place);
        const layout::CellInfo& cell = board.CellAt(row, column);
        CheckProperties<Match3BoardPiece>(cell.BoardPiece.Id, cell.BoardPiece.Properties, reading);
        if (cell.Tile.IsFixed()) CheckProperties<AbstractTile>(cell.Tile.Id, cell.Tile.Properties, reading);
        if (!reading.Succeeded()) return;  // other cells with the same sign would be reported as well
      }
  }
}

bool AreBoardsValid(const std::string& chapter) {
  const std::optional<Zip> pack = Zip::Open(TextOf(PathOfPack(chapter)), PathOfPack(chapter));
  return pack && std::ranges::all_of(pack->Entries(), [&](const std::string& level) {
           const std::string source = "levels/" + chapter + "/" + level;
           return IsValidRecord<layout::LevelInfo>(pack->Read(level).value_or(""), source, CheckCells);
         });
}

// Reports text that is not in UTF-8, which would be read as invalid characters. One message per file is
// enough.
void ExpectUtf8(std::string_view text, Reading& reading) {
  for (std::size_t place = 0, letter = 0; place < text.size(); letter = place) {
    if (NextLetter(text, place) != 0xFFFD) continue;
    const std::string line = Format("line {}", std::ranges::count(text.substr(0, letter), '\n') + 1);
    const Reading::Step step(reading, line);
    return reading.ReportProblem("invalid UTF-8");
  }
}

// Checks the texts. The game merges all files into one table, so they must have the same languages, and each
// key may only occur once.
bool AreTextsValid() {
  if (!ReadVersion(TextOf(VERSION_OF_TEXTS))) {
    LogError("{}: expected an integer", VERSION_OF_TEXTS);
    return false;
  }
  std::vector<std::string> languages;
  std::map<std::string, std::string> owners;  // the file that defines each key
  bool areValid = true;
  for (const std::string& file : ListContent("Localization")) {
    if (!ToLower(file).ends_with(".csv")) continue;
    if (!file.ends_with(".csv")) LogError("{}: the file extension must be .csv in lower case", file);
    Reading reading(file);
    TranslationTable own;
    own.Read(TextOf(file), reading);
    ExpectUtf8(TextOf(file), reading);
    for (const std::string& language : own.Languages())
      if (!EnumNamed<ForceLanguagesEnum>(language))
        reading.ReportProblem("unknown language \"{}\"", language);
    if (reading.Succeeded() && languages.empty()) languages = own.Languages();
    if (reading.Succeeded() && own.Languages() != languages)
      reading.ReportProblem("expected the same languages as in the previous files");
    for (const std::string& key : own.Keys()) {
      const auto [owner, isNew] = owners.emplace(key, file);
      if (isNew) continue;
      reading.ReportProblem("\"{}\" is already defined in {}", key, owner->second);
      break;  // in a copied file, all other keys would be reported as well
    }
    areValid &= reading.Succeeded();
  }
  return areValid;
}

// Checks the sales that are sent to games of this version, and their files.
void CheckSales(const RemoteChanges& changes, Reading& reading) {
  std::vector<std::pair<std::string, RemoteSale>> others;  // previous sales, with the uid from their files
  for (const auto& promotion : changes.promotions) {
    const Reading::Step step(reading, promotion.name);
    const std::optional<RemoteSale> sale = RemoteSale::Read(promotion, reading);
    if (!sale) continue;
    if (sale->to <= sale->from) reading.ReportProblem("\"to\" must be later than \"from\"");
    const std::string file = GameNames::PROMOTION_FOLDER_ONLINE + promotion.name + "/" + sale->file;
    if (!ReadContent(file)) reading.ReportProblem("{} not found", file);
    const std::string uid = TryGetValue(ParseJsonOrNull(TextOf(file)), "uid", std::string());
    for (const auto& [known, other] : others)
      if (!uid.empty() && uid == known && sale->from < other.to && other.from < sale->to)
        reading.ReportProblem("{} has the same uid as another sale at that time: \"{}\"", file, uid);
    others.emplace_back(uid, *sale);
  }
}

// Checks a settings file that is not described by a class. An error there would leave the game with a black
// window or without any text.
template <typename Check>
bool IsSettingsFileValid(const std::string& file, const Check& check) {
  Reading reading(file);
  reading.isSilent = true;
  Json json;
  if (ParseJson(TextOf(file), json, reading)) check(json, reading);
  // The parser's messages quote the text that was read last. Remove it, because it may be a secret.
  for (const std::string& fault : reading.Problems())
    LogError("{}", fault.substr(0, fault.find("; last read")));
  return reading.Succeeded();
}

void CheckAddresses(const Json& addresses, Reading& reading) {
  if (!addresses.contains("contentServer")) reading.ReportProblem("missing \"contentServer\"");
  for (const auto& [name, address] : addresses.items())
    if (!address.is_string()) reading.ReportProblem("\"{}\" must be a string", name);
}

void CheckFonts(const Json& fonts, Reading& reading) {
  if (!fonts.contains(Json::json_pointer("/usual/files"))) reading.ReportProblem("missing \"usual/files\"");
}

// Checks the format of the game's version. If it is wrong, the game ignores all sales.
bool IsVersionValid() {
  if (RemoteChanges::CanTarget(GameVersion())) return true;
  LogError("BundleVersion.txt: expected a version such as 1_0_0, got \"{}\"", GameVersion());
  return false;
}

// Checks the resources that the marketing service sends to the game.
bool AreResourcesValid(const std::optional<DataConf>& configuration) {
  Reading reading(RESOURCES);
  reading.isSilent = true;
  const auto resources = RemoteResources::Read(TextOf(RESOURCES), reading);
  // Some resources are meant for older or newer games, so check each with the lowest version that it
  // supports.
  if (resources)
    for (const auto& resource : *resources)
      CheckSales(RemoteChanges::Collect(*resources, resource.TextOf("minVersion"), reading), reading);
  // The resources can change the game's settings. If the game cannot read one of these values, it ignores all
  // of them.
  if (resources && configuration &&
      !DataConf(*configuration)
           .UpdateValues(RemoteChanges::Collect(*resources, GameVersion(), reading).values))
    reading.ReportProblem("the game cannot apply all of its values");
  // Most errors are found for several versions, but should be reported only once.
  for (const std::string& fault : std::set(reading.Problems().begin(), reading.Problems().end()))
    LogError("{}", fault);
  return reading.Succeeded();
}

bool IsContentValid() {
  // When the game does not understand something, it logs an error and skips it. Here, any such error prevents
  // the publication.
  bool isValid = true;
  const int listening =
      Log::Listen([&](LogKind kind, const std::string&) { isValid &= kind != LogKind::ERROR; });
  const ContentCheck content;
  content.LoadEverything();
  const std::string text = TextOf(CONFIGURATION), index = TextOf(INDEX);
  std::optional<DataConf> configuration;
  const auto checkReferences = [&](const auto& record, Reading& reading) {
    if (configuration) content.CheckReferences(record, *configuration, reading);
  };
  const auto keep = [&](const DataConf& read, Reading& reading) {
    content.CheckReferences(read, reading);
    configuration = read;
  };
  const bool results[] = {
      IsValidRecord<DataConf>(text, CONFIGURATION, keep) && ReadWholeConfiguration(text, CONFIGURATION),
      IsValidRecord<LevelsJson>(index, INDEX, checkReferences) && ReadWholeIndex(index, INDEX),
      std::ranges::all_of(LevelDataController::GetChapterNames(LevelDataController::GetChaptersObject()),
                          AreBoardsValid),
      AreTextsValid() && CountMissingTexts(Localization::BuiltInText()),
      IsSettingsFileValid("services.json", CheckAddresses),
      IsSettingsFileValid("fonts.json", CheckFonts),
      Mixer().Load(TextOf("mixer.json"), "mixer.json"),
      IsVersionValid(),
      AreResourcesValid(configuration),
      std::ranges::all_of(ListContent("Promotion"), [&](const std::string& file) {
        return IsValidRecord<PelmarPromotion>(TextOf(file), file, checkReferences);
      })};
  Log::StopListening(listening);
  return isValid && std::ranges::all_of(results, std::identity());
}

// ---- Publishing ----

// Games only download files with a higher version than their own. The server's folder therefore stores the
// highest version so far and a hash of what was first published with it, to warn about changes that would not
// reach the players.
void CompareWithVersions(const Files& top, const Files& server) {
  constexpr const char* NOTES = "versions.json";
  Json notes = ParseJsonOrNull(top.Read(NOTES).value_or("{}"));
  if (!notes.is_object()) notes = Json::object();
  const auto compare = [&](const std::string& what, int version, const std::string& whereToRaiseIt,
                           const std::vector<std::string>& files) {
    std::string all;
    for (const std::string& file : files) all += server.Read(file).value_or("");
    const Json current{{"version", version}, {"content", ToHex(HashOf(Hash::SHA256, all))}};
    Json& noted = notes[what];
    const int highest = noted.is_object() ? noted.value("version", 0) : 0;
    if (version > highest)
      noted = current;
    else if (noted != current)
      LogWarning("{} have changed: to publish them to players, increase the version in {} above {}", what,
                 whereToRaiseIt, highest);
  };
  const std::string texts = GameNames::TRANSLATION_FOLDER_ONLINE;
  std::vector<std::string> levels = server.List(GameNames::LEVELS_FOLDER_ONLINE);
  levels.push_back("Json/Levels.json");
  compare("The prices and settings", DataConf::LoadBuiltIn()->version, "content/Json/Configuration.json",
          {"Json/Configuration.json"});
  compare("The levels", LevelDataController::Version(LevelDataController::GetChaptersObject()),
          "content/levels/chapters.json", levels);
  compare("The texts", std::atoi(server.Read(texts + "TranslationVersion.txt").value_or("").c_str()),
          "content/Localization/TranslationVersion.txt", {texts + "translations.csv"});

  // Templates are shipped with the game. Released games have older forms of the changed templates, but lack
  // the new ones, so only new ones are reported.
  const std::vector<std::string> templates = ListContent("templates/board");
  Json& known = notes["What levels can use in " + GameVersion()];
  if (!known.is_array()) known = templates;
  for (const std::string& name : templates)
    if (std::ranges::count(known, Json(name)) == 0)
      LogWarning(
          "{} is new: before levels use it, increase the version in content/BundleVersion.txt above {}", name,
          GameVersion());
  // Like the templates, prices in real money are shipped with the game, so warn about changes.
  const Json prices = ParseJsonOrNull(TextOf("billing.json"));
  Json& sold = notes["What costs money in " + GameVersion()];
  if (sold.is_null()) sold = prices;
  if (sold != prices)
    LogWarning(
        "content/billing.json has changed: to publish it to players, increase the version in "
        "content/BundleVersion.txt above {}",
        GameVersion());
  top.Write(NOTES, notes.dump(2));
}

bool Copy(const std::string& path, const Files& server, const std::string& name) {
  const std::optional<std::string> content = ReadContent(path);
  if (!content) LogError("{} not found", path);
  return content && server.WriteQuickly(name, *content);
}

bool CopyFolder(const std::string& folder, const Files& server) {
  return std::ranges::all_of(ListContent(folder),
                             [&](const std::string& file) { return Copy(file, server, file); });
}

// Publishes the table of texts and its version. The table also contains the version, because a proxy may
// return the old table with the new version number.
bool PublishTexts(const Files& server) {
  const std::string folder = GameNames::TRANSLATION_FOLDER_ONLINE;
  const std::string version =
      Format("{},,{}\n", GameNames::TRANSLATION_VERSION_KEY, Trimmed(TextOf(VERSION_OF_TEXTS)));
  return Copy(VERSION_OF_TEXTS, server, folder + "TranslationVersion.txt") &&
         server.WriteQuickly(folder + "translations.csv", Localization::BuiltInText() + version);
}

// Publishes an archive for each chapter. All archives have the version of the level index.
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

// Loaded files are identified by their path, so every path must be unique.
bool ArePathsUnique(const Files& bundles) {
  std::map<std::string, std::string> owners;
  bool areUnique = true;
  for (const BundleManifest::Entry& bundle : ListBundles(bundles).value_or(BundleManifest()).bundles) {
    for (const std::string& file : ListContent(bundles, bundle.name)) {
      const std::string path = file.substr(bundle.name.size() + 1);
      const auto [owner, isNew] = owners.emplace(path, bundle.name);
      if (path == "bundle.json" || (isNew && !ReadContent(path))) continue;
      LogError("{} of the bundle \"{}\" also exists in {}", path, bundle.name,
               isNew ? "the game" : owner->second);
      areUnique = false;
      break;  // in a copied bundle, all other files would be reported as well
    }
  }
  return areUnique;
}

constexpr const char* CURRENT = "Production";
constexpr const char* NEXT = "Production.next";
constexpr const char* PREVIOUS = "Production.former";

// Publishes the new folder by swapping it with the current one. This is atomic, so players always find a
// complete publication. Some file systems don't support it. There, and for the first publication, the folder
// is missing for a moment.
bool PutInPlace(const Files& platform) {
  const std::filesystem::path current = platform.Folder() / CURRENT, next = platform.Folder() / NEXT;
  if (renameat2(AT_FDCWD, next.c_str(), AT_FDCWD, current.c_str(), RENAME_EXCHANGE) == 0) return true;
  std::error_code ignored;
  platform.Remove(PREVIOUS);
  std::filesystem::rename(current, platform.Folder() / PREVIOUS, ignored);
  return platform.Remove(CURRENT) && platform.Move(NEXT, CURRENT);
}

bool LayOut(const Files& server) {
  const Files bundles(ContentFile("bundles"));
  return ArePathsUnique(bundles) && CopyFolder("Json", server) && CopyFolder("Pelmar", server) &&
         CopyFolder("Promotion", server) && PublishTexts(server) && PublishLevels(server) &&
         PackBundles(bundles, Files(server.Folder() / GameNames::BUNDLES_FOLDER_ONLINE), PLATFORM_NAME);
}

bool Publish(const std::filesystem::path& top) {
  const Files platform(top / "qvpb" / GameVersion() / PLATFORM_NAME);
  if (!IsContentValid() || !platform.MakeFolder("")) return false;
  // Wait until any other running publication has finished.
  flock(open(platform.Folder().c_str(), O_RDONLY | O_CLOEXEC), LOCK_EX);
  // Remove the files that a killed run may have left behind.
  const bool isPublished =
      platform.Remove(NEXT) && LayOut(Files(platform.Folder() / NEXT)) && PutInPlace(platform);
  platform.Remove(NEXT);
  if (!isPublished) return false;
  platform.Remove(PREVIOUS);
  CompareWithVersions(Files(top), Files(platform.Folder() / CURRENT));

  const std::filesystem::path trials = platform.Folder() / "Development";
  std::error_code error;
  if (!std::filesystem::is_symlink(trials, error) && platform.Remove("Development"))
    std::filesystem::create_directory_symlink(CURRENT, trials, error);
  if (error) LogError("Cannot create the link Development: {}", error.message());
  return !error;
}

}  // namespace
}  // namespace qv

int main(int count, char** arguments) {
  if (count != 3) {
    qv::LogError("usage: publish CONTENT SERVER");
    return 2;
  }
  qv::Log::printFrom = qv::LogKind::WARNING;  // the game's own messages are irrelevant for publishing
  qv::SetContentFolder(arguments[1]);
  qv::RegisterGame();
  return qv::Publish(arguments[2]) ? 0 : 1;
}
