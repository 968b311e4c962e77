#pragma once

#include "platform/base/Event.h"
#include "platform/describe/ClassInfo.h"
#include "platform/object/Entity.h"
#include "platform/object/SceneObject.h"
#include "platform/routine/Routine.h"

namespace qv {

struct Contact;
class World;

// A behaviour of a scene object. The game consists of subclasses of this class. They override the hooks that
// they need, and keep them public. The hooks that run in every frame are only called if they are overridden.
class Component : public Entity {
 public:
  // ---- Hooks, in the order in which they are called ----

  // Called when the object is created or the component is added. Fields that come from a file or a copied
  // object are already set. If the object is inactive, this is called when it is first activated.
  virtual void WhenCreated() {}
  // Called whenever the component becomes enabled on an active object.
  virtual void WhenEnabled() {}
  // Called once, before the component's first frame, but never during the call that created it.
  virtual void WhenStarted() {}
  virtual void EachPhysicsStep() {}
  virtual void EachFrame() {}
  virtual void EachLateFrame() {}
  // Called whenever the component stops being enabled on an active object, including when it is destroyed.
  virtual void WhenDisabled() {}
  // Called when the component is destroyed. All references are still valid.
  virtual void WhenDestroyed() {}

  // Called with true when the program goes to the background, and with false when it returns. Also called
  // once after the first frame, with false. Inactive objects are not notified.
  virtual void WhenPaused(bool) {}
  // Called when the program ends, before anything is destroyed. Inactive objects are not notified.
  virtual void WhenQuitting() {}

  // Called when the first camera starts to see what this object draws, and when the last one stops.
  virtual void WhenShown() {}
  virtual void WhenHidden() {}

  // Called when a trigger volume starts to overlap a box, in each physics step while they overlap, and when
  // they separate. The components of both objects are called, including disabled ones.
  virtual void WhenTouched(const Contact&) {}
  virtual void WhileTouching(const Contact&) {}
  virtual void WhenSeparated(const Contact&) {}

  // ---- Object and world ----

  SceneObject& Object() const { return *object; }
  Transform& Place() const { return object->Place(); }
  World& GetWorld() const { return object->GetWorld(); }
  const ClassInfo& Info() const { return *info; }
  const char* OwnerName() const override { return object ? object->name.c_str() : "a component"; }

  // ---- Enabling ----

  bool IsEnabled() const { return enabled; }
  // Whether the component is enabled on an active object. The per-frame hooks are only called while this is
  // true.
  bool IsActiveAndEnabled() const { return activeAndEnabled; }
  void SetEnabled(bool on);

  // ---- Routines ----

  // Starts a routine and runs it up to its first wait. It is stopped when this component is destroyed or the
  // object is deactivated.
  RoutineRef Start(Routine routine) { return RunningRoutine::Begin(*this, std::move(routine)); }
  void StopRoutines() { routines.EndAllOwned(); }
  bool MayRunRoutines() const;

  // ---- Destruction ----

  // Destroys only this component, not its object, at the next destruction point (see Destruction).
  void Destroy();
  void DestroyNow();

  // Calls the method that the class describes under this name. Returns false if there is none.
  bool Call(std::string_view method, const CallArgument& argument = {});

 protected:
  Component() { Owner::Making::Begin(*this); }

  // Called when IsActiveAndEnabled changes, before WhenEnabled and after WhenDisabled. Only for base classes
  // in the platform: subclasses may override the hooks above without calling the base class.
  virtual void ActivationChanged() {}

  // Returns an owner for things that end together with the component's routines: when StopRoutines is called,
  // the object is deactivated, or the component is destroyed.
  Owner& WhileActive() { return routines; }

 private:
  friend class Activation;
  friend class Destruction;
  friend class FrameList;
  friend class RunningRoutine;
  friend class SceneObject;
  friend class World;

  void Create();
  void UpdateActivation();

  SceneObject* object = nullptr;
  const ClassInfo* info = nullptr;
  Owner routines;
  enum class Stage : unsigned char { NEW, BEING_CREATED, CREATED };

  bool enabled = true;
  Stage stage = Stage::NEW;
  bool activeAndEnabled = false;
  bool started = false;
  bool queuedToStart = false;
  int framePlaces[3] = {-1, -1, -1};  // the indices in the world's frame lists, or -1
};

}  // namespace qv

#include "platform/object/Search.h"
