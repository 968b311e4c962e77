#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

// A call to a method by name, which is set in the content files. Buttons use this, for example. See
// ClassDescription::Method.
struct NamedCall {
  static void Describe(ClassDescription& is);

  Ref<SceneObject> object;  // the object whose components have the method; if unset, the caller itself
  std::string method;
  float number = 0;  // passed to the method, if it takes an argument
  std::string text;

  // Reports a problem if the method doesn't exist.
  void Check(Reading& reading);

  bool operator==(const NamedCall&) const = default;
};

// Makes the calls in order. Logs an error if no component has the method.
void Make(const std::vector<NamedCall>& calls, SceneObject& caller);

}  // namespace qv
