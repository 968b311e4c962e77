#pragma once

#include "platform/object/SceneObject.h"

namespace qv {

// Copies trees of objects. References from one object of the tree to another are turned to the copies.
class Copying {
 public:
  // A copy outside of any scene, on which no hook has run.
  static SceneObject* CopyTree(const SceneObject& original);

  // Copies one component's fields to another of the same class.
  static void CopyComponent(const Component& from, Component& to);

  // What a reference to this should become in the copy: its twin, or itself when it stands outside of the
  // tree.
  static Entity* TwinOf(Entity* entity) { return entity && entity->twin ? entity->twin : entity; }

  // The same for the object of this component; returns the component's copy.
  static Component* CopyAlongWith(const Component& original, SceneObject*& tree);

 private:
  static SceneObject* CopyObjects(const SceneObject& original);
  static void CopyAllFields(const SceneObject& original);
  static void ForgetTwins(const SceneObject& original);
};

}  // namespace qv
