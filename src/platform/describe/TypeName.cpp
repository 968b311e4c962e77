/*
 * Demangles a type's name and cuts off its namespaces.
 */
#include "platform/describe/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

namespace qv {

std::string TypeName(std::type_index type) {
  int status = 0;
  std::unique_ptr<char, decltype(&std::free)> readable(
      abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), &std::free);
  std::string name = status == 0 ? readable.get() : type.name();
  // Without a colon, rfind gives npos, and npos + 1 is 0, so the whole name stays.
  return name.substr(name.rfind(':') + 1);
}

}  // namespace qv
