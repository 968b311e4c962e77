#pragma once

#include <functional>
#include <map>
#include <vector>

#include "core/Singleton.h"
#include "core/pools/Poolable.h"

namespace qv {

// Ready-made copies of one template. They stay below the pool's object, and nothing about a copy is reset:
// its next user sets what it needs.
class Pool : public Component {
 public:
  // Fills a new pool.
  void Init(const SceneObject& copiedTemplate, int size, Poolable::ACTION_WHEN_EMPTY whenEmpty);

  // A free copy, the one that rested longest; null if there is none and none may be made. It is still
  // inactive.
  Poolable* GetElement();
  Poolable* GetElement(vec3 position);
  Poolable* GetElement(vec3 position, quat rotation, bool getEnabled);

  // Makes one more copy, which is free.
  Poolable& AddNewInstance();
  // Lets the caller prepare every copy that there is.
  void Initialize(const std::function<void(Poolable&)>& prepare);

  // The copies, the one that was handed out longest ago first.
  const std::vector<Ref<Poolable>>& PooledElements() const { return pooledElements; }

 private:
  const SceneObject* original = nullptr;
  Poolable::ACTION_WHEN_EMPTY actionWhenEmpty = Poolable::CREATE_NEW;
  std::vector<Ref<Poolable>> pooledElements;
};

// Keeps a pool for every template that is used much, such as the numbers that rise from the board.
class PoolManager : public Singleton<PoolManager> {
 public:
  // Makes the pool of a template. It must have none.
  Pool& Register(const SceneObject& original);
  Pool* GetPool(const SceneObject& original, bool registerIfNotYetRegistered = true);

  // An active copy of the template at this place, or null if its pool has none to give.
  SceneObject* Instantiate(const SceneObject& original, vec3 position = {0, 0, 0},
                           quat rotation = {1, 0, 0, 0});
  // The same for a template that is known by one of its components.
  template <class T>
  T* Instantiate(const T& original, vec3 position = {0, 0, 0}, quat rotation = {1, 0, 0, 0}) {
    SceneObject* copy = Instantiate(original.Object(), position, rotation);
    return copy ? copy->Find<T>() : nullptr;
  }

 private:
  std::map<const SceneObject*, Ref<Pool>> pools;
};

}  // namespace qv
