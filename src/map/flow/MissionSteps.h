#pragma once

#include "map/flow/FlowAction.h"

namespace qv {

// Shows which missions have changed since the player's last visit.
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
