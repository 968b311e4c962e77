#pragma once

#include <memory>
#include <string>

#include "platform/content/Resources.h"
#include "platform/object/Component.h"

namespace qv {

// A tree of objects from a file in content/templates. It is outside any scene, where it can be read and
// changed; World::Instantiate copies it into a scene. There is only one Template for each path, such as
// "templates/tile/red", so comparing addresses shows which template something was made from.
class Template : public Resource {
 public:
  explicit Template(std::unique_ptr<SceneObject> root);
  ~Template() override;

  SceneObject& Root() const { return *root; }

  // Only for Resources::Find. Adds the template to the resources directly and always returns null. Logs the
  // reason if the file is invalid.
  static std::unique_ptr<Template> Load(const std::string& path);

 private:
  friend class ObjectReader;
  std::unique_ptr<SceneObject> root;
  bool isFilled = true;  // false while its file is being read
};

// Returns the root of the template with this path, or null.
inline SceneObject* FindTemplate(const std::string& path) {
  const Template* found = Resources::All().Find<Template>(path);
  return found ? &found->Root() : nullptr;
}

// Returns the first component of this type on the template's root. Returns null if the template or the
// component is missing.
template <class T>
T* FindTemplate(const std::string& path) {
  SceneObject* root = FindTemplate(path);
  return root ? root->Find<T>() : nullptr;
}

}  // namespace qv
