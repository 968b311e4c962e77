#pragma once

#include "map/flow/FlowAction.h"

namespace qv {

// Lets the missions tell what has changed since the player was last here.
class ShowMissions : public FlowAction {
 public:
  static void Describe(ClassDescription& is);
  void Init() override;
  bool CheckCondition() override;
  void Action() override;
};

class ShowMissionsButton : public FlowAction {
 public:
  static void Describe(ClassDescription& is);
  bool CheckCondition() override;
  void Action() override;
};

}  // namespace qv
