#pragma once

#include <vector>

#include "platform/object/SceneObject.h"

// The parts from which a spreading thicket is drawn, grouped by the position of a cell within the thicket.
// Parts with "grow" in their name are for cells that have just been overgrown, the others for older cells.
// All parts are optional.

namespace qv {

struct GrowerParts {
  using Part = Ref<SceneObject>;

  virtual ~GrowerParts() = default;
  void EnableAll(bool enabled) const;

 protected:
  virtual std::vector<Part> All() const = 0;
};

// Parts for a cell at the end of a row, or without neighbours in its row.
struct PieceParts : GrowerParts {
  static void Describe(ClassDescription& is);

  Part idle, grow, idle_vertex, grow_vertex;

 protected:
  std::vector<Part> All() const override { return {idle, grow, idle_vertex, grow_vertex}; }
};

// Parts for a cell in the middle of a row, or for a corner where the thicket continues downwards.
struct CenterPieceParts : PieceParts {
  static void Describe(ClassDescription& is);

  Part down_Left, down_Grow_Left, down_Right, down_Grow_Right, down_TwoSides, down_Grow_TwoSides;
  Part down_vertex_Left_idle_2, down_vertex_Left_grow_2, down_vertex_Right_idle_2, down_vertex_Right_grow_2;

 protected:
  std::vector<Part> All() const override;
};

// Parts for a cell with neighbours on all four sides.
struct InsidePieceParts : GrowerParts {
  static void Describe(ClassDescription& is);

  Part idle, idle_Down, idle_Down_Left, idle_Down_Right, idle_Down_TwoSides;

 protected:
  std::vector<Part> All() const override {
    return {idle, idle_Down, idle_Down_Left, idle_Down_Right, idle_Down_TwoSides};
  }
};

}  // namespace qv
