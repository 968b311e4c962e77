#include "platform/content/Template.h"

#include "platform/object/SceneObject.h"

namespace qv {

Template::Template(std::unique_ptr<SceneObject> root) : root(std::move(root)) {}

Template::~Template() = default;

}  // namespace qv
