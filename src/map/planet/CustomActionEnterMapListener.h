#pragma once

#include <functional>
#include <set>
#include <string>
#include <vector>

#include "map/planet/CustomActionEnterMap.h"
#include "platform/base/Event.h"
#include "platform/object/Component.h"

namespace qv {

// Manages the programmed events of a map. On each visit it plays the events that are due, queues them for the
// map's flow, or keeps them until their gate is opened.
class CustomActionEnterMapListener : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Raised with the key of an event when it is over.
  inline static Event<const std::string&> OnActionCompleted;
  static void CallOnActionCompleted(const std::string& key) { OnActionCompleted(key); }

  void WhenCreated() override;

  // Checks all events that have not been handled during this visit.
  void ValidateCustomActions();
  static bool ValidateEvent(const MapEventData& data);

  // Plays the events one after the other, waiting for each to report its key, and then calls lastAction.
  Routine PlayProgrammedEvents(std::vector<CustomActionEnterMap> actions, std::function<void()> lastAction);

  std::vector<CustomActionEnterMap> customActions;
  // Events for the gate that has just been opened.
  std::vector<CustomActionEnterMap> ProgrammedUnlockGateActions;

 private:
  struct ParActionLevelNumber {
    CustomActionEnterMap customAction;
    int levelNumber = 0;
  };

  void HandleOnGateOpened(const std::string& chapter, const std::string& track, int levelIndex);
  void HandleOnCameraArrived(bool wasInterrupted);

  std::vector<ParActionLevelNumber> customUnlockGateActions;
  std::set<std::string> listenedCustomActions;  // keys of the events that have been handled, in lower case
  int gateOpened = 0;
};

}  // namespace qv
