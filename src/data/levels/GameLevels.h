#pragma once

#include <functional>
#include <memory>
#include <set>
#include <string>

#include "platform/describe/Json.h"
#include "platform/object/World.h"

namespace qv {

// The levels index of the running game, for LevelDataController to read: the one that comes with the game,
// until a newer one takes its place. Ask whenever it is needed, and keep nothing of it.
class GameLevels : public WorldPart {
 public:
  using ChapterTest = std::function<bool(const std::string& chapter)>;

  explicit GameLevels(World&);
  ~GameLevels() override;

  static const Json& InPlay();
  static void Replace(Json index);

  // ---- Chapter by chapter ----
  // The goals of an index can be met only on the boards that belong to them, and those of a newer one come
  // later. As long as a chapter waits, the index in play has a version below the newer one, so that the next
  // start takes that one up again.

  // Takes a newer index. A chapter that has changed keeps its old records unless it passes the test.
  static void Renew(Json newer, const ChapterTest& mayChange);
  // The boards of a chapter are now those of this index, be it newer or older than the one in play. False if
  // the chapter has its records anyway.
  static bool TakeChapter(const std::string& chapter, const Json& source);
  static const std::set<std::string>& Waiting() { return Current().waiting; }
  // The index for whose boards chapters wait, or else the one in play.
  static const Json& Newest();

  // Rises with every change, so that whoever carries a level knows when to read it again.
  static int Edition() { return Current().edition; }

  Phase When() const override { return Phase::INPUT; }
  void Run() override {}

 private:
  static GameLevels& Current() { return World::Current().Get<GameLevels>(); }
  void Change(const std::string& chapter, const Json& source);

  std::unique_ptr<Json> index;
  std::unique_ptr<Json> newest;  // the one whose boards are on their way
  std::set<std::string> waiting;
  int edition = 0;
};

}  // namespace qv
