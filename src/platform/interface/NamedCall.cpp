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
  reading.Complain("nobody on {} has a method \"{}\"", target->name, method);
}

void Value<NamedCall>::Read(void* value, const Json& json, Reading& reading) {
  auto& call = *static_cast<NamedCall*>(value);
  detail::ReadFields(InfoOf<NamedCall>(), &call, json, reading);
  const SceneObject* object = call.object ? call.object.Get() : reading.object;
  if (!object) return;
  for (const Component* component : object->Components())
    if (component->Info().Method(call.method)) return;
  reading.Complain("nobody on \"{}\" has a method \"{}\"", object->name, call.method);
}

void Value<NamedCall>::Write(const void* value, Json& json) {
  detail::WriteFields(InfoOf<NamedCall>(), value, json);
}

void Value<NamedCall>::Copy(void* to, const void* from, const Copying& copying) {
  InfoOf<NamedCall>().CopyFields(to, from, copying);
}

void Make(const std::vector<NamedCall>& calls, SceneObject& caller) {
  Ref<SceneObject> own = caller;
  for (const NamedCall& call : std::vector<NamedCall>(calls)) {
    SceneObject* object = call.object.IsUnset() ? own.Get() : call.object.Get();
    if (!object) continue;
    CallArgument argument;
    argument.number = call.number;
    argument.text = call.text;
    argument.object = own;
    if (object->Call(call.method, argument) == 0)
      LogError("{} calls {}, which nobody on {} has", own.Remains()->name, call.method, object->name);
  }
}

}  // namespace qv
