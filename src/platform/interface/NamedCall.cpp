/*
 * Checks calls by name when they are read, and makes them later on all components of the target.
 */
#include "platform/interface/NamedCall.h"

#include "platform/describe/Describe.h"

namespace qv {

void NamedCall::Describe(ClassDescription& is) {
  is.Field("object", &NamedCall::object);
  is.Field("method", &NamedCall::method);
  is.Field("number", &NamedCall::number);
  is.Field("text", &NamedCall::text);
  is.AfterReading(&NamedCall::Check);
}

void NamedCall::Check(Reading& reading) {
  SceneObject* target = object ? object.Get() : reading.object;
  if (!target) return;
  for (const Component* component : target->Components())
    if (component->Info().Method(method)) return;
  reading.ReportProblem("no component of {} has a method \"{}\"", target->name, method);
}

void Make(const std::vector<NamedCall>& calls, SceneObject& caller) {
  // A call may destroy the caller or change the list it came from, hence the reference and the
  // copy below.
  Ref<SceneObject> own = caller;
  for (const NamedCall& call : std::vector<NamedCall>(calls)) {
    // Only an unset object means the caller. A target that was set but has been destroyed is
    // skipped.
    SceneObject* object = call.object.IsUnset() ? own.Get() : call.object.Get();
    if (!object) continue;
    CallArgument argument;
    argument.number = call.number;
    argument.text = call.text;
    argument.object = own;
    if (object->Call(call.method, argument) == 0)
      LogError("{} calls {}, but no component of {} has this method", own.GetEvenIfDestroyed()->name,
               call.method, object->name);
  }
}

}  // namespace qv
