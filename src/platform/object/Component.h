#pragma once

#include "platform/base/Event.h"
#include "platform/describe/ClassInfo.h"
#include "platform/object/Entity.h"
#include "platform/object/SceneObject.h"
#include "platform/routine/Routine.h"

namespace qv {

struct Contact;
class World;

// One ability of a scene object. The game consists of classes derived from this one; they override the hooks
// that they need, and keep these public: the frame only calls those that are overridden.
class Component : public Entity {
 public:
  // ---- Hooks, in the order of a life ----

  // Inside the call that makes the object or adds the component, after its fields were set; on an inactive
  // object at its first activation.
  virtual void WhenCreated() {}
  // Whenever it becomes enabled on an active object.
  virtual void WhenEnabled() {}
  // Once, before its first frame; never inside the call that made it.
  virtual void WhenStarted() {}
  virtual void EachPhysicsStep() {}
  virtual void EachFrame() {}
  virtual void EachLateFrame() {}
  // Whenever it stops being enabled on an active object, also when it is destroyed.
  virtual void WhenDisabled() {}
  // At the frame's destruction point; all references are still good.
  virtual void WhenDestroyed() {}

  // The program goes to the background (true) or comes back (false); it also comes there once, with the first
  // frame.
  virtual void WhenPaused(bool) {}
  // The program ends; comes before anything is destroyed.
  virtual void WhenQuitting() {}

  // What this object draws comes into some camera's sight, or leaves the last one's.
  virtual void WhenShown() {}
  virtual void WhenHidden() {}

  // A trigger volume meets a box; told to the components of both objects, also to disabled ones.
  virtual void WhenTouched(const Contact&) {}
  virtual void WhileTouching(const Contact&) {}
  virtual void WhenParted(const Contact&) {}

  // ---- Where it belongs ----

  SceneObject& Object() const { return *object; }
  Transform& Place() const { return object->Place(); }
  World& GetWorld() const { return object->GetWorld(); }
  const ClassInfo& Info() const { return *info; }
  const char* OwnerName() const override { return object ? object->name.c_str() : "a component"; }

  // ---- Being enabled ----

  bool IsEnabled() const { return enabled; }
  // Enabled, and on an active object: only then it gets frame calls.
  bool IsAtWork() const { return atWork; }
  void SetEnabled(bool on);

  // ---- Routines ----

  // Runs the routine's first segment now; it ends with this component or when the object is deactivated.
  RoutineRef Start(Routine routine) { return RunningRoutine::Begin(*this, std::move(routine)); }
  void StopRoutines() { routines.EndAllOwned(); }
  bool MayRunRoutines() const;

  // ---- Its end ----

  // Removes this component alone, at the end of the frame.
  void Destroy();
  void DestroyNow();

  // Calls the described method of this name. False if there is none.
  bool Call(std::string_view method, const CallArgument& argument = {});

 protected:
  Component() { Owner::Making::Begin(*this); }

  // For the platform's own base classes, which must not depend on the hooks above: it came to work or ceased
  // to. Runs before WhenEnabled and after WhenDisabled.
  virtual void WorkChanged() {}

  // What joins this owner ends as the component's routines do: also when the object is deactivated.
  Owner& WhileActive() { return routines; }

 private:
  friend class Activation;
  friend class Destruction;
  friend class FrameList;
  friend class RunningRoutine;
  friend class SceneObject;
  friend class World;

  void Create();
  void UpdateWork();

  SceneObject* object = nullptr;
  const ClassInfo* info = nullptr;
  Owner routines;
  enum class Stage : unsigned char { NEW, BEING_CREATED, CREATED };

  bool enabled = true;
  Stage stage = Stage::NEW;
  bool atWork = false;
  bool started = false;
  bool queuedToStart = false;
  int framePlaces[3] = {-1, -1, -1};  // its places in the world's frame lists
};

}  // namespace qv

#include "platform/object/Search.h"
