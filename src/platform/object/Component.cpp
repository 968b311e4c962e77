/*
 * Moves a component through creation, enabling and disabling, and keeps the world's per-frame
 * lists in step with that.
 */
#include "platform/object/Component.h"

#include "platform/object/Destruction.h"
#include "platform/object/World.h"

namespace qv {

void Component::SetEnabled(bool on) {
  enabled = on;
  // Before the component belongs to an object in a scene, only the flag is stored.
  if (object && object->scene) UpdateActivation();
}

bool Component::MayRunRoutines() const { return object && object->activeInTree && life != Life::DEAD; }

void Component::Create() {
  // In this stage, UpdateActivation can't enable the component, even if WhenCreated calls
  // SetEnabled. Activation moves it on to CREATED.
  stage = Stage::BEING_CREATED;
  CatchAndLog("WhenCreated", [this] { WhenCreated(); });
}

void Component::UpdateActivation() {
  bool should = enabled && stage == Stage::CREATED && object->activeInTree && life != Life::DEAD && !isEnding;
  if (should == activeAndEnabled) return;
  // Set before the hooks run, so that a nested call from one of them compares with the new state.
  activeAndEnabled = should;
  World& world = GetWorld();
  FrameList* lists[] = {&world.physicsCalls, &world.frameCalls, &world.lateCalls};
  if (should) {
    if (started) {
      // Bit i belongs to list i: hooks of 5, binary 101, adds it to physicsCalls and lateCalls.
      for (int i = 0; i < 3; ++i)
        if (info->hooks & (1u << i)) lists[i]->Add(*this);
    } else if (!queuedToStart) {
      // Prevents a second entry if it is disabled and enabled again before it starts.
      queuedToStart = true;
      world.toStart.push_back(this);
    }
    ActivationChanged();
    CatchAndLog("WhenEnabled", [&] { WhenEnabled(); });
  } else {
    for (int i = 0; i < 3; ++i) lists[i]->Remove(*this);
    CatchAndLog("WhenDisabled", [&] { WhenDisabled(); });
    ActivationChanged();
  }
}

void Component::Destroy() { Destruction::Request(*this); }

void Component::DestroyNow() { Destruction::Destroy(*this); }

bool Component::Call(std::string_view method, const CallArgument& argument) {
  const MethodInfo* found = info->Method(method);
  if (!found) return false;
  CatchAndLog("a call by name", [&] { found->call(this, argument); });
  return true;
}

}  // namespace qv
