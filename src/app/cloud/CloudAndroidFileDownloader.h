#pragma once

#include <set>
#include <string_view>

#include "app/cloud/IFileDownloader.h"
#include "platform/base/Hold.h"
#include "platform/services/GamesService.h"

namespace qv {

// Keeps a file among the saved games of the games service. It never writes over a copy that it has not seen:
// if another device has been there since, the cloud manager is no longer synchronised.
class CloudAndroidFileDownloader : public IFileDownloader {
 public:
  explicit CloudAndroidFileDownloader(World& world) : world(world), service(world.Get<GamesService>()) {}

  // Signs in first if the player has done so before.
  Routine LoadFile(std::string fileName, LoadHandler onResult) override;
  // Only while the player is signed in and the cloud manager is synchronised.
  Routine SaveFile(std::string fileName, std::string fileContent, SaveHandler onResult) override;
  bool DeleteFile(const std::string& fileName) override;

  bool LoggedInGPGS() const { return service.IsAuthenticated(); }
  bool IsSynchronized() const { return LoggedInGPGS(); }
  bool IsWorking() const { return working.IsHeld() || deletions > 0; }

  // The file holds 16-bit units, the low byte first. Bytes that are no such text give an empty one.
  static std::string GetBytes(std::string_view text);
  static std::string GetString(std::string_view bytes);

 private:
  Routine SignInAgain();
  bool MayReplace(const GamesService::SavedGame& game) const;
  GamesService::Metadata MetadataFor(const GamesService::SavedGame& game) const;

  World& world;
  GamesService& service;
  HoldCounter working{"the cloud transfer"};
  int deletions = 0;
  Owner deleter;
  std::set<std::string> knownRevisions;  // what was last read, and what has been sent since
  double countedTime = 0;                // how much of this run the cloud's played time holds already
};

}  // namespace qv
