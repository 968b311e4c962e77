/*
 * Describes the settings of pooled objects and implements the timed deactivation that frees a
 * copy.
 */
#include "core/pools/Poolable.h"

#include "platform/describe/Describe.h"

namespace qv {

const EnumNames& NamesOf(Poolable::ACTION_WHEN_EMPTY) {
  // The names have to stay in the order of the enumerators.
  static const EnumNames names{"RETURN_NULL", "RETURN_OLDEST", "CREATE_NEW"};
  return names;
}

void Poolable::Describe(ClassDescription& is) {
  is.Named("Poolable");
  is.Field("poolSize", &Poolable::poolSize);
  is.Field("actionWhenEmpty", &Poolable::actionWhenEmpty);
}

void DisableOnTime::Describe(ClassDescription& is) {
  is.Named("DisableOnTime");
  is.Field("disableTime", &DisableOnTime::disableTime);
}

Routine DisableOnTime::DisableLater() {
  // The delay is read when the routine starts, so later changes to disableTime do not affect a
  // running wait.
  co_await Seconds(disableTime);
  Object().SetActive(false);
}

}  // namespace qv
