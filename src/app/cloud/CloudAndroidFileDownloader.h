#pragma once

#include <set>
#include <string_view>

#include "app/cloud/IFileDownloader.h"
#include "platform/base/Hold.h"
#include "platform/services/GamesService.h"

namespace qv {

// Stores files as saved games of the games service. It only overwrites versions that this device has read or
// written. If another device has written a newer one, it sets CloudManager::synchronized to false.
class CloudAndroidFileDownloader : public IFileDownloader {
 public:
  explicit CloudAndroidFileDownloader(World& world) : world(world), service(world.Get<GamesService>()) {}

  // Signs the player in first if automatic sign-in is enabled.
  Routine LoadFile(std::string fileName, LoadHandler onResult) override;
  // Reports a failure unless the player is signed in and CloudManager::synchronized is true.
  Routine SaveFile(std::string fileName, std::string fileContent, SaveHandler onResult) override;
  bool DeleteFile(const std::string& fileName) override;

  bool LoggedInGPGS() const { return service.IsAuthenticated(); }
  bool IsSynchronized() const { return LoggedInGPGS(); }
  bool IsWorking() const { return working.IsHeld() || deletions > 0; }

  // Convert between UTF-8 and the encoding of the files, UTF-16LE. Return an empty string if the input is
  // invalid.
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
  // The versions that may be overwritten: the last one found in the cloud, and the last one written by this
  // device.
  std::set<std::string> knownRevisions;
  double countedTime = 0;  // the game time that has already been added to the cloud copy's played time
};

}  // namespace qv
