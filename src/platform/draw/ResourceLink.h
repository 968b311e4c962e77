#pragma once

#include <memory>
#include <utility>

#include "platform/describe/Json.h"
#include "platform/describe/Reading.h"

namespace qv {

struct ValueKind;
template <class T>
struct Value;

// A field that refers to a shared resource or to a private copy of one, and is used like a plain pointer. The
// private copy exists as long as some field refers to it.
template <class Kind>
class ResourceLink {
 public:
  ResourceLink(const Kind* shared = nullptr) : resource(std::shared_ptr<const Kind>(), shared) {}
  explicit ResourceLink(std::shared_ptr<const Kind> copy) : resource(std::move(copy)) {}

  operator const Kind*() const { return resource.get(); }
  const Kind* operator->() const { return resource.get(); }

  // Read and write the field as the path of a shared resource.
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
