#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

// The boards of a chapter's levels come as one archive, which is unpacked into the player's folder
// "Levels/<chapter>". A preference keeps its version. A pack with anything wrong in it changes nothing.
class LevelPacks {
 public:
  using Answer = std::function<void(bool areThere)>;

  LevelPacks(Component& host, const std::string& url) : host(host), url(url) {}

  // Fetches every chapter's pack of which the server has a newer version.
  Routine DownloadLevels();

  // Answers at once if the chapter has been unpacked at some time, and else after trying to fetch it. An
  // asker that has ended by then is not answered.
  void AreLevelsDownloaded(Ref<Component> asker, const std::string& chapter, Answer callback);

  // Fetches a pack whatever its version.
  Routine DownloadLevel(std::string chapter, Answer callback);

  // Whatever was on its way into play when the game was killed gets there now, without the server. False if
  // the disk refuses some of it, which then waits in the temporary folder for the next start.
  static bool FinishUpdates();

  // Those of the first planet and the opening level come with the game.
  static void UnpackBuiltInPacks();

  // One of a chapter's boards cannot be read: all are thrown away. Those that come with the game are back at
  // once, the others when AreLevelsDownloaded is asked for them.
  static void DiscardLevels(const std::string& chapter);

  // Nothing of this chapter has been unpacked, so that any records will do.
  static bool HasNoBoards(const std::string& chapter);

  // Has the built-in packs unpacked anew, and these chapters' compared with the server again.
  static void ForgetPacks(const std::vector<std::string>& chapters);

 private:
  Routine UpdateChapter(std::string chapter);
  Routine FetchPack(std::string chapter, int version, bool* isStored);
  std::string FolderOnServer(const std::string& chapter) const;

  Component& host;
  const std::string& url;
};

}  // namespace qv
