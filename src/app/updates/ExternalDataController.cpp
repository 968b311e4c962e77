/*
 * Builds the address of the content folder for this game version, platform and environment, and
 * passes it to the two controllers. InitComponent has to come first, because the later requests
 * are built on url. When the remote resources report an update, ResourcesLoaded starts a run of
 * PelmarResourcesController, and WaitForData watches that controller's flags to decide how long
 * the start-up is held. The static functions download, read and write single files and need no
 * instance.
 */
#include "app/updates/ExternalDataController.h"

#include <algorithm>

#include "app/QVManager.h"
#include "app/updates/BundlesController.h"
#include "app/updates/PelmarResourcesController.h"
#include "core/log/Debug.h"
#include "platform/describe/Describe.h"
#include "platform/services/Connection.h"
#include "platform/services/ContentServer.h"
#include "platform/services/RemoteResources.h"
#include "platform/storage/Preferences.h"

namespace qv {

namespace {

// This is 16,777,216 bytes, and it also applies to level packs, which are downloaded with
// DownloadFile as well.
constexpr std::uint64_t MAX_FILE_BYTES = 16 << 20;
constexpr float FILE_SECONDS = 120;

// How many seconds the start-up waits for the remote configuration: the first value applies until the
// download starts, the second one while it is running.
constexpr float RESOURCES_SECONDS = 2.5f;
constexpr float UPDATE_SECONDS = 10;

}  // namespace

void ExternalDataController::Describe(ClassDescription& is) {
  is.Named("ExternalDataController");
  is.Field("bundlesController", &ExternalDataController::bundlesController, ClassDescription::FROM_OBJECT);
  is.Field("pelmarResourcesController", &ExternalDataController::pelmarResourcesController,
           ClassDescription::FROM_OBJECT);
}

Routine ExternalDataController::InitComponent() {
  CompleteURL();
  // Without content, the routine ends here: externalDataReady stays false and
  // pelmarResourcesController never receives its address.
  const bool hasContent = co_await bundlesController->InitComponent(url);
  if (!hasContent) co_return;
  // Started but not awaited, so externalDataReady does not wait for this download.
  bundlesController->Start(bundlesController->LoadOnlineData());
  pelmarResourcesController->InitComponent(url);
  externalDataReady = true;
}

void ExternalDataController::CompleteURL() {
  const bool isTrial = Preferences::All().GetInt(GameNames::FORCE_DEV_ENVIRONMENT) == 1;
  // The trailing slash is required, since folder names are appended directly.
  url = OpenContentServer(GetWorld()) + Format("{0}/{1}/", QVManager::Version(), PLATFORM_NAME) +
        (isTrial ? "Development/" : "Production/");
}

// ---- Remote configuration ----

void ExternalDataController::ListenForResources() {
  // The flag is set by the first call, so that repeated calls don't subscribe twice.
  if (std::exchange(listens, true)) return;
  GetWorld().Get<RemoteResources>().onUpdated.Subscribe(this, &ExternalDataController::ResourcesLoaded);
  RequestResources();
}

void ExternalDataController::WhenPaused(bool isPaused) {
  // The exchange comes first so that wasAway is updated even while nobody listens. A request is
  // only sent on the change from paused to running.
  if (std::exchange(wasAway, isPaused) && !isPaused && listens) RequestResources();
}

void ExternalDataController::RequestResources() {
  GetWorld().Get<RemoteResources>().Refresh(url + GameNames::PELMAR_FOLDER_ONLINE + "Resources.json");
}

void ExternalDataController::ResourcesLoaded() { Start(pelmarResourcesController->UpdatePelmarData()); }

bool ExternalDataController::AreControllersUpdated() const {
  return pelmarResourcesController->wasPelmarUpdated;
}

Routine ExternalDataController::WaitForData() {
  const Clock& clock = GetWorld().clock;
  const double begin = clock.realTime;
  while (GetWorld().Get<Connection>().CanReach(url)) {
    const bool isBusy = pelmarResourcesController->isDownloading;
    if (!isBusy && AreControllersUpdated()) break;
    // Both limits count from the same begin. A download that starts after 2 seconds therefore has
    // 8 seconds left, not 10.
    if (clock.realTime - begin >= (isBusy ? UPDATE_SECONDS : RESOURCES_SECONDS)) break;
    co_await NextFrame();
  }
}

// ---- Files ----

Routine ExternalDataController::DownloadFile(std::string url, std::optional<std::string>* bytes) {
  // Cleared first, so that every early return leaves it empty. The caller must keep bytes alive
  // until the routine has finished.
  bytes->reset();
  if (url.empty()) {
    LogError("[ExternalDataController] DownloadFile(): this url is null or empty");
    co_return;
  }
  if (!World::Current().Get<Connection>().CanReach(url)) {
    Debug::Log("No Internet to download file: " + url);
    co_return;
  }
  Debug::Log("Downloading file: " + url);
  WebRequest request(url);
  request.maxBytes = MAX_FILE_BYTES;
  request.timeLimit = FILE_SECONDS;
  const bool hasArrived = co_await request;
  if (hasArrived)
    *bytes = request.Response();
  else
    LogNote("{}: {}", url.substr(url.rfind('/') + 1), request.Error());
}

// Empty, missing and unreadable files all give an empty string. Only error tells the last case
// apart.
std::string ExternalDataController::LoadDataInPath(const std::string& folder, const std::string& fileName,
                                                   std::error_code& error) {
  std::optional<std::string> text = Files::Data().Read(folder + fileName, error);
  if (error)
    LogError("Cannot read \"{}{}\": {}", folder, fileName, error.message());
  else if (!text)
    Debug::Log("No existe el fichero: " + folder + fileName);
  return std::move(text).value_or("");
}

bool ExternalDataController::SaveDataInPath(const std::string& folder, const std::string& fileName,
                                            const std::string& text) {
  return Files::Data().Write(folder + fileName, text);
}

bool IsPlainName(std::string_view name) {
  // The unsigned type keeps bytes above 127, as in UTF-8 names, from counting as negative and thus
  // as control characters.
  const auto isTrouble = [](unsigned char c) { return c < ' ' || c == '/' || c == '\\' || c == ':'; };
  // "pack.zip" passes, "../pack" and "a/b" don't. Spaces are allowed, so URLs still need encoding.
  return !name.empty() && name.size() <= 200 && !name.starts_with('.') &&
         std::ranges::none_of(name, isTrouble);
}

}  // namespace qv
