#pragma once

#include <vector>

#include "board/Match3BoardPiece.h"
#include "board/TileLock.h"

namespace qv {

// A piece of a tunnel, which consists of consecutive pieces in a column. Tiles fall through it invisibly,
// from the cell above to the cells below. The highest piece is the leader, which opens and closes the tunnel.
// It lets in only as many tiles as there are free cells below, so that none comes to rest inside.
class EmptyTunnelBoardPiece : public Match3BoardPiece {
 public:
  static void Describe(ClassDescription& is);

  // ---- Set by the template ----
  bool spawnMask = true;
  Ref<SceneObject> maskTemplate;  // in front of the piece, hides the tiles in it
  vec3 maskOffset{0, 0, -1};      // in cells
  std::string enterAudioEvent;

  void WhenCreated() override;
  void InitComponent(Match3BoardRenderer& boardRenderer) override;
  void UpdateLinks() override;
  void EachFrame() override;

  SceneObject* Mask() const { return maskTransform.Get(); }
  bool IsTunnelLeader() const { return !tunnelGroup.empty(); }

  // ---- For the leader ----
  // The first cell below the tunnel, or null.
  Match3BoardPiece* TailPiece() const { return tailPiece.Get(); }
  // The number of cells below that could take a tile at the last check.
  int GetAmmountOfSlotsForTunnel() const { return static_cast<int>(piecesToFallTo.size()); }
  int GetAmmountOfSlotFromAreaOffEffect() const { return GetAmmountOfSlotsForTunnel(); }
  // Like GetAmmountOfSlotsForTunnel, but without the cells that SolveConflicts has left to other tunnels.
  int MaxTilesToAllowEntry() const { return maxTilesToAllowEntry; }
  // Closes the whole tunnel until there is room below it again.
  void CloseBackGate();

  // ---- For tunnels that share cells below their exits; not needed to open and close them ----
  // Claims the free cells below the tunnel.
  void UpdateConflicts();
  // Gives up the claims.
  void FinishConflicts();
  // For each cell claimed by several tunnels, the tunnel that lets in the most tiles leaves it to the others.
  static void SolveConflicts();

 private:
  struct Conflict {
    Ref<Match3BoardPiece> piece;
    std::vector<Ref<EmptyTunnelBoardPiece>> myOwners;
  };
  // A tile inside the tunnel, which is locked because the player cannot see it.
  struct Passenger {
    Ref<AbstractTile> tile;
    TileLock lock;
  };

  void DiscoverTunnel();
  void LinkToTheSidesOfTheExit();
  void HandleOnTileStartedLeavingBoardPiece(AbstractBoardPiece& left, AbstractTile& falling);
  bool IsInside(const Passenger& passenger) const;
  void FindFreePieces();
  void OpenOrClose();
  static void SetOpen(Match3BoardPiece& piece, bool on);

  static inline std::vector<Conflict> conflicts;

  Ref<SceneObject> maskTransform;
  bool isDiscovered = false;
  // Pieces of the tunnel from top to bottom; empty unless this piece is the leader.
  std::vector<Ref<EmptyTunnelBoardPiece>> tunnelGroup;
  Ref<Match3BoardPiece> tailPiece;
  std::vector<Passenger> tilesInTunnel;
  std::vector<Ref<Match3BoardPiece>> piecesToFallTo;
  int maxTilesToAllowEntry = 0;
};

}  // namespace qv
