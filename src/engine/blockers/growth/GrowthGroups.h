#pragma once

namespace qv {

// Counts the moves for which a kind of blocker has been left alone.
struct GrowthGroup {
  int groupIndex = 0;
  int turnsWithOutImpacts = 0;
  bool wasHit = false;

  void HitGroup() {
    wasHit = true;
    turnsWithOutImpacts = 0;
  }
  // A move has been made; the one that hit the group does not count.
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
