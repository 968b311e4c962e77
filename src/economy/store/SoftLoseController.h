#pragma once

#include <string>
#include <vector>

#include "core/Singleton.h"

namespace qv {

// Picks the offer for a player who is out of moves: the store's popups for that in their order, and then the
// last one again and again. It lives with its scene, so each level begins with the first.
class SoftLoseController : public Singleton<SoftLoseController> {
 public:
  static void Describe(ClassDescription& is);

  std::string popUpIdRootToSearchInConfig = "SoftLose";

  void WhenCreated() override;

  // Empty if the store has none.
  std::string GetNextPopUpId();

 private:
  std::vector<std::string> popUpIds;
  int popUpIndex = -1;
};

}  // namespace qv
