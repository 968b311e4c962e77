#pragma once

#include "platform/draw/Layers.h"
#include "platform/object/Component.h"

namespace qv {

// The visible part of a character that stands on the board. It is drawn in front of the tiles. It always
// stays upright: the character's rotation only determines whether it faces left or right. It keeps its cell
// on the next board.
class BoardFigure : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void EachLateFrame() override;

  SortingLayer sortingLayer;

 private:
  void StepOntoNewBoard();
};

// Marks the cell that a character will target. The marker is destroyed when the next one with the same name
// appears, or when the board is won or lost.
class TargetMark : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
};

}  // namespace qv
