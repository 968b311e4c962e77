#pragma once

#include <functional>
#include <memory>
#include <set>
#include <string>

#include "platform/describe/Json.h"
#include "platform/object/World.h"

namespace qv {

// The active levels index: JSON data with the goals, moves and rewards of all levels. Use LevelDataController
// to read it. The index that is included in the game is active until a newer version replaces it, so don't
// keep pointers into it.
class GameLevels : public WorldSubsystem {
 public:
  using ChapterTest = std::function<bool(const std::string& chapter)>;

  explicit GameLevels(World&);
  ~GameLevels() override;

  static const Json& Active();
  static void Replace(Json index);

  // ---- Updating single chapters ----
  // New boards are downloaded after the new index. Until the boards of a chapter have arrived, the chapter
  // keeps its old goals, since the new ones may be impossible on the old boards. During this time, the active
  // index has a lower version number than the new one, so that the next start resumes the update.

  // Switches to a newer index. If a chapter has changed, it keeps its old records unless mayChange returns
  // true for it.
  static void UpdateTo(Json newer, const ChapterTest& mayChange);
  // Activates the records that belong to the installed boards of a chapter. Call this when the boards have
  // been replaced by those of the source index, which may be newer or older than the active one. Returns
  // false if nothing has changed.
  static bool ActivateChapter(const std::string& chapter, const Json& source);
  // Returns the chapters whose new boards have not arrived yet.
  static const std::set<std::string>& Waiting() { return Current().waiting; }
  // Returns the newest index, even if some of its boards have not been downloaded yet.
  static const Json& Newest();

  // Increases with every change. Code that keeps a copy of a level can use this to detect that the copy is
  // outdated.
  static int Revision() { return Current().revision; }

  Phase When() const override { return Phase::INPUT; }
  void Run() override {}

 private:
  static GameLevels& Current() { return World::Current().Get<GameLevels>(); }
  void Change(const std::string& chapter, const Json& source);

  std::unique_ptr<Json> index;
  std::unique_ptr<Json> newest;  // the newest index; null if that is the active one
  std::set<std::string> waiting;
  int revision = 0;
};

}  // namespace qv
