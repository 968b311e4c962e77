#pragma once

#include <functional>
#include <map>
#include <vector>

#include "core/Singleton.h"
#include "core/pools/Poolable.h"

namespace qv {

// An object pool with copies of one template. The copies are children of the pool's object. They are not
// reset between uses, so callers have to set everything they need.
class Pool : public Component {
 public:
  // Configures a new pool and creates its first copies. Call this only once.
  void Init(const SceneObject& copiedTemplate, int size, Poolable::ACTION_WHEN_EMPTY whenEmpty);

  // Returns the free copy that was used least recently, without activating it. If no copy is free, the result
  // depends on actionWhenEmpty, and may be null.
  Poolable* GetElement();
  Poolable* GetElement(vec3 position);
  Poolable* GetElement(vec3 position, quat rotation, bool getEnabled);

  // Adds one more free copy.
  Poolable& AddNewInstance();
  // Calls the function for every copy in the pool.
  void Initialize(const std::function<void(Poolable&)>& prepare);

  // All copies, least recently used first.
  const std::vector<Ref<Poolable>>& PooledElements() const { return pooledElements; }

 private:
  const SceneObject* original = nullptr;
  Poolable::ACTION_WHEN_EMPTY actionWhenEmpty = Poolable::CREATE_NEW;
  std::vector<Ref<Poolable>> pooledElements;
};

// Keeps an object pool for each frequently used template, such as a cannon's shots.
class PoolManager : public Singleton<PoolManager> {
 public:
  // Creates the pool for a template. Throws if it already has one.
  Pool& Register(const SceneObject& original);
  Pool* GetPool(const SceneObject& original, bool registerIfNotYetRegistered = true);

  // Returns an active copy of the template at this position, or null if its pool is exhausted.
  SceneObject* Instantiate(const SceneObject& original, vec3 position = {0, 0, 0},
                           quat rotation = {1, 0, 0, 0});
  // Like the overload above, but identifies the template by one of its components and returns that component
  // of the copy.
  template <class T>
  T* Instantiate(const T& original, vec3 position = {0, 0, 0}, quat rotation = {1, 0, 0, 0}) {
    SceneObject* copy = Instantiate(original.Object(), position, rotation);
    return copy ? copy->Find<T>() : nullptr;
  }

 private:
  std::map<const SceneObject*, Ref<Pool>> pools;
};

}  // namespace qv
