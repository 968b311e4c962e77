#include "platform/describe/Describe.h"

#include <stdexcept>

namespace qv {

void Describe(ClassInfo& info, void (*describe)(ClassDescription&)) {
  ClassDescription description(info);
  describe(description);
}

void ClassDescription::Add(FieldInfo field, bool isComponents) {
  // Its distance is counted from a base that stands elsewhere in the component.
  if (info.isComponent && !isComponents)
    throw std::logic_error("the field " + field.name + " of " + info.name +
                           " belongs to a base that is no component");
  for (FieldInfo& known : info.fields) {
    if (known.name != field.name) continue;
    known = std::move(field);
    return;
  }
  info.fields.push_back(std::move(field));
}

}  // namespace qv
