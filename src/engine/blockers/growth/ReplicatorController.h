#pragma once

#include <vector>

#include "engine/blockers/growth/GrowthController.h"
#include "engine/blockers/growth/GrowthGroups.h"

namespace qv {

class AbstractTile;
class Match3BoardPiece;

// Lets moss spread: when no tile of its kind has been destroyed for some moves, it takes one neighbouring
// cell after every further move. What stood there is gone without a trace.
class ReplicatorController : public GrowthController {
 public:
  static void Describe(ClassDescription& is);

  // Where the drawing of the newest blocker grows from.
  inline static Ref<Match3BoardPiece> lastCandidatePiece;

  ReplicatorController() : GrowthController(TurnStates::PosBasic) {}

  std::vector<ReplicationGroup> replicationGroups;
  bool canGrowOnBlankPieces = false;

  void InitComponent() override;

 protected:
  void OnNewMove() override;
  void HandleOnStableBoard() override;

  void HitValidGroups(const AbstractTile& tile);
  virtual void Replicate(const ReplicationGroup& group);
  std::vector<Match3BoardPiece*> GetPosiblePiecesToGrowOn(const AbstractTile& origin) const;
  void SpawnProcess(Match3BoardPiece& candidate, const ReplicationGroup& group, const AbstractTile& origin);

 private:
  bool CanGrowOn(const Match3BoardPiece& piece) const;
  void EvaluateReplications();
  void CheckGroupsForReplication();
  void ResetLateHits();

  std::vector<std::size_t> pooledGroupsToReplicate;  // places in the list of groups
  bool isWaitingToResolve = false;
  bool hadResetOnMove = false;  // a move came before the board was at rest, and has dealt with the one before
};

// The same for fire, which has two layers: every hit holds it back, and low flames spread before high ones.
class QVReplicatorLayeredController : public ReplicatorController {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent() override;

 protected:
  void Replicate(const ReplicationGroup& group) override;
};

}  // namespace qv
