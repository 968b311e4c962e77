#pragma once

#include <memory>
#include <string>

#include "platform/content/Resource.h"
#include "platform/describe/ClassInfo.h"

namespace qv {

// Reads a data file, such as content/data/goals.json for "data/goals", into an object of the class that the
// file names: {"is": "Goals", ...}. Returns false if the file is missing, damaged or names another class.
bool ReadData(const std::string& path, const ClassInfo& info, void* data);

// Loads a data file of any class in ClassRegistry<Resource>; the file names the class. Returns null on
// failure.
std::unique_ptr<Resource> LoadData(const std::string& path);

}  // namespace qv
