#pragma once

#include <vector>

#include "platform/object/SceneObject.h"

// The objects from which a thicket that spreads is put together, by their place in it. Those called "grow"
// are for a cell that has just been taken, the others for one that has been there. Any may be missing.

namespace qv {

struct GrowerParts {
  using Part = Ref<SceneObject>;

  virtual ~GrowerParts() = default;
  void EnableAll(bool enabled) const;

 protected:
  virtual std::vector<Part> All() const = 0;
};

// A cell without neighbours in its row, or at one of the row's ends.
struct PieceParts : GrowerParts {
  static void Describe(ClassDescription& is);

  Part idle, grow, idle_vertex, grow_vertex;

 protected:
  std::vector<Part> All() const override { return {idle, grow, idle_vertex, grow_vertex}; }
};

// A cell within its row, or where the thicket goes on downwards around a corner.
struct CenterPieceParts : PieceParts {
  static void Describe(ClassDescription& is);

  Part down_Left, down_Grow_Left, down_Right, down_Grow_Right, down_TwoSides, down_Grow_TwoSides;
  Part down_vertex_Left_idle_2, down_vertex_Left_grow_2, down_vertex_Right_idle_2, down_vertex_Right_grow_2;

 protected:
  std::vector<Part> All() const override;
};

// A cell with neighbours on all four sides.
struct InsidePieceParts : GrowerParts {
  static void Describe(ClassDescription& is);

  Part idle, idle_Down, idle_Down_Left, idle_Down_Right, idle_Down_TwoSides;

 protected:
  std::vector<Part> All() const override {
    return {idle, idle_Down, idle_Down_Left, idle_Down_Right, idle_Down_TwoSides};
  }
};

}  // namespace qv
