/*
 * Reads JSON data files in two ways: ReadData fills an existing object and insists on its class,
 * while LoadData lets the file's "is" choose the class to create.
 */
#include "platform/content/DataFile.h"

#include <nlohmann/json.hpp>

#include "platform/content/ContentJson.h"
#include "platform/describe/ClassRegistry.h"

namespace qv {

bool ReadData(const std::string& path, const ClassInfo& info, void* data) {
  std::string file = path + ".json";
  Json json;
  Reading reading(file);
  if (!ReadContentJson(file, json, reading)) return false;
  // NamesClass has to come first, because json["is"] throws if the file contains, for example, an
  // array.
  if (!detail::NamesClass(json) || json["is"] != info.name) {
    reading.ReportProblem("expected \"is\": \"{}\"", info.name);
    return false;
  }
  detail::ReadFields(info, data, json, reading, {"is"});
  return true;
}

std::unique_ptr<Resource> LoadData(const std::string& path) {
  std::string file = path + ".json";
  Json json;
  Reading reading(file);
  std::unique_ptr<Resource> data;
  if (ReadContentJson(file, json, reading)) ReadValue(json, data, reading);
  return data;
}

}  // namespace qv
