#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class Panels;

// The cheats for a level: win it, lose it, or select a type of tile and tap the board to place it there. The
// component is on the level's root object, and disabled until it is enabled in the cheat panel.
class GameCheatsController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  // Replaces this tile with one of the selected type.
  void OnTileTapped(AbstractTile& tile);
  // Draws a small separate window for choosing a direction. Its distance from the top left corner is given in
  // pixels.
  void CreateDirectionPopUp(float x, float y);
  static std::string GetStringSelected(bool selected) { return selected ? "[√] " : ""; }

  bool stopHintsOnCreation = true;
  bool visible = false;
  int selectedTile = -1;  // -1 for none
  int colorType = 0;      // 0 for any
  // 0 for any, 1 for vertical, 2 for horizontal. The choice is displayed but not used, because each direction
  // has a tile type of its own.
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
