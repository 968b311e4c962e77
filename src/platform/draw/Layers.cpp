#include "platform/draw/Layers.h"

#include <fstream>
#include <nlohmann/json.hpp>

#include "platform/base/Log.h"
#include "platform/content/ContentFolder.h"
#include "platform/describe/Json.h"

namespace qv {

namespace {

LayerNames Read(const char* kind) {
  LayerNames layers;
  std::string file = ContentFile("layers.json");
  try {
    std::ifstream in(file);
    layers.names = Json::parse(in).at(kind).get<std::vector<std::string>>();
  } catch (const std::exception& error) {
    LogError("{} names no {} layers: {}", file, kind, error.what());
  }
  return layers;
}

}  // namespace

int LayerNames::Number(std::string_view name) const {
  for (std::size_t i = 0; i < names.size(); ++i)
    if (names[i] == name) return static_cast<int>(i);
  return -1;
}

const std::string& LayerNames::Name(int number) const {
  static const std::string none;
  return number >= 0 && number < static_cast<int>(names.size()) ? names[static_cast<std::size_t>(number)] : none;
}

LayerNames& LayerNames::Render() {
  static LayerNames layers = Read("render");
  return layers;
}

LayerNames& LayerNames::Sorting() {
  static LayerNames layers = Read("sorting");
  return layers;
}

unsigned LayerMask(std::initializer_list<std::string_view> names) {
  unsigned mask = 0;
  for (std::string_view name : names) {
    int number = LayerNames::Render().Number(name);
    if (number >= 0) mask |= 1u << number;
    else LogWarning("There is no render layer \"{}\"", name);
  }
  return mask;
}

}  // namespace qv
