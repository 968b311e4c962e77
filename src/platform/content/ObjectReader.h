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

// Builds trees of objects from their text; content/README.md shows the format. All objects and components are
// made first, and their fields are filled afterwards, so that a field can refer to any object of the tree.
class ObjectReader {
 public:
  explicit ObjectReader(Reading& reading);
  ~ObjectReader();

  // Makes the object that the text describes, with everything below it, outside of any scene. Null after a
  // complaint if nothing can be made of it. The text must stay until the fields are filled.
  std::unique_ptr<SceneObject> Build(const Json& json, const std::string& nameUnlessGiven);

  // Sets the fields of all components that were made.
  void FillFields();

 private:
  struct Filling;
  struct Part {
    std::string_view name;
    void (ObjectReader::*read)(SceneObject& object, const Json& json);
  };
  static const Part PARTS[12];
  static const Part* PartNamed(std::string_view name);

  std::unique_ptr<SceneObject> BuildObject(const Json& json, const std::string& nameUnlessGiven,
                                           SceneObject* parent);
  std::unique_ptr<SceneObject> CopyTemplate(const Json& path);

  // What an object's text may say, each under a name of its own.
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
