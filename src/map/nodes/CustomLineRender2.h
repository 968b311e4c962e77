#pragma once

#include <vector>

#include "platform/draw/Material.h"
#include "platform/object/Component.h"

namespace qv {

class MeshRenderer;

// A flat ribbon through some points, as the path between the nodes. Points and normals are given and told in
// the world's space.
class CustomLineRender2 : public Component {
 public:
  static void Describe(ClassDescription& is);

  void Init(MaterialLink material, float width, float alpha);

  // At the end, or in front of the point of this index.
  void AddPoint(vec3 point, vec3 normal, int index = -1);

  // Both pass over an index that is not there.
  void ChangePoint(vec3 point, vec3 normal, int index);
  void RemovePoint(int index);
  void Clear() { points.clear(); }

  // Zero where there is none.
  vec3 GetVertex(int n) const;
  vec3 GetNormal(int n) const;
  int GetNVertices() const { return static_cast<int>(points.size()); }
  int GetNNormals() const { return GetNVertices(); }

  // Shows the points as they are now.
  void UpdateMesh() { UpdateMesh(alpha); }
  void UpdateMesh(float shownAlpha);
  void SetAlpha(float shownAlpha);

  float width = 1;
  float alpha = 1;
  Ref<MeshRenderer> meshRenderer;

 private:
  struct Point {
    vec3 place;
    vec3 normal;
  };

  bool Has(int index) const { return index >= 0 && index < GetNVertices(); }
  Point ToLocal(vec3 point, vec3 normal) const;

  std::vector<Point> points;
};

}  // namespace qv
