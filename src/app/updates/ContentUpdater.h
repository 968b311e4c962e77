#pragma once

#include <optional>
#include <string>

#include "platform/describe/Json.h"
#include "platform/routine/Routine.h"

namespace qv {

// Sees to it that the game runs on the newest configuration, levels index and texts that it can get. Copies
// stand in the player's folder; a server's replaces one only if it is sound and its version higher.
class ContentUpdater {
 public:
  explicit ContentUpdater(const std::string& url) : url(url) {}

  // Makes the player's folder fit for this game: finishes what was cut off, empties the temporary folder,
  // begins anew from what comes with the game if that has changed. Both this and the next throw if the disk
  // does not hand out the configuration or the index at this moment: they may be sound.
  void CheckLocalFiles();

  // Puts the copies into play; for one that is damaged, that which comes with the game. Unpacks the levels
  // that are missing.
  void LoadLocalData();

  // Takes whatever is newer on the server, each as soon as it has arrived.
  Routine AskServer();
  // The levels index alone. Leaves the server's, however old, or nothing.
  Routine CheckLevels(std::optional<Json>* online);

  void ClearPreviousData();

  // Keeps a text of the folder "Json" for the next start.
  static bool KeepCopy(const char* name, const std::string& text);
  // The same for the levels index in play.
  static bool KeepIndex();
  // Replaces the records of one chapter in the index that was kept.
  static bool KeepRecords(const std::string& chapter, const Json& records);

 private:
  Routine CheckOnlineFiles();
  Routine CheckTranslations();
  void TakeConfiguration(const std::string& text);
  void TakeLevels(const Json& online);

  const std::string& url;
};

}  // namespace qv
