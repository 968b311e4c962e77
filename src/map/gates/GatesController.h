#pragma once

#include <map>
#include <string>
#include <vector>

#include "platform/object/Component.h"
#include "save/QVSlot.h"

namespace qv {

class QVManager;

// Watches the waits that the player has begun at gates, while a map is shown, so that the game can remind
// them when one is over. It stands on the root.
class GatesController : public Component {
 public:
  using Wait = SaveGame::Slots::GateWithSkipSlot;

  static void Describe(ClassDescription& is);

  void InitComponent();
  void EachFrame() override;

  // Seconds until a gate can be opened: five minutes if one can be already, 0 without any wait.
  double GetTimeToUnlockGate();

  // A chapter keeps its first one until that gate is opened.
  void AddNewGateExpired(const std::string& chapter, const Wait& wait) {
    gatesExpired.emplace(chapter, wait);
  }

  float timeToUpdate = 5;  // real seconds between two looks

 private:
  void Scan();
  void HandleOnGateOpened(const std::string& chapter, const std::string& track, int levelIndex);

  // Kept, because it is asked while the game quits, when no manager can be asked for its instance.
  Ref<QVManager> root;
  std::map<std::string, Wait> gatesExpired;
  std::vector<Wait> gates;  // those of the last chapter that has any
  float timeCounter = 0;
};

}  // namespace qv
