/*
 * Builds a tree of scene objects from JSON in two steps. Build creates the objects, copies
 * templates and adds components, but merely records the components' fields in `fillings`.
 * FillFields must be called afterwards to set them, when the whole tree exists. Between the two
 * calls, the reader holds plain pointers into the tree, so its owner must keep it alive and leave
 * its components in place. Problems are reported to `reading`, and the rest of the file is still
 * read where possible.
 */
#include "platform/content/ObjectReader.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "platform/content/Template.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/draw/Layers.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/object/Copying.h"

namespace qv {

// A component whose fields have not been set yet.
struct ObjectReader::Filling {
  // Belongs to the tree, not to this entry.
  Component* component;
  // The position in the file, saved because the steps that led to it have ended when FillFields
  // reports problems.
  std::string place;
  // A copy, so the JSON given to Build needn't exist any more when the fields are set.
  Json fields;
  // True for a change from "with", which sets part of a component that was copied from a template.
  bool isPatch;
};

namespace {

// ReadPace casts a name's number directly to Pace, so the order must match that enum.
const EnumNames PACES{"Inherited", "Game", "Real"};

// Overwrites the layers of all descendants too, so "layer" on a template's copy applies to
// everything in it.
void SetLayer(SceneObject& object, int layer) {
  object.layer = layer;
  for (SceneObject* child : object.Children()) SetLayer(*child, layer);
}

// Sets the layer of a template that is placed under another object. Only affects objects that don't set their
// own layer.
void InheritLayer(SceneObject& object, int layer) {
  // Layer 0 counts as not set. With a parent on layer 5, a template's root on 0 and its child on 0
  // both get 5, but a child on 3 keeps its layer, and nothing below it is visited.
  if (object.layer != 0) return;
  object.layer = layer;
  for (SceneObject* child : object.Children()) InheritLayer(*child, layer);
}

// Lets fields that have a fillFromObject function take their value from the object that holds the
// component, for the whole tree.
void FillFromObjects(SceneObject& object) {
  for (Component* component : object.Components())
    for (const FieldInfo& field : component->Info().fields)
      if (field.fillFromObject) field.fillFromObject(field.In(component), object);
  for (SceneObject* child : object.Children()) FillFromObjects(*child);
}

}  // namespace

ObjectReader::ObjectReader(Reading& reading) : reading(reading) {}

// Defined here because destroying the fillings needs the complete type Filling.
ObjectReader::~ObjectReader() = default;

// The values of an object in the order in which they are read, regardless of their order in the file: the
// layer before the children that inherit it, the rectangle before the position that depends on it.
const ObjectReader::Part ObjectReader::PARTS[12]{
    {"name", &ObjectReader::ReadName},         {"tag", &ObjectReader::ReadTag},
    {"layer", &ObjectReader::ReadLayer},       {"pace", &ObjectReader::ReadPace},
    {"active", &ObjectReader::ReadActive},     {"rect", &ObjectReader::ReadRect},
    {"at", &ObjectReader::ReadPosition},       {"angles", &ObjectReader::ReadAngles},
    {"scale", &ObjectReader::ReadScale},       {"components", &ObjectReader::ReadComponents},
    {"children", &ObjectReader::ReadChildren}, {"with", &ObjectReader::ReadChanges},
};

// Returns null for "template" as well, which BuildObject handles itself before the other values.
const ObjectReader::Part* ObjectReader::PartNamed(std::string_view name) {
  for (const Part& part : PARTS)
    if (part.name == name) return &part;
  return nullptr;
}

std::unique_ptr<SceneObject> ObjectReader::Build(const Json& json, const std::string& defaultName) {
  auto tree = BuildObject(json, defaultName, nullptr);
  // FillFields starts from this object. It is null if building failed.
  top = tree.get();
  return tree;
}

std::unique_ptr<SceneObject> ObjectReader::BuildObject(const Json& json, const std::string& defaultName,
                                                       SceneObject* parent) {
  // A string instead of an object is the path of a template, which is used without changes.
  if (json.is_string()) {
    auto copy = CopyTemplate(json);
    // The layer is inherited here because this path returns before the loop over PARTS.
    if (copy && parent) InheritLayer(*copy, parent->layer);
    return copy;
  }
  if (!json.is_object()) {
    reading.ReportProblem("expected an object");
    return nullptr;
  }
  std::unique_ptr<SceneObject> object;
  if (json.contains("template")) {
    Reading::Step step(reading, "template");
    object = CopyTemplate(json["template"]);
    // Without its template, the object's other values would have nothing to change, so the whole
    // object is left out.
    if (!object) return nullptr;
    if (parent) InheritLayer(*object, parent->layer);
  } else {
    object = std::make_unique<SceneObject>(defaultName);
    if (parent) object->layer = parent->layer;
  }
  // Goes through PARTS rather than the JSON to keep their order. Since "with" is last, its paths
  // can also reach children that this same object adds with "children".
  for (const Part& part : PARTS) {
    auto value = json.find(part.name);
    if (value == json.end()) continue;
    Reading::Step step(reading, part.name);
    (this->*part.read)(*object, *value);
  }
  // The loop above passes over names that it doesn't know, so typing errors are found here. They
  // are reported, but the object is kept.
  for (const auto& [name, value] : json.items()) {
    Reading::Step step(reading, name);
    if (name != "template" && !PartNamed(name)) reading.ReportProblem("unknown field");
    if (name == "with" && !json.contains("template")) reading.ReportProblem("missing \"template\" to change");
  }
  return object;
}

std::unique_ptr<SceneObject> ObjectReader::CopyTemplate(const Json& path) {
  std::string text;
  if (!ReadValue(path, text, reading)) return nullptr;
  const Template* found = Resources::All().Find<Template>(text);
  if (!found) {
    reading.ReportProblem("template \"{}\" not found, or it contains itself", text);
    return nullptr;
  }
  // This template is still being built, so a copy would lack the values that FillFields has yet to
  // set.
  if (!found->isFilled) {
    reading.ReportProblem("circular reference to the template \"{}\"", text);
    return nullptr;
  }
  // CopyTree returns a plain pointer, and the caller becomes the owner of the copy.
  return std::unique_ptr<SceneObject>(Copying::CopyTree(found->Root()));
}

// ---- Values of an object ----

void ObjectReader::ReadName(SceneObject& object, const Json& json) { ReadValue(json, object.name, reading); }

void ObjectReader::ReadTag(SceneObject& object, const Json& json) { ReadValue(json, object.tag, reading); }

void ObjectReader::ReadLayer(SceneObject& object, const Json& json) {
  std::string name;
  if (!ReadValue(json, name, reading)) return;
  int layer = LayerNames::Render().Number(name);
  // An unknown name leaves the layer as it was, inherited or from the template.
  if (layer < 0)
    reading.ReportProblem("unknown render layer \"{}\"", name);
  else
    SetLayer(object, layer);
}

void ObjectReader::ReadPace(SceneObject& object, const Json& json) {
  long long number = 0;
  if (detail::ReadEnum(json, &PACES, number, reading)) object.pace = static_cast<Pace>(number);
}

void ObjectReader::ReadActive(SceneObject& object, const Json& json) {
  bool active = true;
  if (ReadValue(json, active, reading)) object.SetActive(active);
}

void ObjectReader::ReadPosition(SceneObject& object, const Json& json) {
  vec3 position{0, 0, 0};
  // A position can leave out z if it is 0.
  if (json.is_array() && json.size() == 2) {
    vec2 flat{0, 0};
    if (!ReadValue(json, flat, reading)) return;
    // For the copy of a template, this also resets z: [3, 4] places it at (3, 4, 0), whatever z
    // the template had.
    position = vec3(flat, 0);
  } else if (!ReadValue(json, position, reading)) {
    return;
  }
  object.Place().SetLocalPosition(position);
}

void ObjectReader::ReadAngles(SceneObject& object, const Json& json) {
  // A single number leaves x and y at 0, so 90 becomes (0, 0, 90) and replaces all three angles of
  // a template.
  vec3 angles{0, 0, 0};
  // A single number rotates the object in the plane of the screen.
  if (json.is_number() ? ReadValue(json, angles.z, reading) : ReadValue(json, angles, reading))
    object.Place().SetLocalAngles(angles);
}

void ObjectReader::ReadScale(SceneObject& object, const Json& json) {
  vec3 scale{1, 1, 1};
  if (json.is_number()) {
    if (!ReadValue(json, scale.x, reading)) return;
    // A single number applies to all three axes: 2 becomes (2, 2, 2).
    scale = vec3(scale.x);
  } else if (!ReadValue(json, scale, reading)) {
    return;
  }
  object.Place().SetLocalScale(scale);
}

void ObjectReader::ReadRect(SceneObject& object, const Json& json) {
  // Created before the check, so the object has a rectangle even if the value is invalid.
  InterfaceRect& rect = object.MakeRect();
  if (!json.is_object()) return reading.ReportProblem("expected an object");
  for (const auto& [name, value] : json.items()) {
    Reading::Step step(reading, name);
    vec2 pair{0, 0};
    vec4 four{0, 0, 0, 0};
    // Four numbers give the anchors two different corners: [0, 0, 1, 0.5] sets (0, 0) and (1,
    // 0.5). With two numbers, both anchors are at the same point.
    bool isFour = value.is_array() && value.size() == 4;
    if (name == "anchor" && isFour) {
      if (ReadValue(value, four, reading)) rect.SetAnchors({four.x, four.y}, {four.z, four.w});
    } else if (name == "anchor") {
      if (ReadValue(value, pair, reading)) rect.SetAnchors(pair, pair);
    } else if (name == "pivot") {
      if (ReadValue(value, pair, reading)) rect.SetPivot(pair);
    } else if (name == "at") {
      if (ReadValue(value, pair, reading)) rect.SetAnchoredPosition(pair);
    } else if (name == "size") {
      if (ReadValue(value, pair, reading)) rect.SetSizeDelta(pair);
    } else if (name == "fill" && value.is_number()) {
      // One number is used for all four sides: 8 becomes Fill(8, 8, 8, 8).
      if (ReadValue(value, four.x, reading)) rect.Fill(four.x, four.x, four.x, four.x);
    } else if (name == "fill") {
      if (ReadValue(value, four, reading)) rect.Fill(four.x, four.y, four.z, four.w);
    } else {
      reading.ReportProblem("unknown field");
    }
  }
}

// ---- Components and children ----

void ObjectReader::ReadComponents(SceneObject& object, const Json& json) {
  if (!json.is_array()) return reading.ReportProblem("expected an array");
  for (std::size_t i = 0; i < json.size(); ++i) {
    Reading::Step step(reading, i);
    // A string instead of an object is the name of a component without any fields to set.
    Json entry = json[i].is_string() ? Json{{"is", json[i]}} : json[i];
    const ClassInfo* info = detail::ReadClass(ClassRegistry<Component>::All(), entry, reading);
    // Skips just this component; the following ones are still read.
    if (!info) continue;
    if (!info->create) {
      reading.ReportProblem("{} is an abstract class", info->name);
      continue;
    }
    // The component is added now, so that changes and other fields can find it, but its values
    // wait for FillFields.
    fillings.push_back({&object.Add(*info), reading.Place(), std::move(entry), false});
  }
}

void ObjectReader::ReadChildren(SceneObject& object, const Json& json) {
  if (!json.is_array()) return reading.ReportProblem("expected an array");
  for (std::size_t i = 0; i < json.size(); ++i) {
    Reading::Step step(reading, i);
    // `object` is passed so that the child can inherit its layer while it is built. After release,
    // the parent owns the child. A child that couldn't be built is left out.
    if (auto child = BuildObject(json[i], "Object", &object)) child.release()->SetParent(&object, false);
  }
}

// ---- Changes to a template ----

void ObjectReader::ReadChanges(SceneObject& object, const Json& json) {
  if (!json.is_object()) return reading.ReportProblem("expected an object");
  for (const auto& [path, value] : json.items()) {
    Reading::Step step(reading, path);
    ReadChange(object, path, value);
  }
}

// Changes one value in the copy of a template. `path` is "Model/Icon/SpriteRenderer.sprite" for a component's
// field, and "Model/Icon/active" for a value of the object itself.
void ObjectReader::ReadChange(SceneObject& object, const std::string& path, const Json& json) {
  std::size_t slash = path.rfind('/');
  // Without a slash, the change applies to the root of the copy.
  SceneObject* target = slash == std::string::npos ? &object : object.Child(path.substr(0, slash));
  if (!target) return reading.ReportProblem("object not found in the template");
  // If there is no slash, npos + 1 wraps around to 0 and the name is the whole path.
  // "Model/Icon/SpriteRenderer.sprite" gives the object "Model/Icon" and the name
  // "SpriteRenderer.sprite".
  std::string name = path.substr(slash + 1);
  std::size_t dot = name.find('.');
  if (dot == std::string::npos) {
    // Works for all names in PARTS, so "Model/children" adds children to an object inside the
    // template.
    if (const Part* part = PartNamed(name)) return (this->*part->read)(*target, json);
    return reading.ReportProblem("unknown field");
  }
  // Null for an unknown class, which then matches no component and is reported below.
  const ClassInfo* info = ClassRegistry<Component>::All().Find(name.substr(0, dot));
  auto& components = target->Components();
  // Finds the first component of exactly this class; derived classes don't match.
  auto component =
      std::find_if(components.begin(), components.end(), [&](Component* c) { return &c->Info() == info; });
  if (component == components.end())
    return reading.ReportProblem("component not found in the template's object");
  // Splits at the first dot only, so the rest of the name may contain more dots. The entry follows
  // those of components recorded earlier, so its change is applied after them.
  fillings.push_back({*component, reading.Place(), detail::PatchFor(name.substr(dot + 1), json), true});
}

// Sets the recorded fields in the order in which they were found. Call it after Build, while the
// tree still exists.
void ObjectReader::FillFields() {
  for (Filling& filling : fillings) {
    Reading::Step step(reading, filling.place);
    reading.object = &filling.component->Object();
    reading.isPatch = filling.isPatch;
    auto enabled = filling.fields.find("enabled");
    bool isEnabled = true;
    // "enabled" has to go through SetEnabled, so it is read here and named in the call below as
    // already handled. If it is missing, the component keeps its state.
    if (enabled != filling.fields.end() && ReadValue(*enabled, isEnabled, reading))
      filling.component->SetEnabled(isEnabled);
    detail::ReadFields(filling.component->Info(), filling.component, filling.fields, reading,
                       {"is", "enabled"});
  }
  // The pointers in the entries must not be used again once the tree is handed on, and a second
  // call must not repeat the changes.
  fillings.clear();
  reading.isPatch = false;
  reading.object = nullptr;
  // Comes last, so that these functions see the values that the file has set.
  if (top) FillFromObjects(*top);
}

}  // namespace qv
