#include "core/files/VectorSerializeData.h"

#include "platform/describe/Describe.h"

namespace qv {

void Vector2SerializeData::Describe(ClassDescription& is) {
  is.Field("x", &Vector2SerializeData::x);
  is.Field("y", &Vector2SerializeData::y);
}

void Vector3SerializeData::Describe(ClassDescription& is) {
  is.Field("x", &Vector3SerializeData::x);
  is.Field("y", &Vector3SerializeData::y);
  is.Field("z", &Vector3SerializeData::z);
}

}  // namespace qv
