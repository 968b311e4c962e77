#pragma once

#include <vector>

#include "platform/animate/Tween.h"
#include "platform/draw/Renderer.h"
#include "tutorials/board/TutorialBoardConfig.h"

namespace qv {

class BoardData;

// A dark overlay over the board and the scene behind it. It has a window, with a thin bright outline, over
// the cells that the tutorial is about. The window shows floors and cages as well as tiles.
class TutorialEmptyLayer : public Renderer {
 public:
  static void Describe(ClassDescription& is);

  Color color{0, 0, 0, 0.7f};
  Color edgeColor{1, 1, 1, 1};
  float edgeWidth = 0.045f;
  float cornerRadius = 0.16f;
  float fadeTime = 0.25f;  // seconds to fade in; fading out takes half as long

  TutorialCells windows;

  // Fade the overlay in and out. With affectPowerUps, the booster buttons are disabled while it is visible.
  void Lock(bool affectPowerUps);
  void Unlock(bool affectPowerUps);
  bool IsLocked() const { return isLocked; }
  bool IsFadingIn() const { return isLocked && strength < 1; }
  bool IsFadingOut() const { return !isLocked && strength > 0; }

  // Returns the minimum x and y, followed by the maximum x and y.
  vec4 GetBounds() const;
  Bounds WorldBounds() const override;
  void Draw(Painter& painter) const override;

 private:
  class CellPen;

  void Show(bool on);
  bool IsWindow(int row, int col) const;
  void DrawOverlay(const CellPen& pen, const BoardData& board) const;
  void DrawEdge(const CellPen& pen) const;
  void DrawCorner(const CellPen& pen, vec2 tip, vec2 inwards) const;

  Tween fade;
  float strength = 0;
  bool isLocked = false;
};

}  // namespace qv
