/*
 * Downloads the cloud save, lets the conflict solver choose between it and the local one, and
 * uploads later saves. LoadSaveGame has to come first: until Choose has compared both copies,
 * synchronized stays false and HandleOnSaved discards its uploads. Saves and handlers are queued
 * in dueText and dueHandlers, which a single Upload coroutine empties. Both directions check the
 * internet connection first and run under the same timeout.
 */
#include "app/cloud/CloudManager.h"

#include <cstdio>

#include "app/QVManager.h"
#include "app/cloud/AsyncResult.h"
#include "app/cloud/CloudAndroidFileDownloader.h"
#include "app/cloud/GPGSScreenshotsUtil.h"
#include "app/cloud/QVGPGS.h"
#include "app/device/InternetChecker.h"
#include "core/log/Debug.h"
#include "platform/describe/Describe.h"
#include "platform/storage/Preferences.h"
#include "save/QVMemoryCard.h"
#include "save/file/SaveText.h"

namespace qv {

void CloudManager::Describe(ClassDescription& is) {
  is.Named("CloudManager");
  is.Field("root", &CloudManager::root, is.FROM_OBJECT);
  is.Field("internetChecker", &CloudManager::internetChecker, is.FROM_OBJECT);
}

void CloudManager::InitComponent() {
  // The flag is static, so it could still be set from an earlier instance.
  synchronized = false;
  cloudDownloader = std::make_unique<CloudAndroidFileDownloader>(GetWorld());
  conflictResolver = std::make_unique<QVCloudConflictSolver>();
  Object().Add<QVGPGS>();
  Object().Add<GPGSScreenshotsUtil>();

  // Passes the function, not its result, because the id can change later, when Choose clears or
  // generates it.
  root->cloudId = GetSaveGameCloudId;
  root->memoryCard->OnSaved.Subscribe(this, &CloudManager::HandleOnSaved);
  root->OnSaveHandlerGiven.Subscribe(this, [this](const StoreHandler& handler) {
    dueHandlers.push_back(handler);
    BeginUpload();
  });
}

void CloudManager::GenerateCloudDownloaderGlentEditor() {
  // Replacing the downloader destroys the old one, which a running transfer would still be using.
  if (loadingSaveGame || savingSaveGame)
    throw std::logic_error("[CloudManager] Another transfer is in progress");
  cloudDownloader = std::make_unique<CloudSimulatedFileDownloader>();
}

std::string CloudManager::GetSaveGameCloudId() {
  return Preferences::All().GetText(PLAYER_PREFS_PARAM_SAVEGAME_CLOUD_ID);
}

// Differs from the flag synchronized, and HandleOnSaved requires both. The simulated downloader
// has no sign-in, so an existing id counts instead.
bool CloudManager::IsSynchronized() const {
  const auto* transfer = dynamic_cast<const CloudAndroidFileDownloader*>(cloudDownloader.get());
  return transfer ? transfer->LoggedInGPGS() : !GetSaveGameCloudId().empty();
}

bool CloudManager::IsDownloaderWorking() const {
  const auto* transfer = dynamic_cast<const CloudAndroidFileDownloader*>(cloudDownloader.get());
  return transfer && transfer->IsWorking();
}

// Without a checker, the result is left untouched, so callers must set it to false beforehand.
// They then act as if offline.
Routine CloudManager::CheckInternet(bool* isOnline) {
  if (!internetChecker) co_return;
  AsyncResult<bool> check;
  // Subscribe before starting, or an immediate answer would be missed.
  internetChecker->OnInternetCheckerDone.Subscribe(&check, check.Handler());
  internetChecker->StartChecking();
  co_await check.Wait();
  *isOnline = check.value;
}

// Runs a transfer. Stops it if it takes longer than the timeout.
Routine CloudManager::WithTimeout(Routine transfer, const char* what) {
  const double end = GetWorld().clock.realTime + TIMEOUT_VALUE;
  RoutineRef running = Start(std::move(transfer));
  while (running.IsRunning() && GetWorld().clock.realTime < end) co_await NextFrame();
  if (!running.IsRunning()) co_return;
  Debug::LogWarning(Format("[CloudManager] {} save game TIMEOUT", what));
  // A stopped transfer does not call its handler. The caller is left with its initial values,
  // which therefore have to mean failure: UNKNOWN for a load, false for an upload.
  running.Stop();
}

// ---- Download ----

Routine CloudManager::LoadSaveGame(LoadHandler onResult) {
  std::optional<std::string> chosen;
  // Sets the flag and tests its old value in one step. A second call skips the load and answers at
  // once with nothing, without clearing the flag of the first.
  if (!std::exchange(loadingSaveGame, true)) {
    co_await Choose(&chosen);
    loadingSaveGame = false;
  }
  if (onResult) onResult(chosen);
}

Routine CloudManager::Choose(std::optional<std::string>* chosen) {
  using enum LoadErrorType;
  tookCloudCopy = false;
  // If there is no local save, clear the old id. Otherwise a new save, even one that was started offline,
  // could be mistaken for a later version of the cloud copy.
  if (!root->memoryCard->GetLocalFileContent())
    Preferences::All().SetText(PLAYER_PREFS_PARAM_SAVEGAME_CLOUD_ID, "");
  bool isOnline = false;
  co_await CheckInternet(&isOnline);
  if (!isOnline) co_return;

  Fetched cloud;
  co_await LoadFromCloudProcess(&cloud);
  const std::string local = root->memoryCard->GetLocalFileContent().value_or("");
  // After any other error the cloud's content is unknown, so nothing is chosen and synchronized is
  // not set to true.
  if (cloud.error != NONE && cloud.error != FILE_NOT_FOUND) co_return;

  // Don't upload anything while the player is choosing. Also never overwrite a copy that cannot be read,
  // since it may come from a later version of the game.
  synchronized = false;
  if (cloud.success && !IsSave(cloud.text)) co_return;
  // The id is generated before the player decides, so it exists even if the local save wins. An id
  // that is already there is kept.
  if (GetSaveGameCloudId().empty()) GenerateSaveGameCloudId();

  std::string text;
  const auto take = [&text](std::string solved) { text = std::move(solved); };
  co_await conflictResolver->SolveConflict(local, cloud.text, take);
  // A download that neither succeeded nor reported a missing file, as with the simulated cloud,
  // leaves uploads blocked.
  synchronized = cloud.success || cloud.error == FILE_NOT_FOUND;
  // With no local save and a cloud copy, the texts differ and this is true. With two equal texts
  // it is false.
  tookCloudCopy = text != local;
  // If both copies are missing, the caller receives no value instead of an empty text.
  if (!text.empty()) *chosen = text;
}

Routine CloudManager::LoadFromCloudProcess(Fetched* fetched) {
  const auto keep = [fetched](bool success, std::optional<std::string> text, LoadErrorType error) {
    *fetched = {success, text.value_or(""), error};
  };
  co_await WithTimeout(cloudDownloader->LoadFile(FILE_NAME_SAVEGAME_CLOUD, keep), "Loading");
}

bool CloudManager::IsSave(const std::string& text) const {
  return SaveGame::ReadSave(text, "The cloud copy", root->memoryCard->levelIndex).has_value();
}

void CloudManager::GenerateSaveGameCloudId() const {
  const std::chrono::duration<double, std::milli> now = GetWorld().Get<Calendar>().Now().time_since_epoch();
  char id[32];
  // Fifteen digits keep hundredths of a millisecond: 1700000000123.456 becomes "1700000000123.46".
  std::snprintf(id, sizeof id, "%.15g", now.count());
  Preferences::All().SetText(PLAYER_PREFS_PARAM_SAVEGAME_CLOUD_ID, id);
  Preferences::All().Save();
}

// ---- Upload ----

Routine CloudManager::StoreSaveGame(std::string fileContent, StoreHandler onResult) {
  bool isStored = false;
  // If another upload is running, the callback receives false and this content is not queued.
  // Queueing is done by Upload.
  if (!std::exchange(savingSaveGame, true)) {
    bool isOnline = false;
    co_await CheckInternet(&isOnline);
    const auto keep = [&isStored](bool success) { isStored = success; };
    if (isOnline)
      co_await WithTimeout(cloudDownloader->SaveFile(FILE_NAME_SAVEGAME_CLOUD, fileContent, keep), "Storing");
    savingSaveGame = false;
  }
  if (onResult) onResult(isStored);
}

// Uploads each new save. Nothing is uploaded until the player has resolved a conflict, since they may still
// discard the local save.
void CloudManager::HandleOnSaved() {
  if (!IsSynchronized() || !synchronized)
    return Debug::Log("[QVManager] Not syncronized with cloud. Not saving");
  // Replaces a text that is still waiting, so an older save is skipped.
  dueText = root->memoryCard->GetSerializedString();
  BeginUpload();
}

void CloudManager::BeginUpload() {
  // A running Upload looks at the queue again after each transfer, so it picks up new entries
  // without a second coroutine.
  if (!IsUploading() && !GetWorld().IsEnding()) uploading = Start(Upload());
}

// If the game is saved several times during an upload, only the latest save is uploaded afterwards.
Routine CloudManager::Upload() {
  while (dueText || !dueHandlers.empty()) {
    // Waiting a frame lets a save and its handler arrive in either order and still be served
    // together.
    co_await NextFrame();
    // Both queues are emptied before the transfer, so whatever arrives during it is left for the
    // next round.
    const std::optional<std::string> text = std::exchange(dueText, {});
    const std::vector<StoreHandler> handlers = std::exchange(dueHandlers, {});
    const auto tell = [&handlers](bool isStored) {
      for (const StoreHandler& handler : handlers) handler(isStored);
    };
    if (text)
      co_await StoreSaveGame(*text, tell);
    else
      tell(false);
  }
}

}  // namespace qv
