#pragma once

#include <string>
#include <vector>

namespace qv {

struct CollectedMissionInfo;

// Everything about the missions that has changed since the player last saw the map. Unchanged fields are
// empty.
struct MissionNews {
  bool IsEmpty() const {
    return newCollectTileMissionId.empty() && newActiveMissionId.empty() && newCompletedMissionId.empty() &&
           newPulsatingMissionId.empty();
  }

  std::string newCollectTileMissionId;   // mission that received tiles in the last level
  std::string newCollectTileSpriteName;  // picture of these tiles
  std::string newActiveMissionId;
  std::string newCompletedMissionId;
  std::string newPulsatingMissionId;  // mission to highlight in the list
};

// The interface through which missions control the game's screens. Implemented by a component of the root.
class IMissionsView {
 public:
  using Ids = std::vector<std::string>;

  // Shows the news. Notifies the MissionsManager at the start and at the end. Ignored while it is already
  // running.
  virtual void ExecuteMapMissionsProcess(const MissionNews& news) = 0;
  virtual bool RunningMissionProcess() const = 0;

  // Shows the experience and the rewards, and makes the MissionsManager save them. Ignored while it is
  // already running.
  virtual void ExecuteRewardsSequence(const CollectedMissionInfo& info, bool showMissionsPopupOnFinish) = 0;
  virtual bool ExecutingCollectMissions() const = 0;

  // Lists the missions with these ids, or all active missions if there are no ids.
  virtual void ShowMissionsPopup(const Ids& missionsIdToShow, const Ids& missionsIdToDisableEntryAnim) = 0;
  virtual void HideMissionsPopup() = 0;
  virtual void ShowMissionsButton() = 0;

 protected:
  ~IMissionsView() = default;
};

}  // namespace qv
