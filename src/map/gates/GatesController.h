#pragma once

#include <map>
#include <string>
#include <vector>

#include "platform/object/Component.h"
#include "save/QVSlot.h"

namespace qv {

class QVManager;

// Keeps track of the waiting times at gates, so that the game can remind the player when one is over. This is
// a component of the game's root object. It updates itself while a map is shown.
class GatesController : public Component {
 public:
  using Wait = SaveGame::Slots::GateWithSkipSlot;

  static void Describe(ClassDescription& is);

  void InitComponent();
  void EachFrame() override;

  // Returns the time in seconds until the next gate can be opened. Returns five minutes if one can be opened
  // already, and 0 if the player isn't waiting for any gate.
  double GetTimeToUnlockGate();

  // Stores a gate whose waiting time is over, until that gate is opened. Ignores any further gates of the
  // same chapter.
  void AddNewGateExpired(const std::string& chapter, const Wait& wait) {
    gatesExpired.emplace(chapter, wait);
  }

  float timeToUpdate = 5;  // real time between two updates, in seconds

 private:
  void Scan();
  void HandleOnGateOpened(const std::string& chapter, const std::string& track, int levelIndex);

  // Stored here because GetTimeToUnlockGate is also called while the game quits, when singletons are no
  // longer available.
  Ref<QVManager> root;
  std::map<std::string, Wait> gatesExpired;
  // The gates that the player is waiting for, but only those of the last chapter that has any.
  std::vector<Wait> gates;
  float timeCounter = 0;
};

}  // namespace qv
