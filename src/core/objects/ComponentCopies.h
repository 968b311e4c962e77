#pragma once

#include <typeinfo>

#include "platform/object/Component.h"
#include "platform/object/Copying.h"

namespace qv {

// Gives a component the settings of another. Null, with nothing copied, unless they are of exactly one class.
// For a new component like another there is SceneObject::AddCopy.
template <class T>
T* GetCopyOf(T& component, const Component& other) {
  if (typeid(component) != typeid(other)) return nullptr;
  Copying::CopyComponent(other, component);
  return &component;
}

}  // namespace qv
