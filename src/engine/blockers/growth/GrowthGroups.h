#pragma once

namespace qv {

// Counts the moves since a kind of blocker was last hit.
struct GrowthGroup {
  int groupIndex = 0;
  int turnsWithOutImpacts = 0;
  bool wasHit = false;

  void HitGroup() {
    wasHit = true;
    turnsWithOutImpacts = 0;
  }
  // Counts a move, unless the group was hit during it.
  void TurnWithoutImpact() {
    if (!wasHit) ++turnsWithOutImpacts;
    wasHit = false;
  }
  void ResetWasHit() { wasHit = false; }
};

// A kind of blocker whose layers grow back.
struct RegenerationGroup : GrowthGroup {
  int typeToRegenerate = 0;
  int layersToRegenerateWith = 1;
  int turnsBeforeRegenerating = 1;

  bool EvaluateRegeneration() const { return turnsWithOutImpacts >= turnsBeforeRegenerating; }
};

// A kind of blocker that spreads.
struct ReplicationGroup : GrowthGroup {
  int typeToReplicate = 0;
  int layersToReplicateWith = 1;
  int turnsBeforeReplicating = 1;

  bool EvaluateReplication() const { return turnsWithOutImpacts >= turnsBeforeReplicating; }
};

}  // namespace qv
