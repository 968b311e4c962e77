#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "platform/services/Counterpart.h"

namespace qv {

class Files;
class Picture;

// The player's account: sign-in, achievements and saved games, in the folder that the setting "gamesFolder"
// names. Two installations that name the same folder are two devices of one player. Whatever is asked while
// signed out or offline fails, and so does what needs a file that cannot be read now.
class GamesService : public Counterpart {
 public:
  // A saved game as it stood when it was opened.
  struct SavedGame {
    std::string name;
    std::string revision;   // empty if the service knows for sure that there is none yet
    double playedTime = 0;  // seconds

    bool Exists() const { return !revision.empty(); }
  };

  // What is kept beside its bytes.
  struct Metadata {
    double playedTime = 0;
    std::string description;
    std::shared_ptr<const Picture> cover;  // without one the old one stays
  };

  explicit GamesService(World& world) : Counterpart(world) {}

  // ---- Signing in ----

  // Nobody is signed in who no longer waits for it.
  void Authenticate(Owner* asker, Answer answer);
  void SignOut() { isAuthenticated = false; }
  bool IsAuthenticated() const { return isAuthenticated; }

  // ---- Achievements ----

  // 100 unlocks it. Progress never goes back.
  void ReportProgress(Owner* asker, std::string id, double percent, Answer answer);
  void IsUnlocked(Owner* asker, std::string id, Answer answer);

  // ---- Saved games ----

  void Open(Owner* asker, std::string name, Reply<SavedGame> reply);
  void Read(Owner* asker, SavedGame game, Reply<std::string> reply);
  // If another device has written since the game was opened, the copy that was played longer is kept.
  void Commit(Owner* asker, SavedGame game, Metadata metadata, std::string bytes, Answer answer);
  // Puts a damaged one out of the way without losing it. Fails if another device has written since.
  void SetAside(Owner* asker, SavedGame game, Answer answer);
  void Delete(SavedGame game);

  // The revision of a saved game that holds these bytes.
  static std::string RevisionOf(std::string_view bytes);

 private:
  Files Folder() const;
  template <class WorkInFolder>
  auto Served(WorkInFolder work) const;

  bool isAuthenticated = false;
  std::shared_ptr<const Picture> lastCover;
};

}  // namespace qv
