#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "platform/describe/Json.h"

namespace qv {

class Component;
class Reading;
class SceneObject;

// Builds trees of objects from JSON; content/README.md describes the format. All objects and components are
// created first and their fields are set afterwards, so that a field can refer to any object in the tree.
class ObjectReader {
 public:
  explicit ObjectReader(Reading& reading);
  ~ObjectReader();

  // Creates the described object and its descendants, outside any scene. Reports a problem and returns null
  // if that isn't possible. Call FillFields afterwards.
  std::unique_ptr<SceneObject> Build(const Json& json, const std::string& defaultName);

  // Sets the fields of all components that Build has created.
  void FillFields();

 private:
  struct Filling;
  struct Part {
    std::string_view name;
    void (ObjectReader::*read)(SceneObject& object, const Json& json);
  };
  static const Part PARTS[12];
  static const Part* PartNamed(std::string_view name);

  std::unique_ptr<SceneObject> BuildObject(const Json& json, const std::string& defaultName,
                                           SceneObject* parent);
  std::unique_ptr<SceneObject> CopyTemplate(const Json& path);

  // Each of these functions reads one value of an object.
  void ReadName(SceneObject& object, const Json& json);
  void ReadTag(SceneObject& object, const Json& json);
  void ReadLayer(SceneObject& object, const Json& json);
  void ReadPace(SceneObject& object, const Json& json);
  void ReadActive(SceneObject& object, const Json& json);
  void ReadRect(SceneObject& object, const Json& json);
  void ReadPosition(SceneObject& object, const Json& json);
  void ReadAngles(SceneObject& object, const Json& json);
  void ReadScale(SceneObject& object, const Json& json);
  void ReadComponents(SceneObject& object, const Json& json);
  void ReadChildren(SceneObject& object, const Json& json);
  void ReadChanges(SceneObject& object, const Json& json);
  void ReadChange(SceneObject& object, const std::string& path, const Json& json);

  Reading& reading;
  SceneObject* top = nullptr;
  std::vector<Filling> fillings;
};

}  // namespace qv
