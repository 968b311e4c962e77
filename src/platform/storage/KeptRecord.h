#pragma once

#include <optional>
#include <string>

#include "platform/describe/Json.h"

namespace qv {

class Files;

// How everybody reads a JSON file of the player's that is changed and written again, such as the receipts. It
// is `missing` where there is no such file yet, such as an empty object; a damaged one is set aside.
//
// Nothing, with a line in the log, if there is a file that the disk does not hand out at this moment: it may
// be sound, so nobody may go on as if it were missing, nor write another in its place.
std::optional<Json> ReadKeptRecord(const Files& files, const std::string& name, const Json& missing);

}  // namespace qv
