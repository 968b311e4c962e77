/*
 * Keeps the object tree consistent while objects move, gain components and end. A child is listed
 * in its parent's `children` and a root in its scene's `roots`, and both `parent` and `scene` have
 * to match these lists. Children marked for destruction stay listed until Destruction removes
 * them, so lookups and indexes skip them. Changes of activity are passed on to Activation, and the
 * destroy methods to Destruction.
 */
#include "platform/object/SceneObject.h"

#include <algorithm>

#include "platform/interface/InterfaceRect.h"
#include "platform/object/Activation.h"
#include "platform/object/Copying.h"
#include "platform/object/Destruction.h"
#include "platform/object/World.h"

namespace qv {

SceneObject::SceneObject(std::string name) : name(std::move(name)), place(*this) {}

// The object owns its children and components. Those destroyed on their own have already left
// these lists and are freed by the scene instead.
SceneObject::~SceneObject() {
  for (SceneObject* child : children) delete child;
  for (Component* component : components) delete component;
}

InterfaceRect& SceneObject::MakeRect() {
  if (!rect) rect = std::make_unique<InterfaceRect>(*this);
  return *rect;
}

World& SceneObject::GetWorld() const { return scene ? scene->GetWorld() : World::Current(); }

bool SceneObject::FollowsRealTime() const {
  const SceneObject* object = this;
  while (object->pace == Pace::INHERITED && object->parent) object = object->parent;
  return object->pace == Pace::REAL;
}

float SceneObject::FrameTime() const {
  const Clock& clock = GetWorld().clock;
  return FollowsRealTime() ? clock.realFrameTime : clock.frameTime;
}

SceneObject& SceneObject::Root() {
  SceneObject* top = this;
  while (top->parent) top = top->parent;
  return *top;
}

// Only changes the lists; `parent` and `scene` keep their values. The root of a template is in no
// list, so nothing happens.
void SceneObject::LeaveParent() {
  if (parent)
    std::erase(parent->children, this);
  else if (scene)
    std::erase(scene->roots, this);
}

void SceneObject::EnterScene(Scene* newScene) {
  scene = newScene;
  for (SceneObject* child : children) child->EnterScene(newScene);
}

void SceneObject::SetParent(SceneObject* newParent, bool keepWorldPlace) {
  // An object that is being destroyed keeps its parent.
  if (newParent == parent || isEnding) return;
  // The search starts at the new parent itself, so this also rejects making an object its own
  // parent.
  for (SceneObject* above = newParent; above; above = above->parent)
    if (above == this) {
      LogError("\"{}\" cannot be moved below itself", name);
      return;
    }
  // Read before the parent changes, as the place in the world depends on it.
  vec3 position = place.Position(), scale = place.Scale();
  quat rotation = place.Rotation();
  LeaveParent();
  parent = newParent;
  if (parent)
    parent->children.push_back(this);
  else if (scene)
    scene->roots.push_back(this);
  // The whole tree takes over the new parent's scene, or becomes part of a template if that has
  // none. An object that becomes a root stays in its scene.
  if (parent && parent->scene != scene) EnterScene(parent->scene);
  place.MarkMoved();
  if (keepWorldPlace) {
    place.SetPosition(position);
    place.SetRotation(rotation);
    vec3 above = parent ? parent->place.Scale() : vec3(1);
    // For example, a world scale of 6 below a parent with scale 2 becomes a local scale of 3.
    // Where the parent's scale is 0, the value is kept to avoid dividing by zero.
    for (int i = 0; i < 3; ++i) scale[i] = above[i] != 0 ? scale[i] / above[i] : scale[i];
    place.SetLocalScale(scale);
  }
  // The destruction of a dead parent is already over and won't reach a new child, so the child
  // requests its own.
  if (parent && parent->life == Life::DEAD) Destroy();
  Activation::Update(*this);
}

int SceneObject::ChildCount() const {
  return static_cast<int>(
      std::count_if(children.begin(), children.end(), [](auto* c) { return !c->IsMarkedForDestruction(); }));
}

SceneObject* SceneObject::ChildAt(int index) const {
  // A negative index never reaches 0 here, so it gives null, just like one that is too large.
  for (SceneObject* child : Children())
    if (index-- == 0) return child;
  return nullptr;
}

SceneObject* SceneObject::Child(std::string_view path) const {
  std::size_t slash = path.find('/');
  std::string_view first = path.substr(0, slash);
  for (SceneObject* child : Children()) {
    if (child->name != first) continue;
    if (slash == std::string_view::npos) return child;
    // Several children may have the same name. If the rest of the path isn't found below one of
    // them, the search goes on with the next.
    if (SceneObject* found = child->Child(path.substr(slash + 1))) return found;
  }
  return nullptr;
}

int SceneObject::SiblingIndex() const {
  // Needs a parent or a scene, so it can't be used on the root of a template.
  const auto& siblings = parent ? parent->children : scene->roots;
  int index = 0;
  for (const SceneObject* sibling : siblings) {
    if (sibling == this) return index;
    if (!sibling->IsMarkedForDestruction()) ++index;
  }
  return index;
}

void SceneObject::SetSiblingIndex(int index) {
  auto& siblings = parent ? parent->children : scene->roots;
  std::erase(siblings, this);
  std::size_t at = 0;
  // Marked siblings are passed without being counted, to match SiblingIndex. With a marked X, then
  // A and B, index 1 passes X and A and inserts before B. An index beyond the end puts the object
  // last.
  while (at < siblings.size() && (index > 0 || siblings[at]->IsMarkedForDestruction())) {
    if (!siblings[at]->IsMarkedForDestruction()) --index;
    ++at;
  }
  siblings.insert(siblings.begin() + static_cast<std::ptrdiff_t>(at), this);
}

void SceneObject::SetActive(bool on) {
  active = on;
  Activation::Update(*this);
}

// Doesn't start the component: callers that want it to run call Activation::Begin afterwards, and
// Copying leaves that out. `object` and `info` are only set once the constructor has finished, so
// it can't use them.
Component& SceneObject::Attach(const ClassInfo& info) {
  if (!info.create) throw std::logic_error("component class " + info.name + " cannot be instantiated");
  const Owner::Making making;
  Component* component = info.create();
  component->object = this;
  component->info = &info;
  components.push_back(component);
  return *component;
}

Component& SceneObject::Add(const ClassInfo& info) {
  Component& component = Attach(info);
  Activation::Begin(component);
  return component;
}

Component& SceneObject::AddCopy(const Component& original) {
  Component& component = Attach(original.Info());
  component.enabled = original.enabled;
  Copying::CopyComponent(original, component);
  // Comes last, so that the component begins with the copied values instead of its defaults.
  Activation::Begin(component);
  return component;
}

int SceneObject::Call(std::string_view method, const CallArgument& argument) {
  int called = 0;
  // The called methods may add or destroy components, so this goes through a copy of the list.
  // Added ones aren't called, and those marked in the meantime are skipped.
  for (Component* component : std::vector<Component*>(components))
    if (!component->IsMarkedForDestruction() && component->Call(method, argument)) ++called;
  return called;
}

void SceneObject::Destroy() { Destruction::Request(*this); }

void SceneObject::DestroyNow() { Destruction::Destroy(*this); }

void SceneObject::DestroyAfter(float seconds) {
  World& world = GetWorld();
  // Holds a weak reference, so nothing happens if the object has been destroyed before the time is
  // up.
  world.delayedEnds.push_back({Ref<SceneObject>(this), world.clock.gameTime + seconds});
}

std::string SceneObject::Describe(int indent) const {
  std::string text(static_cast<std::size_t>(indent) * 2, ' ');
  text += name;
  if (!active) text += " (inactive)";
  text += " [";
  for (const Component* component : components) {
    if (component != components.front()) text += ", ";
    text += component->Info().name.empty() ? "?" : component->Info().name;
    if (!component->IsEnabled()) text += " (off)";
  }
  text += "]\n";
  for (const SceneObject* child : Children()) text += child->Describe(indent + 1);
  return text;
}

}  // namespace qv
