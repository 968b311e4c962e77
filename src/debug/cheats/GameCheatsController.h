#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class Panels;

// The cheats of one level: win it, lose it, or pick a kind of tile and tap the board to put it there. It
// stands on the level's root, switched off until the cheat panel switches it on.
class GameCheatsController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  // Puts a tile of the picked kind in this one's place.
  void OnTileTapped(AbstractTile& tile);
  // The choice of a direction as a small window of its own, so many pixels from the upper left. Only while
  // the panels are drawn.
  void CreateDirectionPopUp(float x, float y);
  static std::string GetStringSelected(bool selected) { return selected ? "[√] " : ""; }

  bool stopHintsOnCreation = true;
  bool visible = false;
  int selectedTile = -1;  // none
  int colorType = 0;      // any
  // Any, vertical or horizontal. It is only marked, since each line is a kind of its own.
  int directionType = 0;

 private:
  void Draw();
  void DrawEndings(Panels& panels);
  void DrawTileKinds(Panels& panels);
  void TileSelectionButton(Panels& panels, int tileType);
  void DrawColors(Panels& panels);
  void DrawDirections(Panels& panels);
};

}  // namespace qv
