/*
 * Looks up described members by name, numbers the component classes and copies fields between
 * objects.
 */
#include "platform/describe/ClassInfo.h"

#include "platform/object/Copying.h"

namespace qv {

// The result points into the vector, so it is valid only while the vector stays unchanged.
const FieldInfo* ClassInfo::Field(std::string_view fieldName) const {
  for (const FieldInfo& field : fields)
    if (field.name == fieldName) return &field;
  return nullptr;
}

const PropertyInfo* ClassInfo::Property(std::string_view propertyName) const {
  for (const PropertyInfo& property : properties)
    if (property.name == propertyName) return &property;
  return nullptr;
}

const MethodInfo* ClassInfo::Method(std::string_view methodName) const {
  for (const MethodInfo& method : methods)
    if (method.name == methodName) return &method;
  return nullptr;
}

// Numbers start at 0 and follow the order in which component classes first pass through InfoOf.
std::size_t NextClassNumber() {
  static std::size_t last = 0;
  return last++;
}

// Both objects must be of this class, because fields are found by their offset from the object's
// address.
void ClassInfo::CopyFields(void* to, const void* from, const Copying& copying) const {
  for (const FieldInfo& field : fields) field.kind->copy(field.In(to), field.In(from), copying);
}

}  // namespace qv
