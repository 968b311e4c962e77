/*
 * Maps the tables of named values to their data keys and finds the shared table, from which
 * numbers are read by name.
 */
#include "data/config/TweaksSystem.h"

#include "platform/describe/Describe.h"

namespace qv {

void TweaksSystem::Describe(ClassDescription& is) {
  is.Named("TweaksSystem");
  is.Field("intValues", &TweaksSystem::intValues);
  is.Field("floatValues", &TweaksSystem::floatValues);
  is.Field("stringValues", &TweaksSystem::stringValues);
}

const TweaksSystem& TweaksSystem::Instance() {
  // Stands in when the resource is not found, so callers always get a usable reference.
  static const TweaksSystem none;
  const auto* table = Resources::All().Find<TweaksSystem>("data/Tweaks");
  return table ? *table : none;
}

int TweaksSystem::IntValue(const std::string& name, int otherwise) const {
  auto value = intValues.find(name);
  return value == intValues.end() ? otherwise : value->second;
}

}  // namespace qv
