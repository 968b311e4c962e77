#pragma once

#include <string>
#include <vector>

namespace qv {

struct CollectedMissionInfo;

// What has happened to the missions since the player last saw the map; what has not is empty.
struct MissionNews {
  bool IsEmpty() const {
    return newCollectTileMissionId.empty() && newActiveMissionId.empty() && newCompletedMissionId.empty() &&
           newPulsatingMissionId.empty();
  }

  std::string newCollectTileMissionId;   // the last level has brought it tiles,
  std::string newCollectTileSpriteName;  // which look like this
  std::string newActiveMissionId;
  std::string newCompletedMissionId;
  std::string newPulsatingMissionId;  // wants to be noticed
};

// What the missions ask of the screens: a component of the root.
class IMissionsView {
 public:
  using Ids = std::vector<std::string>;

  // Tells the manager when it begins and ends. Ignored while it runs.
  virtual void ExecuteMapMissionsProcess(const MissionNews& news) = 0;
  virtual bool RunningMissionProcess() const = 0;

  // Shows the experience and the rewards, and has the manager save them. Ignored while it runs.
  virtual void ExecuteRewardsSequence(const CollectedMissionInfo& info, bool showMissionsPopupOnFinish) = 0;
  virtual bool ExecutingCollectMissions() const = 0;

  // Without ids it lists all that are active.
  virtual void ShowMissionsPopup(const Ids& missionsIdToShow, const Ids& missionsIdToDisableEntryAnim) = 0;
  virtual void HideMissionsPopup() = 0;
  virtual void ShowMissionsButton() = 0;

 protected:
  ~IMissionsView() = default;
};

}  // namespace qv
