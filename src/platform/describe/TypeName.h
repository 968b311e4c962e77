#pragma once

#include <string>
#include <typeindex>

namespace qv {

// Returns a class's name as it is written in the code, for messages: "Sprite".
std::string TypeName(std::type_index type);

}  // namespace qv
