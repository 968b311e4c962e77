#pragma once

#include <functional>
#include <set>
#include <string>
#include <vector>

#include "map/planet/CustomActionEnterMap.h"
#include "platform/base/Event.h"
#include "platform/object/Component.h"

namespace qv {

// Holds a map's programmed events. On each visit it plays those that are due, hands them to the flow, or
// keeps them for the moment at which their gate opens.
class CustomActionEnterMapListener : public Component {
 public:
  static void Describe(ClassDescription& is);

  // The event of this key is over.
  inline static Event<const std::string&> OnActionCompleted;
  static void CallOnActionCompleted(const std::string& key) { OnActionCompleted(key); }

  void WhenCreated() override;

  // Looks at every event that has not been handled on this visit.
  void ValidateCustomActions();
  static bool ValidateEvent(const MapEventData& data);

  // One after the other, each until it reports its key.
  Routine PlayProgrammedEvents(std::vector<CustomActionEnterMap> actions, std::function<void()> lastAction);

  std::vector<CustomActionEnterMap> customActions;
  std::vector<CustomActionEnterMap> ProgrammedUnlockGateActions;  // of the gate that has just opened

 private:
  struct ParActionLevelNumber {
    CustomActionEnterMap customAction;
    int levelNumber = 0;
  };

  void HandleOnGateOpened(const std::string& chapter, const std::string& track, int levelIndex);
  void HandleOnCameraArrived(bool wasInterrupted);

  std::vector<ParActionLevelNumber> customUnlockGateActions;
  std::set<std::string> listenedCustomActions;  // their keys in small letters
  int gateOpened = 0;
};

}  // namespace qv
