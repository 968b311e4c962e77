#pragma once

#include <algorithm>
#include <stdexcept>
#include <vector>

#include "core/log/Logger.h"
#include "platform/describe/TypeName.h"
#include "platform/object/World.h"

namespace qv {

// Makes the object that will carry the single instance of this class: from its template if there is one.
SceneObject& MakeSingletonObject(const std::string& className);

// Whether it is on an active object of a loaded scene, and will be there after this frame.
bool StandsInScene(const Component& component);

// A component of which there is exactly one, reached from everywhere through its class: the managers of the
// game. The instance is the one that stands in the loaded scenes; if there is none, it is made from the
// template "Singleton/<class>", or on an empty object.
template <class T>
class Singleton : public Component {
 public:
  Singleton() { All().push_back(this); }
  ~Singleton() override { std::erase(All(), this); }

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
    std::vector<T*> found;
    for (Singleton* each : All())
      if (StandsInScene(*each)) found.push_back(static_cast<T*>(each));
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

  // Whether there is an instance; never makes one. Cheap enough to be asked in every frame.
  static bool IsInstanceValid() {
    if (AppIsQuitting()) return false;
    return instance || std::ranges::any_of(All(), [](Singleton* each) { return StandsInScene(*each); });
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
  // Those on templates too. The list is never freed, since templates may outlive any static variable.
  static std::vector<Singleton*>& All() {
    static auto& all = *new std::vector<Singleton*>;
    return all;
  }

  static inline Ref<T> instance;
};

// A manager that is meant to live for the whole run.
template <class T>
class PersistentSingleton : public Singleton<T> {};

}  // namespace qv
