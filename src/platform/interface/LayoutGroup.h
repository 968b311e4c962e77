#pragma once

#include <vector>

#include "platform/interface/InterfacePart.h"
#include "platform/text/Align.h"

namespace qv {

class InterfaceRect;

// Puts the objects right below its own in order. They keep their sizes unless told otherwise, and their
// anchors do not matter. Switched off, it leaves everything where it is.
class LayoutGroup : public InterfacePart {
 public:
  static void Describe(ClassDescription& is);

  vec4 padding{0, 0, 0, 0};  // free space within the edges: left, bottom, right, top
  vec2 spacing{8, 8};        // between neighbours
  Align align = Align::CENTRE;

  // The smallest size that holds all children.
  virtual vec2 PreferredSize() const = 0;

 protected:
  // The rectangles of all active children, until the next call. Those that fit themselves to their content
  // have done so.
  const std::vector<InterfaceRect*>& Children() const;

  // The space within the padding.
  Rect Inner() const;
  vec2 PaddingSize() const { return {padding.x + padding.z, padding.y + padding.w}; }

  // Moves a child so that its rectangle begins at this corner.
  static void Put(InterfaceRect& child, vec2 corner);

 private:
  mutable std::vector<InterfaceRect*> children;  // kept to save its memory
};

// One row or one column.
class LineLayout : public LayoutGroup {
 public:
  static void Describe(ClassDescription& is);

  bool sharesSpace = false;      // children share all of the length in equal parts
  bool stretchesAcross = false;  // children become as high as the row, or as wide as the column

  vec2 PreferredSize() const override;
  void Arrange() override;

 protected:
  explicit LineLayout(int axis) : axis(axis) {}

  // 0 for a row, 1 for a column.
  virtual int Axis() const { return axis; }

 private:
  int axis;
};

// From left to right.
class HorizontalLayout : public LineLayout {
 public:
  HorizontalLayout() : LineLayout(0) {}
  static void Describe(ClassDescription& is);
};

// From top to bottom.
class VerticalLayout : public LineLayout {
 public:
  VerticalLayout() : LineLayout(1) {}
  static void Describe(ClassDescription& is);
};

// From left to right where there is room for all, and else from top to bottom.
class RowOrColumnLayout : public LineLayout {
 public:
  RowOrColumnLayout() : LineLayout(1) {}
  static void Describe(ClassDescription& is);

 protected:
  int Axis() const override;
};

// Rows of cells of one size, filled like the lines of a text.
class GridLayout : public LayoutGroup {
 public:
  static void Describe(ClassDescription& is);

  vec2 cellSize{100, 100};
  int columns = 0;  // 0 for as many as there is room for

  vec2 PreferredSize() const override;
  void Arrange() override;

 private:
  int Columns(std::size_t count) const;
  vec2 SizeFor(std::size_t count) const;
};

}  // namespace qv
