#pragma once

#include <memory>
#include <utility>

#include "platform/describe/Json.h"
#include "platform/describe/Reading.h"

namespace qv {

struct ValueKind;
template <class T>
struct Value;

// A field that shows a shared resource or a private copy of one, used like a plain pointer. A copied field
// keeps the private copy alive as long as it needs it.
template <class Kind>
class ResourceLink {
 public:
  ResourceLink(const Kind* shared = nullptr) : resource(std::shared_ptr<const Kind>(), shared) {}
  explicit ResourceLink(std::shared_ptr<const Kind> copy) : resource(std::move(copy)) {}

  operator const Kind*() const { return resource.get(); }
  const Kind* operator->() const { return resource.get(); }

  // How such a field stands in a text: as the path of a shared resource.
  static void Read(void* value, const Json& json, Reading& reading) {
    const Kind* shared = nullptr;
    if (ReadValue(json, shared, reading)) *static_cast<ResourceLink*>(value) = shared;
  }
  static void Write(const void* value, Json& json) {
    const Kind* shown = *static_cast<const ResourceLink*>(value);
    Value<const Kind*>::KIND.write(&shown, json);
  }

 private:
  std::shared_ptr<const Kind> resource;
};

}  // namespace qv
