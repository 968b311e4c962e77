/*
 * Loads, saves and deletes files through the games service, one awaited request after another.
 * LoadFile remembers the revision of what it has read, and SaveFile refuses to replace a file
 * whose revision is not remembered. CloudManager::synchronized is shared with CloudManager:
 * SaveFile needs it to be true, and clears it on finding an unknown revision. Text is UTF-8 in
 * memory and UTF-16LE in the cloud.
 */
#include "app/cloud/CloudAndroidFileDownloader.h"

#include <iconv.h>

#include <ctime>
#include <nlohmann/json.hpp>

#include "app/cloud/AsyncResult.h"
#include "app/cloud/CloudManager.h"
#include "app/cloud/GPGSScreenshotsUtil.h"
#include "app/cloud/QVGPGS.h"
#include "platform/describe/ParseJson.h"
#include "platform/storage/Preferences.h"
#include "platform/system/Calendar.h"

namespace qv {

namespace {

using OpenedGame = AsyncResult<std::optional<GamesService::SavedGame>>;

// Converts a string to another encoding. Returns an empty string if the input is invalid.
std::string Recoded(std::string text, const char* from, const char* to) {
  // Two bytes of output per byte of input are enough both ways. An ASCII character grows from 1
  // byte to 2 in UTF-16, and a euro sign from 2 bytes to 3 in UTF-8, where 4 are available.
  std::string result(text.size() * 2, '\0');
  char *source = text.data(), *target = result.data();
  std::size_t left = text.size(), room = result.size();
  const iconv_t converter = iconv_open(to, from);
  if (converter == reinterpret_cast<iconv_t>(-1))
    throw std::runtime_error("The system does not support UTF-16");
  iconv(converter, &source, &left, &target, &room);
  iconv_close(converter);
  // iconv stops at the first invalid or incomplete character, which leaves input over. The result
  // is then emptied, so that half a text is not taken for a whole one.
  result.resize(left == 0 ? result.size() - room : 0);
  return result;
}

std::string LocalTimeText(UtcTime moment) {
  const std::time_t seconds = std::chrono::system_clock::to_time_t(moment);
  std::tm local{};
  localtime_r(&seconds, &local);
  char text[64];
  return {text, std::strftime(text, sizeof text, "%x %X", &local)};
}

}  // namespace

std::string CloudAndroidFileDownloader::GetBytes(std::string_view text) {
  return Recoded(std::string(text), "UTF-8", "UTF-16LE");
}

std::string CloudAndroidFileDownloader::GetString(std::string_view bytes) {
  return Recoded(std::string(bytes), "UTF-16LE", "UTF-8");
}

// Does not report whether signing in worked, so the caller has to check LoggedInGPGS afterwards.
// It waits without a limit; CloudManager's timeout ends the wait.
Routine CloudAndroidFileDownloader::SignInAgain() {
  if (LoggedInGPGS() || Preferences::All().GetInt(QVGPGS::AUTO_LOGIN_KEY) == 0) co_return;
  AsyncResult<bool> signedIn;
  service.Authenticate(&signedIn, signedIn.Handler());
  co_await signedIn.Wait();
}

Routine CloudAndroidFileDownloader::LoadFile(std::string fileName, LoadHandler onResult) {
  using enum LoadErrorType;
  Owner transfer;
  // The hold is a local of the coroutine, so IsWorking is true for as long as the transfer lasts,
  // whichever exit it takes.
  const Hold busy(working, &transfer);
  const auto fail = [&](LoadErrorType error) {
    if (onResult) onResult(false, std::nullopt, error);
  };

  co_await SignInAgain();
  if (!LoggedInGPGS()) co_return fail(SERVICE_NOT_AVALIABLE);

  OpenedGame game;
  service.Open(&game, fileName, game.Handler());
  co_await game.Wait();
  // No value means that the request failed, while a game that does not exist is a definite answer.
  // Keep the two apart, because CloudManager allows uploads after FILE_NOT_FOUND.
  if (!game.value) co_return fail(UNKNOWN);
  if (!game.value->Exists()) co_return fail(FILE_NOT_FOUND);

  AsyncResult<std::optional<std::string>> data;
  service.Read(&data, *game.value, data.Handler());
  co_await data.Wait();
  if (!data.value) co_return fail(UNKNOWN);
  // Computed from the content, as SaveFile does for the bytes it writes, so that equal content
  // gives equal revisions.
  game.value->revision = GamesService::RevisionOf(*data.value);

  // A save that is not valid JSON must be damaged, whichever version of the game wrote it, so set it aside.
  // Other files may contain any text.
  const std::string text = GetString(*data.value);
  const bool isSave = fileName == CloudManager::FILE_NAME_SAVEGAME_CLOUD;
  // The text is also empty if the bytes are not valid UTF-16LE.
  if (text.empty() || (isSave && ParseJsonOrNull(text).is_null())) {
    AsyncResult<bool> isQuarantined;
    service.Quarantine(&isQuarantined, *game.value, isQuarantined.Handler());
    co_await isQuarantined.Wait();
    // Once the damaged file is out of the way, it counts as missing and a new save may take its
    // place. If that failed, the error keeps CloudManager from going on.
    co_return fail(isQuarantined.value ? FILE_NOT_FOUND : WRONG_FORMAT);
  }
  knownRevisions = {game.value->revision};
  if (onResult) onResult(true, text, NONE);
}

Routine CloudAndroidFileDownloader::SaveFile(std::string fileName, std::string fileContent,
                                             SaveHandler onResult) {
  Owner transfer;
  const Hold busy(working, &transfer);
  const auto answer = [&](bool success) {
    if (onResult) onResult(success);
  };
  const std::string bytes = GetBytes(fileContent);
  if (!CloudManager::synchronized || !LoggedInGPGS() || bytes.empty()) co_return answer(false);

  OpenedGame game;
  service.Open(&game, fileName, game.Handler());
  co_await game.Wait();
  // This also blocks later uploads, until CloudManager has compared the copies again. A failed
  // request leaves the flag alone.
  if (game.value && !MayReplace(*game.value)) CloudManager::synchronized = false;
  if (!game.value || !CloudManager::synchronized) co_return answer(false);

  // From now on, accept both the old revision and the new one. Even if the write is reported as failed, the
  // data may have arrived.
  knownRevisions = {game.value->revision, GamesService::RevisionOf(bytes)};
  // Taken before the write, at the same moment as the metadata. If the write starts at 300 and
  // ends at 305, the 5 seconds in between are counted by the next upload.
  const double now = world.clock.gameTime;
  AsyncResult<bool> written;
  service.Commit(&written, *game.value, MetadataFor(*game.value), bytes, written.Handler());
  co_await written.Wait();
  if (written.value) countedTime = now;
  answer(written.value);
}

bool CloudAndroidFileDownloader::MayReplace(const GamesService::SavedGame& game) const {
  return !game.Exists() || knownRevisions.contains(game.revision);
}

GamesService::Metadata CloudAndroidFileDownloader::MetadataFor(const GamesService::SavedGame& game) const {
  // Adds the time since the last successful upload. With 1000 seconds in the cloud, a game time of
  // 300 and a counted time of 120, the result is 1180. After a failed write the counted time
  // stays, so no time is lost.
  return {game.playedTime + world.clock.gameTime - countedTime,
          "Saved game at " + LocalTimeText(world.Get<Calendar>().DeviceNow()),
          GPGSScreenshotsUtil::screenShot};
}

bool CloudAndroidFileDownloader::DeleteFile(const std::string& fileName) {
  if (!LoggedInGPGS()) return false;
  // Raised before the request, so that IsWorking covers the time until the callback. The callback
  // belongs to a member, since this function returns before the game has been opened.
  ++deletions;
  service.Open(&deleter, fileName, [this](std::optional<GamesService::SavedGame> game) {
    if (game) service.Delete(*game);
    --deletions;
  });
  return true;
}

}  // namespace qv
