/*
 * Downloads the resources assigned to the player, applies them to DataConf::active and saves the
 * result. UpdatePelmarData makes sure that only one Update runs at a time. Update has
 * RemoteChanges sort the resources, then loads single sections, archives of sections and
 * promotions, and finally sets single values, which therefore apply on top of replaced sections.
 * InitComponent must have set url before.
 */
#include "app/updates/PelmarResourcesController.h"

#include <map>
#include <nlohmann/json.hpp>

#include "app/QVManager.h"
#include "app/updates/ContentUpdater.h"
#include "app/updates/ExternalDataController.h"
#include "app/updates/RemoteChanges.h"
#include "core/log/Debug.h"
#include "data/config/DataConf.h"
#include "data/levels/GameLevels.h"
#include "platform/base/ParseNumber.h"
#include "platform/describe/Describe.h"
#include "platform/describe/ParseJson.h"
#include "platform/storage/Codes.h"
#include "platform/storage/Zip.h"

namespace qv {

namespace {

// Applies to each file in an archive, not to their sum.
constexpr std::uint64_t MAX_SECTION_BYTES = 16 << 20;
constexpr std::size_t MAX_SECTIONS = 32;

void WriteBack() {
  // With the replace handler, invalid UTF-8 in a downloaded text is substituted. The default
  // handler would throw and nothing would be saved.
  const std::string text = WriteRecord(DataConf::active).dump(1, '\t', false, Json::error_handler_t::replace);
  ContentUpdater::SaveCopy(GameNames::CONFIGURATION_FILENAME, text);
  // The level index is stored separately, and a remote "levels" section may have replaced it.
  ContentUpdater::SaveIndex();
}

// Adds all JSON files of an archive to the map, keyed by their names without the extension. If one of them
// cannot be read, adds none.
void ReadSections(std::string bytes, const std::string& name, std::map<std::string, std::string>& sections) {
  std::optional<Zip> archive = Zip::Open(std::move(bytes), name);
  if (!archive) return;
  archive->limits.entryBytes = MAX_SECTION_BYTES;
  // Collected separately, so that a failure halfway leaves sections untouched.
  std::map<std::string, std::string> read;
  for (const std::string& entry : archive->Entries()) {
    if (!IsPlainName(entry) || !entry.ends_with(GameNames::JSON_EXTENSION)) continue;
    // Checked before reading: 32 files are accepted, and a 33rd one rejects the whole archive.
    if (read.size() == MAX_SECTIONS) return LogError("The archive \"{}\" contains too many files", name);
    std::optional<std::string> text = archive->Read(entry);
    if (!text) return;
    // "settings.json" becomes "settings", the name by which UpdateData finds the section.
    read[entry.substr(0, entry.rfind('.'))] = std::move(*text);
  }
  // merge only adds names that read does not have yet, so the later archive wins. If sections
  // holds "settings" and "levels" and this archive has "settings", the result is the new
  // "settings" and the old "levels".
  read.merge(sections);
  sections = std::move(read);
}

}  // namespace

void PelmarResourcesController::Describe(ClassDescription& is) { is.Named("PelmarResourcesController"); }

Routine PelmarResourcesController::UpdatePelmarData() {
  // A call during an update only leaves this mark and returns at once, without waiting. Several
  // such calls lead to a single further run.
  isDue = true;
  if (isDownloading) co_return;
  isDownloading = true;
  // The mark is cleared before the run starts, so a call that arrives during the run is not lost.
  while (std::exchange(isDue, false)) {
    // Run the update as a separate coroutine, so that an error in it does not stop the current one.
    RoutineRef update = Start(Update());
    co_await update;
  }
  wasPelmarUpdated = true;
  isDownloading = false;
}

Routine PelmarResourcesController::Update() {
  Debug::Log("Updating Plemar");
  Reading reading("the remote resources");
  const RemoteChanges changes =
      RemoteChanges::Collect(GetWorld().Get<RemoteResources>().Current(), QVManager::Version(), reading);
  for (const UserResource& resource : changes.json) co_await LoadJsonResources(resource);
  for (const UserResource& resource : changes.ftue) co_await LoadFtueResources(resource);
  // Also called without any promotions, so that ended sales disappear from the configuration.
  co_await LoadPromotionsResources(changes.promotions);
  if (!changes.values.empty()) DataConf::active.UpdateValues(changes.values);
  WriteBack();
  if (QVManager* root = QVManager::Current()) root->CheckTimeAntiCheating();
}

Routine PelmarResourcesController::LoadJsonResources(UserResource resource) {
  for (const auto& attribute : resource.attributes) {
    std::optional<std::string> text;
    // The attribute's key is the section and its value is the file. The resource's name is its uid
    // here, since RemoteChanges creates it that way, and it serves as the folder.
    co_await Download(GameNames::PELMAR_FOLDER_ONLINE, resource.name, attribute.second, &text);
    if (!text) continue;
    UpdateData(*text, attribute.first);
    Debug::Log("Updated: " + resource.name);
  }
}

Routine PelmarResourcesController::LoadFtueResources(UserResource resource) {
  // All archives are read before anything is applied, so each section is replaced at most once,
  // with its latest text.
  std::map<std::string, std::string> sections;
  for (const auto& attribute : resource.attributes) {
    std::optional<std::string> bytes;
    co_await Download(GameNames::PELMAR_FOLDER_ONLINE, resource.name, attribute.second, &bytes);
    if (bytes) ReadSections(std::move(*bytes), attribute.second, sections);
  }
  for (const auto& [name, text] : sections) UpdateData(text, name);
}

Routine PelmarResourcesController::LoadPromotionsResources(std::vector<UserResource> resources) {
  // The new list is built separately, because LoadPromotion still needs the old one in
  // DataConf::active if a download fails.
  std::vector<PelmarPromotion> promotions;
  for (const UserResource& resource : resources) co_await LoadPromotion(resource, &promotions);
  DataConf::active.pelmarPromotions = promotions;
  OnPromotionsLoaded(promotions);
}

Routine PelmarResourcesController::LoadPromotion(UserResource resource,
                                                 std::vector<PelmarPromotion>* promotions) {
  Reading reading("the promotion " + resource.name, Strictness::LENIENT);
  const std::optional<RemoteSale> sale = RemoteSale::Read(resource, reading);
  const UtcTime now = GetWorld().Get<Calendar>().Now();
  // Both ends are exclusive. A sale that has not begun is skipped and only considered again by a
  // later update.
  if (!sale || now <= sale->from || sale->to <= now) co_return;

  std::optional<std::string> text;
  co_await Download(GameNames::PROMOTION_FOLDER_ONLINE, resource.name, sale->file, &text);
  Json json;
  if (!text || !ParseJson(*text, json, reading)) {
    // The sale's id is only in the file that could not be loaded, so this may be any of the sales that are
    // already known. Keep them all.
    for (const PelmarPromotion& known : DataConf::active.pelmarPromotions)
      if (std::ranges::count(*promotions, known.uid, &PelmarPromotion::uid) == 0)
        promotions->push_back(known);
    co_return;
  }
  PelmarPromotion promotion;
  ReadRecord(json, promotion, reading);
  // Without a uid, the sale could not be told apart from the known ones above.
  if (promotion.uid.empty()) reading.Refuse("missing uid");
  if (reading.IsRefused()) co_return;
  // Set after reading the file, so the times of the resource take precedence over any in the file.
  promotion.time = {resource.TextOf("from"), resource.TextOf("to")};
  promotion.hoursToNextShow = ParseNumber<int>(resource.TextOf("hoursToNextShow")).value_or(0);
  AddPromotion(*promotions, std::move(promotion));
}

Routine PelmarResourcesController::Download(const char* folder, std::string uid, std::string file,
                                            std::optional<std::string>* bytes) {
  // Only the file name is checked here, since RemoteChanges has already rejected uids that are not
  // plain. On return, bytes is left as the caller passed it.
  if (!IsPlainName(file)) {
    LogError("Remote resource \"{}\": invalid file name \"{}\"", uid, file);
    co_return;
  }
  co_await ExternalDataController::DownloadFile(url + folder + UrlEncode(uid) + "/" + UrlEncode(file), bytes);
}

}  // namespace qv
