#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/QVManager.h"

namespace qv {

// How far a mission has come that collects tiles in a level.
struct CollectMissionProgress {
  std::string icon;      // of its character, among the portraits
  std::string tileIcon;  // among the game's sprites
  int collected = 0;
  int target = 0;
  float percentageCompleted = 0;  // from 0 to 1
  int rewardXP = 0;
};

// What the hub and its maps ask about missions, of a component of the root. Unless a chapter is named, it is
// the one that the player is in.
class IHubMissions {
 public:
  // Null where nobody keeps missions: then there are none to show.
  static IHubMissions* Find() {
    return QVManager::IsReady() ? QVManager::Instance()->Object().Find<IHubMissions>() : nullptr;
  }

  // ---- In a map's flow: find out what is new, and show it ----

  virtual void OnMapFlowPreChecks() = 0;
  virtual bool HasMapMissionsToShow() const = 0;
  virtual void ExecuteMapMissionsProcess(bool updateMapMissionsData) = 0;
  Event<> OnFinishMapMissionsProcess;

  // ---- For the windows ----

  // In the order in which they are listed.
  virtual std::vector<std::string> ActiveMissionIds() const = 0;
  bool HasActiveMissionsInCurrentChapter() const { return !ActiveMissionIds().empty(); }
  virtual int GetCurrentMapCompletedActiveMissionsCount() const = 0;
  virtual int GetNumberOfNotSeenUnlockedCharacters() const = 0;
  // The first one that is not completed; the level counts from 1.
  virtual std::optional<CollectMissionProgress> CollectMissionIn(const std::string& chapter,
                                                                 int level) const = 0;

 protected:
  ~IHubMissions() = default;
};

}  // namespace qv
