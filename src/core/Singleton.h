#pragma once

#include <stdexcept>

#include "core/SingletonSearch.h"
#include "core/log/Logger.h"
#include "platform/describe/TypeName.h"

namespace qv {

// A component of which there is exactly one, reached from everywhere through its class: the managers of the
// game. The instance is looked for in the loaded scenes; if there is none, it is made from the template
// "Singleton/<class>", or on an empty object.
template <class T>
class Singleton : public Component {
 public:
  // The instance, found or made. Null once the game is ending.
  static T* Instance() {
    if (AppIsQuitting()) {
      Logger::LogWarning(
          "[Singleton] Instance '{}' already destroyed on application quit. Won't create again - returning "
          "null.",
          TypeName(typeid(T)));
      return nullptr;
    }
    if (T* known = instance.Get()) return known;
    std::vector<T*> found = World::Current().FindAll<T>();
    if (!found.empty()) instance = found.front();
    if (found.size() > 1)
      throw std::logic_error(
          "[Singleton] " + TypeName(typeid(T)) +
          "  Something went really wrong - there should never be more than 1 singleton! Reopenning "
          "the scene might fix it.");
    if (found.empty()) {
      SceneObject& object = MakeSingletonObject(TypeName(typeid(T)));
      instance = object.FindInTree<T>(Search::ALL);
      if (!instance && !object.IsDoomed() && object.Components().empty()) instance = object.Add<T>();
    }
    return instance.Get();
  }

  // Whether there is an instance; never makes one.
  static bool IsInstanceValid() {
    if (AppIsQuitting()) return false;
    return instance || World::Current().Get<SingletonSearch>().Finds<T>();
  }

  static bool AppIsQuitting() { return !World::Exists() || World::Current().IsEnding(); }

  // The game is about to end.
  Event<> OnBeforeApplicationQuit;

  void WhenDestroyed() override { ReleaseInstance(); }
  void WhenQuitting() override { OnBeforeApplicationQuit(); }

 protected:
  // Overrides call this one too.
  virtual void ReleaseInstance() { instance = nullptr; }

 private:
  static inline Ref<T> instance;
};

// A manager that is meant to live for the whole run.
template <class T>
class PersistentSingleton : public Singleton<T> {};

}  // namespace qv
