#pragma once

#include <string>
#include <vector>

#include "core/Singleton.h"

namespace qv {

// Selects the offer for a player who is out of moves. Goes through the store's popups for this situation in
// order, then repeats the last one. The controller is destroyed with its scene, so each level starts with the
// first offer.
class SoftLoseController : public Singleton<SoftLoseController> {
 public:
  static void Describe(ClassDescription& is);

  std::string popUpIdRootToSearchInConfig = "SoftLose";

  void WhenCreated() override;

  // Returns an empty string if the store has no such popup.
  std::string GetNextPopUpId();

 private:
  std::vector<std::string> popUpIds;
  int popUpIndex = -1;
};

}  // namespace qv
