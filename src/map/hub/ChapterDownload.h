#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

struct BrivoMemoryData;

// Makes sure that the planet on the hub's table can be entered. Downloads missing bundles and levels,
// starting shortly before the player unlocks the planet.
class ChapterDownload : public Component {
 public:
  enum class State { IDLE, DOWNLOADING, READY, FAILED };

  static void Describe(ClassDescription& is);

  static bool LacksBundles(const std::string& chapter);

  // Checks this chapter, and starts the download if needed. From now on, the state and the progress refer to
  // this chapter. The state is IDLE if the player is still far from unlocking it.
  void CheckBundles(const BrivoMemoryData& memory);
  void Stop();

  State GetState() const { return state; }
  // Returns the fraction of the chapter's bundles that have been downloaded, from 0 to 1.
  float Progress() const;
  Event<> OnChanged;

 private:
  void HandleOnAssetBundleDownloaded(const std::string& bundle);
  void HandleOnFailure(const std::string& bundle);
  void CheckLevels();
  void SetState(State newState);

  State state = State::IDLE;
  std::string chapter;
  std::vector<std::string> bundlesNeeded;
  Owner whileDownloading;
};

}  // namespace qv
