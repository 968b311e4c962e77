#pragma once

#include <string>
#include <vector>

#include "platform/describe/Value.h"
#include "platform/object/Component.h"

namespace qv {

// A method that content asks for by its name, such as what a button does. See ClassDescription::Method.
struct NamedCall {
  static void Describe(ClassDescription& is);

  Ref<SceneObject> object;  // whose components have the method; unset for the caller's own object
  std::string method;
  float number = 0;  // what the method is given, if it takes anything
  std::string text;

  // Complains of a method that does not exist.
  void Check(Reading& reading);

  bool operator==(const NamedCall&) const = default;
};

// Content may only name methods that are there.
template <>
struct Value<NamedCall> {
  static void Read(void* value, const Json& json, Reading& reading);
  static void Write(const void* value, Json& json);
  static void Copy(void* to, const void* from, const Copying& copying);
  static constexpr ValueKind KIND{"a call", Read, Write, Copy};
};

// Makes the calls in their order. One that nobody answers goes to the log as an error.
void Make(const std::vector<NamedCall>& calls, SceneObject& caller);

}  // namespace qv
