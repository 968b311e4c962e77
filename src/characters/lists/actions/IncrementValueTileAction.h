#pragma once

#include <vector>

#include "characters/lists/AbstractAction.h"

namespace qv {

class AbstractTile;

struct IncrementValueTileActionData : AbstractActionData {
  static void Describe(ClassDescription& is);
  void InitFlags() override { showInLevelEditor = true; }

  int numAffectedTiles = 0;
  int ammountToIncrement = 0;
};

// Throws sparks at some tiles that still have to be collected. Each tile that is hit counts several times.
class IncrementValueTileAction : public ActionWith<IncrementValueTileActionData> {
 public:
  static void Describe(ClassDescription& is);

  void OnEnter() override;

  // Returns the result of PickWantedTiles, which can contain the same tile several times.
  std::vector<Ref<AbstractTile>> GetTilesToIncrementValue() const;
  void IncrementValueOfTile(const Ref<AbstractTile>& tile) const;

  float graphicTravelSpeed = 14;  // units per second
  bool isSteppedTrailLaunch = true;
  float steppedLaunchDelay = 0.25f;  // seconds

 private:
  Routine SpawnAndSendGraphicsToTargets(std::vector<Ref<AbstractTile>> targetTiles);
  Routine SpawnAndSendGraphicToTile(Ref<AbstractTile> tile);
};

}  // namespace qv
