#pragma once

#include <memory>
#include <string>

#include "platform/content/Resources.h"
#include "platform/object/Component.h"

namespace qv {

// A tree of objects as a file of content/templates describes it, outside of any scene: it can be read and
// changed, and is copied into a scene by World::Instantiate. Found by its path, such as "templates/tile/red";
// there is one of each, so its address says which template something was made of.
class Template : public Resource {
 public:
  explicit Template(std::unique_ptr<SceneObject> root);
  ~Template() override;

  SceneObject& Root() const { return *root; }

  // For Resources::Find alone. It adds the template to the resources by itself and returns null, also if
  // nothing can be made of the file; the log then says why.
  static std::unique_ptr<Template> Load(const std::string& path);

 private:
  friend class ObjectReader;
  std::unique_ptr<SceneObject> root;
  bool isFilled = true;  // not while its file is still being read
};

// The root of the template at this path, or null.
inline SceneObject* FindTemplate(const std::string& path) {
  const Template* found = Resources::All().Find<Template>(path);
  return found ? &found->Root() : nullptr;
}

// The same by the component that makes it what it is; null if the root has none of that type.
template <class T>
T* FindTemplate(const std::string& path) {
  SceneObject* root = FindTemplate(path);
  return root ? root->Find<T>() : nullptr;
}

}  // namespace qv
