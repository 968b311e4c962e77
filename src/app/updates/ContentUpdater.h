#pragma once

#include <optional>
#include <string>

#include "platform/describe/Json.h"
#include "platform/routine/Routine.h"

namespace qv {

// Provides the newest available configuration, levels index and texts. They are stored in the player's data
// folder, and only replaced by files from the server that are valid and have a higher version.
class ContentUpdater {
 public:
  explicit ContentUpdater(const std::string& url) : url(url) {}

  // Prepares the player's data folder: finishes interrupted updates, deletes the temporary folder, and
  // restores the built-in content if the game has been updated. Throws if the stored levels index exists but
  // cannot be read.
  void CheckLocalFiles();

  // Activates the stored files. If a file is damaged, uses the built-in version instead. Also unpacks the
  // built-in levels if they are missing. Throws if the stored configuration or levels index exists but cannot
  // be read.
  void LoadLocalData();

  // Downloads the files that are newer on the server. Each one is activated as soon as it has arrived.
  Routine DownloadUpdates();
  // Updates only the levels index. Passes back the server's index, even if it is not newer, or nothing if it
  // is not available.
  Routine CheckLevels(std::optional<Json>* online);

  void ClearPreviousData();

  // Stores the text in the folder "Json", so that it is used at the next start.
  static bool SaveCopy(const char* name, const std::string& text);
  // Stores the active levels index, so that it is used at the next start.
  static bool SaveIndex();
  // Replaces the records of one chapter in the stored levels index. The active index does not change.
  static bool SaveRecords(const std::string& chapter, const Json& records);

 private:
  Routine CheckOnlineFiles();
  Routine CheckTranslations();
  void TakeConfiguration(const std::string& text);
  void TakeLevels(const Json& online);

  const std::string& url;
};

}  // namespace qv
