#pragma once

#include <algorithm>
#include <stdexcept>
#include <vector>

#include "core/log/Logger.h"
#include "platform/describe/TypeName.h"
#include "platform/object/World.h"

namespace qv {

// Creates the object for a singleton of this class, using the class's template if there is one.
SceneObject& MakeSingletonObject(const std::string& className);

// Whether the component is on an active object of a loaded scene and is not about to be destroyed.
bool IsInScene(const Component& component);

// Base class for managers: components with a single, globally accessible instance. Instance() looks for it in
// the loaded scenes. If there is none, it creates one from the template "Singleton/<class>", or on an empty
// object if that template does not exist.
template <class T>
class Singleton : public Component {
 public:
  Singleton() { All().push_back(this); }
  ~Singleton() override { std::erase(All(), this); }

  // Returns the instance, and creates it if necessary. Returns null during shutdown.
  static T* Instance() {
    if (AppIsQuitting()) {
      Logger::LogWarning(
          "[Singleton] Instance '{}' already destroyed on application quit. Won't create again - returning "
          "null.",
          TypeName(typeid(T)));
      return nullptr;
    }
    if (T* known = instance.Get()) return known;
    std::vector<T*> found;
    for (Singleton* each : All())
      if (IsInScene(*each)) found.push_back(static_cast<T*>(each));
    if (!found.empty()) instance = found.front();
    if (found.size() > 1)
      throw std::logic_error(
          "[Singleton] " + TypeName(typeid(T)) +
          "  Something went really wrong - there should never be more than 1 singleton! Reopenning "
          "the scene might fix it.");
    if (found.empty()) {
      SceneObject& object = MakeSingletonObject(TypeName(typeid(T)));
      instance = object.FindInTree<T>(Search::ALL);
      if (!instance && !object.IsMarkedForDestruction() && object.Components().empty())
        instance = object.Add<T>();
    }
    return instance.Get();
  }

  // Whether an instance exists. Never creates one, and is cheap enough to call every frame.
  static bool IsInstanceValid() {
    if (AppIsQuitting()) return false;
    return instance || std::ranges::any_of(All(), [](Singleton* each) { return IsInScene(*each); });
  }

  static bool AppIsQuitting() { return !World::Exists() || World::Current().IsEnding(); }

  // Raised when the game is about to quit.
  Event<> OnBeforeApplicationQuit;

  void WhenDestroyed() override { ReleaseInstance(); }
  void WhenQuitting() override { OnBeforeApplicationQuit(); }

 protected:
  // Overrides must call the base version.
  virtual void ReleaseInstance() { instance = nullptr; }

 private:
  // All objects of this class, including those in templates. The list is never freed, since templates may
  // outlive any static variable.
  static std::vector<Singleton*>& All() {
    static auto& all = *new std::vector<Singleton*>;
    return all;
  }

  static inline Ref<T> instance;
};

// Base class for singletons that live for the whole run. This class does not keep the object across scenes;
// add the component Persistent for that, or call World::KeepAcrossScenes.
template <class T>
class PersistentSingleton : public Singleton<T> {};

}  // namespace qv
