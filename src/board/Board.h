#pragma once

#include <string>
#include <vector>

#include "data/layout/BoardInfo.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractBoardController;
class AbstractLoseCondition;
class AbstractWinCondition;
class BoardData;
class Match3BoardPiece;
class Match3BoardRenderer;

// The root of one board of a level. Its BoardData and Match3BoardRenderer are on the same object; pieces,
// tiles, goals, spawners and controllers are on descendants. Only the active board's object is active.
class Board : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Index of the board in the level, from 0.
  int levelPosition = 0;
  // Camera settings for each screen aspect ratio.
  std::vector<AspectRatiosConf> aspectRatiosConfs;

  // Raised before a board is initialised. AbstractMatch3Loader then makes it the active board.
  inline static Event<Board&> OnInitializing;
  // Raised when the camera has to fit the board, and when it no longer has to.
  inline static Event<Board&> OnLockCamera;
  inline static Event<Board&> OnReleaseCamera;

  // Initialises everything in the board's object tree in a fixed order: controllers (InitComponentPreLevel),
  // pieces and tiles, controllers (InitComponent), goals, spawners.
  void Initialize();

  Match3BoardRenderer& BoardRenderer() const;
  BoardData& Data() const;
  AbstractWinCondition* WinCondition() const;
  AbstractLoseCondition* LoseCondition() const;
  // Returns the pieces that spawn new tiles.
  std::vector<Match3BoardPiece*> TileSpawners() const;
  const std::vector<Ref<AbstractBoardController>>& Controllers() const { return controllers; }

  // Replaces the background of all pieces initialised from now on.
  void OverrideBoardPieceBackgrounds(SceneObject* background);
  void LockBoardCamera();
  void ReleaseBoardCamera();
  void LaunchBoardAudios();

 private:
  std::vector<Ref<AbstractBoardController>> controllers;
  mutable Ref<Match3BoardRenderer> boardRenderer;
};

}  // namespace qv
