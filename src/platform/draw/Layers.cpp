#include "platform/draw/Layers.h"

#include <nlohmann/json.hpp>

#include "platform/base/Log.h"
#include "platform/content/ContentJson.h"
#include "platform/describe/Value.h"

namespace qv {

namespace {

LayerNames Read(const char* kind) {
  LayerNames layers;
  Reading reading("layers.json");
  Json json;
  if (!ReadContentJson("layers.json", json, reading)) return layers;
  try {
    layers.names = json.at(kind).get<std::vector<std::string>>();
  } catch (const Json::exception& error) {
    reading.ReportProblem("missing {} layers: {}", kind, error.what());
  }
  return layers;
}

bool ReadName(const Json& json, const LayerNames& layers, int& number, Reading& reading) {
  if (!json.is_string()) return reading.ReportProblem("expected the name of a layer"), false;
  int found = layers.Number(json.get<std::string>());
  if (found < 0) return reading.ReportProblem("unknown layer \"{}\"", json.get<std::string>()), false;
  number = found;
  return true;
}

void ReadSortingLayer(void* value, const Json& json, Reading& reading) {
  ReadName(json, LayerNames::Sorting(), static_cast<SortingLayer*>(value)->number, reading);
}

void WriteSortingLayer(const void* value, Json& json) {
  json = LayerNames::Sorting().Name(*static_cast<const SortingLayer*>(value));
}

void ReadLayerChoice(void* value, const Json& json, Reading& reading) {
  auto& choice = *static_cast<LayerChoice*>(value);
  if (json == "all") return void(choice.bits = ~0u);
  if (!json.is_array()) return reading.ReportProblem("expected an array of layers or \"all\"");
  unsigned bits = 0;
  for (std::size_t i = 0; i < json.size(); ++i) {
    Reading::Step step(reading, i);
    int number = 0;
    if (!ReadName(json[i], LayerNames::Render(), number, reading)) return;
    bits |= 1u << number;
  }
  choice.bits = bits;
}

void WriteLayerChoice(const void* value, Json& json) {
  unsigned bits = *static_cast<const LayerChoice*>(value);
  if (bits == ~0u) return void(json = "all");
  json = Json::array();
  const auto& names = LayerNames::Render().names;
  for (std::size_t i = 0; i < names.size(); ++i)
    if (bits >> i & 1u) json.push_back(names[i]);
}

}  // namespace

const ValueKind Value<SortingLayer>::KIND{"a sorting layer", ReadSortingLayer, WriteSortingLayer,
                                          detail::CopyPlain<SortingLayer>};
const ValueKind Value<LayerChoice>::KIND{"an array of layers", ReadLayerChoice, WriteLayerChoice,
                                         detail::CopyPlain<LayerChoice>};

int LayerNames::Number(std::string_view name) const {
  for (std::size_t i = 0; i < names.size(); ++i)
    if (names[i] == name) return static_cast<int>(i);
  return -1;
}

const std::string& LayerNames::Name(int number) const {
  static const std::string none;
  return number >= 0 && number < static_cast<int>(names.size()) ? names[static_cast<std::size_t>(number)]
                                                                : none;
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
    if (number >= 0)
      mask |= 1u << number;
    else
      LogWarning("Unknown render layer \"{}\"", name);
  }
  return mask;
}

}  // namespace qv
