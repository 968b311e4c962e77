#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

struct BrivoMemoryData;

// Sees to it that the planet on the table can be entered: fetches the bundles and the levels that it still
// lacks, also a little before the player gets there.
class ChapterDownload : public Component {
 public:
  enum class State { IDLE, DOWNLOADING, READY, FAILED };

  static void Describe(ClassDescription& is);

  static bool LacksBundles(const std::string& chapter);

  // Begins to look after this chapter in place of any other. One that is out of reach is left alone.
  void CheckBundles(const BrivoMemoryData& memory);
  void Stop();

  State GetState() const { return state; }
  // The part of its bundles that is there, from 0 to 1.
  float Progress() const;
  Event<> OnChanged;

 private:
  void HandleOnAssetBundleDownloaded(const std::string& bundle);
  void HandleOnFailure(const std::string& bundle);
  void CheckLevels();
  void Become(State newState);

  State state = State::IDLE;
  std::string chapter;
  std::vector<std::string> bundlesNeeded;
  Owner whileDownloading;
};

}  // namespace qv
