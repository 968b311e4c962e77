#pragma once

#include <string>
#include <typeindex>

namespace qv {

// A class's name as it stands in the code, for messages: "Sprite".
std::string TypeName(std::type_index type);

}  // namespace qv
