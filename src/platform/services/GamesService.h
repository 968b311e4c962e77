#pragma once

#include <future>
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
// signed out or offline fails.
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

  // An answer that is missing is a failure.
  template <class Result>
  using Reply = std::function<void(std::optional<Result>)>;

  explicit GamesService(World& world) : Counterpart(world) {}

  // ---- Signing in ----

  void Authenticate(Owner* asker, Answer answer);
  void SignOut() { isAuthenticated = false; }
  bool IsAuthenticated() const { return isAuthenticated; }

  // ---- Achievements ----

  // 100 unlocks it. Progress never goes back.
  void ReportProgress(Owner* asker, std::string id, double percent, Answer answer);
  bool IsUnlocked(const std::string& id) const;

  // ---- Saved games ----

  void Open(Owner* asker, std::string name, Reply<SavedGame> reply);
  void Read(Owner* asker, SavedGame game, Reply<std::string> reply);
  // If another device has written since the game was opened, the copy that was played longer is kept.
  void Commit(Owner* asker, SavedGame game, Metadata metadata, std::string bytes, Answer answer);
  void Delete(SavedGame game);

  // The revision of a saved game that holds these bytes.
  static std::string RevisionOf(std::string_view bytes);

 private:
  template <class Result>
  void AskFor(Owner* asker, std::function<std::optional<Result>()> work, Reply<Result> reply);
  Files Folder() const;
  bool IsServing() const;
  std::optional<SavedGame> Find(const std::string& name) const;
  void KeepCover(const std::string& file, std::shared_ptr<const Picture> cover);

  bool isAuthenticated = false;
  std::shared_ptr<const Picture> keptCover;
  std::future<void> coverWriting;
};

}  // namespace qv
