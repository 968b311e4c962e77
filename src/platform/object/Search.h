#pragma once

// Implements the search templates of SceneObject, which need the definition of Component. Included by
// Component.h.

#include <vector>

namespace qv {

namespace detail {

// Whether a component is a T. The answer is cached for each class, because dynamic_cast would take most of a
// search's time.
template <class T>
bool IsA(const Component& component) {
  enum Answer : unsigned char { UNKNOWN, YES, NO };
  // Indexed by the class's number. Never freed, because objects are searched until the program exits.
  static auto& answers = *new std::vector<Answer>;
  const std::size_t number = component.Info().number;
  if (number >= answers.size()) answers.resize(number + 1);
  Answer& answer = answers[number];
  if (answer == UNKNOWN) answer = dynamic_cast<const T*>(&component) ? YES : NO;
  return answer == YES;
}

}  // namespace detail

template <class T>
T* SceneObject::Find() const {
  for (Component* component : components)
    if (!component->IsMarkedForDestruction() && detail::IsA<T>(*component))
      return dynamic_cast<T*>(component);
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
T* SceneObject::FindInParents() const {
  for (const SceneObject* object = this; object; object = object->parent)
    if (T* found = object->Find<T>()) return found;
  return nullptr;
}

template <class T>
void SceneObject::Collect(std::vector<T*>& found, Search search) const {
  if (search == Search::ACTIVE && !activeInTree && !IsTemplate()) return;
  for (Component* component : components)
    if (!component->IsMarkedForDestruction() && detail::IsA<T>(*component))
      found.push_back(dynamic_cast<T*>(component));
  for (SceneObject* child : Children()) child->Collect<T>(found, search);
}

template <class T>
std::vector<T*> SceneObject::FindAll() const {
  std::vector<T*> found;
  for (Component* component : components)
    if (!component->IsMarkedForDestruction() && detail::IsA<T>(*component))
      found.push_back(dynamic_cast<T*>(component));
  return found;
}

template <class T>
std::vector<T*> SceneObject::FindAllInTree(Search search) const {
  std::vector<T*> found;
  Collect<T>(found, search);
  return found;
}

}  // namespace qv
