#include "platform/describe/Describe.h"

#include <stdexcept>

namespace qv {

void Describe(ClassInfo& info, void (*describe)(ClassDescription&)) {
  ClassDescription description(info);
  describe(description);
}

void ClassDescription::Add(FieldInfo field, bool isComponents) {
  // The field's offset would be relative to a base class at an unknown position inside the component.
  if (info.isComponent && !isComponents)
    throw std::logic_error("the field " + field.name + " of " + info.name +
                           " belongs to a base class that is not a component");
  for (FieldInfo& known : info.fields) {
    if (known.name != field.name) continue;
    known = std::move(field);
    return;
  }
  info.fields.push_back(std::move(field));
}

}  // namespace qv
