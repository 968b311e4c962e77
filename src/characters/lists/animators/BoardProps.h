#pragma once

#include "platform/draw/Layers.h"
#include "platform/object/Component.h"

namespace qv {

// A puppet that stands on the board. It is drawn before the tiles, and stays upright however its character is
// turned: it only looks to the side to which that points. On the next board it keeps its cell.
class BoardFigure : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void EachLateFrame() override;

  SortingLayer sortingLayer;

 private:
  void StepOntoNewBoard();
};

// Marks the cell that a character has in mind. It goes with the next mark of its kind, or when the board is
// decided.
class TargetMark : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
};

}  // namespace qv
