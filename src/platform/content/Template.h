#pragma once

#include <memory>

#include "platform/content/Resource.h"

namespace qv {

class SceneObject;

// A tree of objects as a file of content/templates describes it, outside of any scene: it can be read and
// changed, and is copied into a scene by World::Instantiate. Found by its path, such as "templates/tile/red";
// there is one of each, so its address says which template something was made of.
class Template : public Resource {
 public:
  explicit Template(std::unique_ptr<SceneObject> root);
  ~Template() override;

  SceneObject& Root() const { return *root; }

 private:
  std::unique_ptr<SceneObject> root;
};

}  // namespace qv
