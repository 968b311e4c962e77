/*
 * Places the children of an object in a row, a column or a grid, working in the object's local
 * space, where y points up. Arrange first fits the object itself, since Inner and all free space
 * follow from its size. It then collects the children, sets their sizes where a setting asks for
 * it, and moves them with Put. PreferredSize measures the same children without moving them, and
 * adds the padding.
 */
#include "platform/interface/LayoutGroup.h"

#include <algorithm>
#include <cmath>

#include "platform/describe/Describe.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/interface/SizeFitter.h"

namespace qv {

void LayoutGroup::Describe(ClassDescription& is) {
  is.Field("padding", &LayoutGroup::padding);
  is.Field("spacing", &LayoutGroup::spacing);
  is.Field("align", &LayoutGroup::align);
}

const std::vector<InterfaceRect*>& LayoutGroup::Children() const {
  children.clear();
  for (SceneObject* child : Object().Children()) {
    if (!child->IsActiveItself() || !child->Rect()) continue;
    // Fitted before anyone reads the child's size, so that the layout works with its final size.
    SizeFitter::Fit(*child);
    children.push_back(child->Rect());
  }
  return children;
}

Rect LayoutGroup::Inner() const {
  Rect area = Object().Rect() ? Object().Rect()->Local() : Rect();
  return {area.corner + vec2(padding.x, padding.y), area.size - PaddingSize()};
}

void LayoutGroup::Put(InterfaceRect& child, vec2 corner) {
  vec2 place = corner + child.Pivot() * child.Size();
  // Tiny differences from rounding don't count as a move, so a child that is in place is left
  // alone.
  if (glm::distance(child.LocalPosition(), place) > 0.001f) child.SetLocalPosition(place);
}

// ---- Rows and columns ----

void LineLayout::Describe(ClassDescription& is) {
  is.Extends<LayoutGroup>();
  is.Field("sharesSpace", &LineLayout::sharesSpace);
  is.Field("stretchesAcross", &LineLayout::stretchesAcross);
}

void HorizontalLayout::Describe(ClassDescription& is) {
  is.Extends<LineLayout>();
  is.Named("HorizontalLayout");
}

void VerticalLayout::Describe(ClassDescription& is) {
  is.Extends<LineLayout>();
  is.Named("VerticalLayout");
}

void RowOrColumnLayout::Describe(ClassDescription& is) {
  is.Extends<LineLayout>();
  is.Named("RowOrColumnLayout");
}

int RowOrColumnLayout::Axis() const {
  // Starts at minus one gap, because the loop adds a gap for every child. Three children of width
  // 100 with spacing 8 need -8 + 3 * 108 = 316.
  float needed = -spacing.x;
  for (const InterfaceRect* child : Children()) needed += child->Size().x + spacing.x;
  return needed <= Inner().size.x ? 0 : 1;
}

vec2 LineLayout::PreferredSize() const {
  vec2 size{0, 0};
  const int axis = Axis(), across = 1 - axis;
  const std::vector<InterfaceRect*>& children = Children();
  for (InterfaceRect* child : children) {
    size[axis] += child->Size()[axis];
    size[across] = std::max(size[across], child->Size()[across]);
  }
  // Without children, size() - 1 would wrap around to a huge number.
  if (!children.empty()) size[axis] += spacing[axis] * static_cast<float>(children.size() - 1);
  return size + PaddingSize();
}

void LineLayout::Arrange() {
  SizeFitter::Fit(Object());
  const std::vector<InterfaceRect*>& children = Children();
  if (children.empty()) return;
  // Axis may call Children again, which refills the vector that is in use here. So it is called
  // before the loops, not inside them.
  const int axis = Axis(), across = 1 - axis;
  Rect inner = Inner();
  float gaps = spacing[axis] * static_cast<float>(children.size() - 1);

  float length = gaps;
  for (InterfaceRect* child : children) {
    vec2 size = child->Size();
    // With a length of 316, three children and gaps of 16, each child gets 100.
    if (sharesSpace) size[axis] = (inner.size[axis] - gaps) / static_cast<float>(children.size());
    if (stretchesAcross) size[across] = inner.size[across];
    if (size != child->Size()) child->SetSize(size);
    length += size[axis];
  }

  vec2 fraction = FractionOf(align);
  vec2 place = inner.corner;
  // If 40 units are free and the fraction is 0.5, the line starts 20 units in. If the children are
  // too long, the difference is negative and they stick out of the area.
  place[axis] += (inner.size[axis] - length) * fraction[axis];
  for (std::size_t i = 0; i < children.size(); ++i) {
    // The first child is on the left or at the top.
    InterfaceRect& child = *children[axis == 0 ? i : children.size() - 1 - i];
    vec2 size = child.Size();
    place[across] = inner.corner[across] + (inner.size[across] - size[across]) * fraction[across];
    Put(child, place);
    place[axis] += size[axis] + spacing[axis];
  }
}

// ---- Grids ----

void GridLayout::Describe(ClassDescription& is) {
  is.Extends<LayoutGroup>();
  is.Named("GridLayout");
  is.Field("cellSize", &GridLayout::cellSize);
  is.Field("columns", &GridLayout::columns);
}

int GridLayout::Columns(std::size_t count) const {
  if (columns > 0) return columns;
  float step = std::max(cellSize.x + spacing.x, 1.0f);
  // n cells have only n - 1 gaps, so one gap is added to the width: 424 wide with cells of 100 and
  // spacing 8 gives 432 / 108 = 4. The 0.01 keeps rounding from losing a column that just fits.
  int room = static_cast<int>((Inner().size.x + spacing.x + 0.01f) / step);
  return std::clamp(room, 1, std::max(1, static_cast<int>(count)));
}

vec2 GridLayout::PreferredSize() const { return SizeFor(Children().size()); }

vec2 GridLayout::SizeFor(std::size_t count) const {
  if (count == 0) return PaddingSize();
  int across = Columns(count);
  // Rounds up: 7 children in 3 columns need (7 + 2) / 3 = 3 rows.
  int rows = (static_cast<int>(count) + across - 1) / across;
  return vec2(across, rows) * (cellSize + spacing) - spacing + PaddingSize();
}

void GridLayout::Arrange() {
  SizeFitter::Fit(Object());
  const std::vector<InterfaceRect*>& children = Children();
  int across = Columns(children.size());
  Rect inner = Inner();
  // SizeFor includes the padding, so it is added to the inner size before subtracting.
  vec2 free = inner.size + PaddingSize() - SizeFor(children.size());
  vec2 fraction = FractionOf(align);
  vec2 corner{inner.corner.x + free.x * fraction.x,
              inner.End().y - free.y * (1 - fraction.y)};  // the upper left corner
  // With 7 children in 3 columns, the last row has 6 % 3 + 1 = 1. With 6 it has 5 % 3 + 1 = 3, so
  // a full row isn't shifted.
  const int count = static_cast<int>(children.size()), inLastRow = (count - 1) % across + 1;
  for (std::size_t i = 0; i < children.size(); ++i) {
    // Rows count from 1 because Put takes the lower left corner: the first row lies one cell
    // height below the top.
    vec2 cell{static_cast<int>(i) % across, static_cast<int>(i) / across + 1};
    // The last row may be shorter. It is aligned to the same side.
    if (static_cast<int>(i) >= count - inLastRow)
      cell.x += static_cast<float>(across - inLastRow) * fraction.x;
    if (children[i]->Size() != cellSize) children[i]->SetSize(cellSize);
    vec2 step = cellSize + spacing;
    Put(*children[i], corner + vec2(cell.x * step.x, spacing.y - cell.y * step.y));
  }
}

}  // namespace qv
