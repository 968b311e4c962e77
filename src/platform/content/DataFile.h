#pragma once

#include <memory>
#include <string>

#include "platform/content/Resource.h"
#include "platform/describe/ClassInfo.h"

namespace qv {

// Reads a record of the game, such as content/data/goals.json for "data/goals", into an object of the class
// that the file names: {"is": "Goals", ...}. False if there is no such file, or it is damaged or names
// another class.
bool ReadData(const std::string& path, const ClassInfo& info, void* data);

// The same for a class of Family<Resource> that only the file knows; null if it fails.
std::unique_ptr<Resource> LoadData(const std::string& path);

}  // namespace qv
