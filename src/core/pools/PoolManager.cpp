/*
 * Hands out reusable copies of templates, with one pool per template. PoolManager finds or
 * registers the pool for a template, and the pool picks a copy, places it and activates it. There
 * is no call to give a copy back: its availability is asked anew at each request. The order of
 * pooledElements records when copies were handed out, so GetElement has to keep it up to date.
 */
#include "core/pools/PoolManager.h"

#include <algorithm>

namespace qv {

void Pool::Init(const SceneObject& copiedTemplate, int size, Poolable::ACTION_WHEN_EMPTY whenEmpty) {
  original = &copiedTemplate;
  actionWhenEmpty = whenEmpty;
  for (int i = 0; i < size; ++i) AddNewInstance();
}

Poolable& Pool::AddNewInstance() {
  SceneObject& copy = GetWorld().Instantiate(*original, vec3(0), {1, 0, 0, 0}, &Object());
  Poolable* poolable = copy.Find<Poolable>();
  pooledElements.push_back(poolable ? *poolable : copy.Add<Poolable>());
  // An inactive object counts as free, so the new copy can be handed out at once.
  copy.SetActive(false);
  return *pooledElements.back();
}

void Pool::Initialize(const std::function<void(Poolable&)>& prepare) {
  // Iterates over a copy of the list, so the function may take or add elements without
  // invalidating the loop.
  for (const Ref<Poolable>& element : std::vector(pooledElements))
    if (element) prepare(*element);
}

Poolable* Pool::GetElement() {
  // Copies destroyed elsewhere leave null references, which have to go before the search below
  // dereferences each element.
  std::erase_if(pooledElements, [](const Ref<Poolable>& element) { return !element; });
  auto free =
      std::ranges::find_if(pooledElements, [](const Ref<Poolable>& each) { return each->IsAvailable(); });
  if (free == pooledElements.end()) {
    if (actionWhenEmpty == Poolable::RETURN_NULL) return nullptr;
    if (actionWhenEmpty == Poolable::CREATE_NEW) AddNewInstance();
    if (pooledElements.empty()) return nullptr;
    // Set again because adding a copy can invalidate iterators. A new copy is at the end, the
    // oldest one at the front.
    free = actionWhenEmpty == Poolable::CREATE_NEW ? pooledElements.end() - 1 : pooledElements.begin();
  }
  // Moves the chosen copy to the end and keeps the order of the others: A, B, C becomes A, C, B if
  // B is chosen.
  std::rotate(free, free + 1, pooledElements.end());
  return pooledElements.back().Get();
}

Poolable* Pool::GetElement(vec3 position) {
  Poolable* element = GetElement();
  if (element) element->Place().SetPosition(position);
  return element;
}

Poolable* Pool::GetElement(vec3 position, quat rotation, bool getEnabled) {
  Poolable* element = GetElement(position);
  if (!element) return nullptr;
  element->Place().SetRotation(rotation);
  element->Object().SetActive(getEnabled);
  return element;
}

Pool& PoolManager::Register(const SceneObject& original) {
  if (pools.contains(&original))
    throw std::logic_error("The pool of \"" + original.name + "\" already exists");
  Pool& pool = GetWorld().NewObject("Pool " + original.name, &Object()).Add<Pool>();
  pools[&original] = pool;
  const Poolable* poolable = original.Find<Poolable>();
  // A template without a Poolable gets an empty pool that grows on demand.
  pool.Init(original, poolable ? poolable->poolSize : 0,
            poolable ? poolable->actionWhenEmpty : Poolable::CREATE_NEW);
  return pool;
}

Pool* PoolManager::GetPool(const SceneObject& original, bool registerIfNotYetRegistered) {
  auto known = pools.find(&original);
  if (known != pools.end()) return known->second.Get();
  return registerIfNotYetRegistered ? &Register(original) : nullptr;
}

SceneObject* PoolManager::Instantiate(const SceneObject& original, vec3 position, quat rotation) {
  Poolable* element = GetPool(original)->GetElement(position, rotation, true);
  return element ? &element->Object() : nullptr;
}

}  // namespace qv
