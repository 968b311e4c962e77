#pragma once

#include <vector>

#include "engine/blockers/growth/GrowthController.h"
#include "engine/blockers/growth/GrowthGroups.h"

namespace qv {

class AbstractTile;
class Match3BoardPiece;

// Makes moss spread. If no tile of its type has been destroyed for some moves, it takes over one neighbouring
// cell after each further move. The tile in that cell is removed without effects or points.
class ReplicatorController : public GrowthController {
 public:
  static void Describe(ClassDescription& is);

  // The piece from which moss last spread. The visuals of the new moss grow from there. Not meaningful for
  // fire.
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

  std::vector<std::size_t> pooledGroupsToReplicate;  // indices into replicationGroups
  bool isWaitingToResolve = false;
  // Whether a new move began before the board was stable. In that case, the growth after the previous move
  // has already been handled.
  bool hadResetOnMove = false;
};

// Makes fire spread. Fire has two layers, every hit delays the spreading, and low flames spread before high
// ones.
class QVReplicatorLayeredController : public ReplicatorController {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent() override;

 protected:
  void Replicate(const ReplicationGroup& group) override;
};

}  // namespace qv
