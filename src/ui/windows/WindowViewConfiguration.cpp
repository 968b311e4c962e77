/*
 * Logs why a view didn't get a parameter: with two parameters, place 1 has another type, place 2
 * has none.
 */
#include "ui/windows/WindowViewConfiguration.h"

#include "platform/base/Log.h"
#include "platform/describe/TypeName.h"

namespace qv {

void WindowViewConfiguration::ReportMissing(std::size_t place, std::type_index wanted) const {
  LogError("A window expected {} as parameter {}, but got {}", TypeName(wanted), place,
           place < parameters.size() ? "another type" : "none");
}

}  // namespace qv
