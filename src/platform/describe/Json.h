#pragma once

#include <nlohmann/json_fwd.hpp>

namespace qv {

// Parsed text of any shape; objects keep the order of their members. Include <nlohmann/json.hpp> in the
// source file that looks into one.
using Json = nlohmann::ordered_json;

}  // namespace qv
