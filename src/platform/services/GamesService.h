#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "platform/services/SimulatedService.h"

namespace qv {

class Files;
class Picture;

// The player's account: sign-in, achievements and saved games, in the folder from the setting "gamesFolder".
// Two installations with the same folder are like two devices of one player. Requests fail while the player
// is signed out or offline, and if they need a file that can't be read at the moment.
class GamesService : public SimulatedService {
 public:
  // A saved game, as it was at the time of the call to Open.
  struct SavedGame {
    std::string name;
    std::string revision;   // empty if there is no such game yet
    double playedTime = 0;  // in seconds

    bool Exists() const { return !revision.empty(); }
  };

  // Stored together with the game's bytes.
  struct Metadata {
    double playedTime = 0;
    std::string description;
    std::shared_ptr<const Picture> cover;  // null keeps the old one
  };

  explicit GamesService(World& world) : SimulatedService(world) {}

  // ---- Signing in ----

  // If the caller no longer exists when the reply arrives, the player isn't signed in.
  void Authenticate(Owner* caller, Answer answer);
  void SignOut() { isAuthenticated = false; }
  bool IsAuthenticated() const { return isAuthenticated; }

  // ---- Achievements ----

  // At 100 percent, the achievement is unlocked. Progress never decreases.
  void ReportProgress(Owner* caller, std::string id, double percent, Answer answer);
  void IsUnlocked(Owner* caller, std::string id, Answer answer);

  // ---- Saved games ----

  void Open(Owner* caller, std::string name, Reply<SavedGame> reply);
  void Read(Owner* caller, SavedGame game, Reply<std::string> reply);
  // If another device has written the game since it was opened, the copy with the longer playing time is
  // kept.
  void Commit(Owner* caller, SavedGame game, Metadata metadata, std::string bytes, Answer answer);
  // Renames a damaged game, so that it isn't lost. Fails if another device has written it since it was
  // opened.
  void Quarantine(Owner* caller, SavedGame game, Answer answer);
  void Delete(SavedGame game);

  // The revision of a saved game with these bytes.
  static std::string RevisionOf(std::string_view bytes);

 private:
  Files Folder() const;
  template <class WorkInFolder>
  auto Served(WorkInFolder work) const;

  bool isAuthenticated = false;
  std::shared_ptr<const Picture> lastCover;
};

}  // namespace qv
