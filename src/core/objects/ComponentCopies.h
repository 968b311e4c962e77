#pragma once

#include <typeinfo>

#include "platform/object/Component.h"
#include "platform/object/Copying.h"

namespace qv {

// Copies the fields of another component into this one. Returns null and copies nothing if their classes
// differ. To add a copy of a component to an object, use SceneObject::AddCopy.
template <class T>
T* GetCopyOf(T& component, const Component& other) {
  if (typeid(component) != typeid(other)) return nullptr;
  Copying::CopyComponent(other, component);
  return &component;
}

}  // namespace qv
