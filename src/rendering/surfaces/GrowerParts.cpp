#include "rendering/surfaces/GrowerParts.h"

#include "platform/describe/Describe.h"

namespace qv {

void GrowerParts::EnableAll(bool enabled) const {
  for (const Part& part : All())
    if (part) part->SetActive(enabled);
}

void PieceParts::Describe(ClassDescription& is) {
  is.Field("idle", &PieceParts::idle);
  is.Field("grow", &PieceParts::grow);
  is.Field("idle_vertex", &PieceParts::idle_vertex);
  is.Field("grow_vertex", &PieceParts::grow_vertex);
}

void CenterPieceParts::Describe(ClassDescription& is) {
  is.Extends<PieceParts>();
  is.Field("down_Left", &CenterPieceParts::down_Left);
  is.Field("down_Grow_Left", &CenterPieceParts::down_Grow_Left);
  is.Field("down_Right", &CenterPieceParts::down_Right);
  is.Field("down_Grow_Right", &CenterPieceParts::down_Grow_Right);
  is.Field("down_TwoSides", &CenterPieceParts::down_TwoSides);
  is.Field("down_Grow_TwoSides", &CenterPieceParts::down_Grow_TwoSides);
  is.Field("down_vertex_Left_idle_2", &CenterPieceParts::down_vertex_Left_idle_2);
  is.Field("down_vertex_Left_grow_2", &CenterPieceParts::down_vertex_Left_grow_2);
  is.Field("down_vertex_Right_idle_2", &CenterPieceParts::down_vertex_Right_idle_2);
  is.Field("down_vertex_Right_grow_2", &CenterPieceParts::down_vertex_Right_grow_2);
}

std::vector<GrowerParts::Part> CenterPieceParts::All() const {
  std::vector<Part> all = PieceParts::All();
  all.insert(all.end(), {down_Left, down_Grow_Left, down_Right, down_Grow_Right, down_TwoSides,
                         down_Grow_TwoSides, down_vertex_Left_idle_2, down_vertex_Left_grow_2,
                         down_vertex_Right_idle_2, down_vertex_Right_grow_2});
  return all;
}

void InsidePieceParts::Describe(ClassDescription& is) {
  is.Field("idle", &InsidePieceParts::idle);
  is.Field("idle_Down", &InsidePieceParts::idle_Down);
  is.Field("idle_Down_Left", &InsidePieceParts::idle_Down_Left);
  is.Field("idle_Down_Right", &InsidePieceParts::idle_Down_Right);
  is.Field("idle_Down_TwoSides", &InsidePieceParts::idle_Down_TwoSides);
}

}  // namespace qv
