#pragma once

#include <string>
#include <vector>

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

// Makes the calls in their order. One that nobody answers goes to the log as an error.
void Make(const std::vector<NamedCall>& calls, SceneObject& caller);

}  // namespace qv
