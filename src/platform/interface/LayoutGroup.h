#pragma once

#include <vector>

#include "platform/interface/InterfacePart.h"
#include "platform/text/Align.h"

namespace qv {

class InterfaceRect;

// Arranges the direct children of its object. They keep their sizes unless a setting changes that, and their
// anchors don't matter. While this is disabled, everything stays where it is.
class LayoutGroup : public InterfacePart {
 public:
  static void Describe(ClassDescription& is);

  vec4 padding{0, 0, 0, 0};  // free space inside the edges: left, bottom, right, top
  vec2 spacing{8, 8};        // between neighbours
  Align align = Align::CENTRE;

  // Returns the smallest size that holds all children.
  virtual vec2 PreferredSize() const = 0;

 protected:
  // Returns the active children's rectangles, valid until the next call. Applies their SizeFitters first.
  const std::vector<InterfaceRect*>& Children() const;

  // Returns the area inside the padding.
  Rect Inner() const;
  vec2 PaddingSize() const { return {padding.x + padding.z, padding.y + padding.w}; }

  // Moves a child so that its lower left corner is at this position.
  static void Put(InterfaceRect& child, vec2 corner);

 private:
  mutable std::vector<InterfaceRect*> children;  // kept to reuse its memory
};

// A single row or column.
class LineLayout : public LayoutGroup {
 public:
  static void Describe(ClassDescription& is);

  bool sharesSpace = false;      // divides the whole length equally among the children
  bool stretchesAcross = false;  // makes the children as high as the row, or as wide as the column

  vec2 PreferredSize() const override;
  void Arrange() override;

 protected:
  explicit LineLayout(int axis) : axis(axis) {}

  // Returns 0 for a row and 1 for a column.
  virtual int Axis() const { return axis; }

 private:
  int axis;
};

// Arranges its children from left to right.
class HorizontalLayout : public LineLayout {
 public:
  HorizontalLayout() : LineLayout(0) {}
  static void Describe(ClassDescription& is);
};

// Arranges its children from top to bottom.
class VerticalLayout : public LineLayout {
 public:
  VerticalLayout() : LineLayout(1) {}
  static void Describe(ClassDescription& is);
};

// Arranges its children from left to right if there is room for all of them, otherwise from top to bottom.
class RowOrColumnLayout : public LineLayout {
 public:
  RowOrColumnLayout() : LineLayout(1) {}
  static void Describe(ClassDescription& is);

 protected:
  int Axis() const override;
};

// Rows of cells of the same size, filled from left to right and from top to bottom.
class GridLayout : public LayoutGroup {
 public:
  static void Describe(ClassDescription& is);

  vec2 cellSize{100, 100};
  int columns = 0;  // 0 for as many as fit

  vec2 PreferredSize() const override;
  void Arrange() override;

 private:
  int Columns(std::size_t count) const;
  vec2 SizeFor(std::size_t count) const;
};

}  // namespace qv
