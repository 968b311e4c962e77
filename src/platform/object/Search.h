#pragma once

// The bodies of SceneObject's searches, which need to know what a component is. Included by Component.h.

#include <vector>

namespace qv {

template <class T>
T* SceneObject::Find() const {
  for (Component* component : components)
    if (!component->IsDoomed())
      if (T* found = dynamic_cast<T*>(component)) return found;
  return nullptr;
}

template <class T>
T* SceneObject::FindInTree(Search search) const {
  if (search == Search::ACTIVE && !activeInTree && !IsTemplate()) return nullptr;
  if (T* found = Find<T>()) return found;
  for (SceneObject* child : Children())
    if (T* found = child->FindInTree<T>(search)) return found;
  return nullptr;
}

template <class T>
T* SceneObject::FindAbove() const {
  for (const SceneObject* object = this; object; object = object->parent)
    if (T* found = object->Find<T>()) return found;
  return nullptr;
}

template <class T>
void SceneObject::Collect(std::vector<T*>& found, Search search) const {
  if (search == Search::ACTIVE && !activeInTree && !IsTemplate()) return;
  for (Component* component : components)
    if (!component->IsDoomed())
      if (T* match = dynamic_cast<T*>(component)) found.push_back(match);
  for (SceneObject* child : Children()) child->Collect<T>(found, search);
}

template <class T>
std::vector<T*> SceneObject::FindAll() const {
  std::vector<T*> found;
  for (Component* component : components)
    if (!component->IsDoomed())
      if (T* match = dynamic_cast<T*>(component)) found.push_back(match);
  return found;
}

template <class T>
std::vector<T*> SceneObject::FindAllInTree(Search search) const {
  std::vector<T*> found;
  Collect<T>(found, search);
  return found;
}

}  // namespace qv
