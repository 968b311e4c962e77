#pragma once

#include <vector>

#include "platform/draw/Material.h"
#include "platform/object/Component.h"

namespace qv {

class MeshRenderer;

// Draws a flat ribbon through a list of points, such as the path between the nodes. All points and normals
// that are passed or returned are in world space.
class CustomLineRender2 : public Component {
 public:
  static void Describe(ClassDescription& is);

  void Init(MaterialLink material, float width, float alpha);

  // Inserts the point before the one with this index, or at the end if there is no such index.
  void AddPoint(vec3 point, vec3 normal, int index = -1);

  // Do nothing if the index is invalid.
  void ChangePoint(vec3 point, vec3 normal, int index);
  void RemovePoint(int index);
  void Clear() { points.clear(); }

  // Return a zero vector if the index is invalid.
  vec3 GetVertex(int n) const;
  vec3 GetNormal(int n) const;
  int GetNVertices() const { return static_cast<int>(points.size()); }
  int GetNNormals() const { return GetNVertices(); }

  // Rebuilds the mesh from the current points.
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
