#pragma once

#include <vector>

#include "board/Match3BoardPiece.h"
#include "board/TileLock.h"

namespace qv {

// A piece of a tunnel: a run of them in one column leads tiles, unseen, from the cell above it to the cells
// below. The highest one leads the run and works its gate: it lets in just as many tiles as there are free
// cells below, so that none comes to rest inside.
class EmptyTunnelBoardPiece : public Match3BoardPiece {
 public:
  static void Describe(ClassDescription& is);

  // ---- Set by its template ----
  bool spawnMask = true;
  Ref<SceneObject> maskTemplate;  // stands before the piece and hides the tiles in it
  vec3 maskOffset{0, 0, -1};      // in cells
  std::string enterAudioEvent;

  void WhenCreated() override;
  void InitComponent(Match3BoardRenderer& boardRenderer) override;
  void UpdateLinks() override;
  void EachFrame() override;

  SceneObject* Mask() const { return maskTransform.Get(); }
  bool IsTunnelLeader() const { return !tunnelGroup.empty(); }

  // ---- For the leader ----
  // The first cell below the run; null if there is none.
  Match3BoardPiece* TailPiece() const { return tailPiece.Get(); }
  // How many cells below could take a tile when it last looked.
  int GetAmmountOfSlotsForTunnel() const { return static_cast<int>(piecesToFallTo.size()); }
  int GetAmmountOfSlotFromAreaOffEffect() const { return GetAmmountOfSlotsForTunnel(); }
  // The same, less those that it has left to other tunnels since.
  int MaxTilesToAllowEntry() const { return maxTilesToAllowEntry; }
  // Shuts the whole run until there is room again.
  void CloseBackGate();

  // ---- For tunnels that end on the same cells. The gates work without this ----
  // Lays claim to its free cells.
  void UpdateConflicts();
  // Gives them up.
  void FinishConflicts();
  // For each cell that several claim, the one that lets in most leaves it to the others.
  static void SolveConflicts();

 private:
  struct Conflict {
    Ref<Match3BoardPiece> piece;
    std::vector<Ref<EmptyTunnelBoardPiece>> myOwners;
  };
  // A tile on its way through: nobody plays with what cannot be seen.
  struct Passenger {
    Ref<AbstractTile> tile;
    TileLock lock;
  };

  void DiscoverTunnel();
  void LinkToTheSidesOfTheExit();
  void HandleOnTileStartedLeavingBoardPiece(AbstractBoardPiece& left, AbstractTile& falling);
  bool IsInside(const Passenger& passenger) const;
  void FindFreePieces();
  void WorkGates();
  static void SetOpen(Match3BoardPiece& piece, bool on);

  static inline std::vector<Conflict> conflicts;

  Ref<SceneObject> maskTransform;
  bool isDiscovered = false;
  std::vector<Ref<EmptyTunnelBoardPiece>> tunnelGroup;  // from the top; only the leader has one
  Ref<Match3BoardPiece> tailPiece;
  std::vector<Passenger> tilesInTunnel;
  std::vector<Ref<Match3BoardPiece>> piecesToFallTo;
  int maxTilesToAllowEntry = 0;
};

}  // namespace qv
