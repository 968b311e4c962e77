#pragma once

#include "platform/object/SceneObject.h"

namespace qv {

// Copies trees of objects. References within the tree point to the copies.
class Copying {
 public:
  // Returns a copy that belongs to no scene. None of its hooks have run.
  static SceneObject* CopyTree(const SceneObject& original);

  // Copies one component's fields to another of the same class.
  static void CopyComponent(const Component& from, Component& to);

  // Returns what a reference to this entity becomes in the copy: the entity's copy, or the entity itself if
  // it is outside the copied tree.
  static Entity* TwinOf(Entity* entity) { return entity && entity->twin ? entity->twin : entity; }

  // Copies the component's object with all its descendants to `tree`, and returns the copy of the component.
  static Component* CopyAlongWith(const Component& original, SceneObject*& tree);

 private:
  static SceneObject* CopyObjects(const SceneObject& original);
  static void CopyAllFields(const SceneObject& original);
  static void ForgetTwins(const SceneObject& original);
};

}  // namespace qv
