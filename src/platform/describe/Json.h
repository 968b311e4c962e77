#pragma once

#include <nlohmann/json_fwd.hpp>

namespace qv {

// Parsed JSON of any kind. Objects keep the order of their members. Include <nlohmann/json.hpp> in source
// files that access the contents.
using Json = nlohmann::ordered_json;

}  // namespace qv
