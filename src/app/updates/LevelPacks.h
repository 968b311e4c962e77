#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

// Installs the boards of the levels. The boards of a chapter are downloaded as one archive, called a level
// pack, and unpacked to "Levels/<chapter>" in the player's data folder. The installed version is stored in a
// preference. If any file in an archive is invalid, nothing is changed.
class LevelPacks {
 public:
  using Answer = std::function<void(bool areThere)>;

  LevelPacks(Component& host, const std::string& url) : host(host), url(url) {}

  // Updates the level packs of all chapters for which the server has a newer version.
  Routine DownloadLevels();

  // Calls back with true if the chapter's levels are installed. If they have never been installed, tries to
  // download them first. The callback is dropped if the caller has been destroyed by then.
  void AreLevelsDownloaded(Ref<Component> caller, const std::string& chapter, Answer callback);

  // Downloads and installs a level pack, even if it is not newer than the installed one.
  Routine DownloadLevel(std::string chapter, Answer callback);

  // Finishes installations that were interrupted because the game was killed. This works offline. Returns
  // false if some files cannot be written; they stay in the temporary folder until the next start.
  static bool FinishUpdates();

  // Unpacks the levels that are included in the game: those of the first planet, and the opening level.
  static void UnpackBuiltInPacks();

  // Deletes all boards of a chapter. Call this if one of them cannot be read. Built-in boards are restored
  // immediately, others the next time AreLevelsDownloaded is called for the chapter.
  static void DiscardLevels(const std::string& chapter);

  // Whether no boards are installed for this chapter. In that case, any version of its level records can be
  // used.
  static bool HasNoBoards(const std::string& chapter);

  // Marks level packs as outdated. The built-in ones are then unpacked again, and those of the given chapters
  // are checked for updates.
  static void InvalidatePacks(const std::vector<std::string>& chapters);

 private:
  Routine UpdateChapter(std::string chapter);
  Routine FetchPack(std::string chapter, int version, bool* isStored);
  std::string FolderOnServer(const std::string& chapter) const;

  Component& host;
  const std::string& url;
};

}  // namespace qv
