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

// The root of one board of a level. Its grid and its builder sit on the same object; pieces, tiles, goals,
// spawners and controllers lie below it. Only the active board's object is active.
class Board : public Component {
 public:
  static void Describe(ClassDescription& is);

  // The board's number in the level, from 0.
  int levelPosition = 0;
  // How the camera shows it, for each shape of screen.
  std::vector<AspectRatiosConf> aspectRatiosConfs;

  // This board is about to be made ready: whoever keeps the list of boards makes it the active one.
  inline static Event<Board&> OnInitializing;
  // The board's camera is to be fitted to it, or let go.
  inline static Event<Board&> OnLockCamera;
  inline static Event<Board&> OnReleaseCamera;

  // Makes everything below the board ready, in a fixed order: controllers, pieces and tiles, controllers
  // again, goals, spawners.
  void Initialize();

  Match3BoardRenderer& BoardRenderer() const;
  BoardData& Data() const;
  AbstractWinCondition* WinCondition() const;
  AbstractLoseCondition* LoseCondition() const;
  // Its pieces that bring new tiles.
  std::vector<Match3BoardPiece*> TileSpawners() const;
  const std::vector<Ref<AbstractBoardController>>& Controllers() const { return controllers; }

  // All pieces made from now on get this background.
  void OverrideBoardPieceBackgrounds(SceneObject* background);
  void LockBoardCamera();
  void ReleaseBoardCamera();
  void LaunchBoardAudios();

 private:
  std::vector<Ref<AbstractBoardController>> controllers;
  mutable Ref<Match3BoardRenderer> boardRenderer;
};

}  // namespace qv
