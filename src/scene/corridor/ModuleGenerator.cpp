/*
 * Keeps a corridor going along the z axis by leapfrogging two copies of a module template. When an
 * object leaves a module's box, the module works out on which side it left and asks the generator
 * to put the other copy there with new props. The moduleBehind links record the order: only the
 * copy with the lower z has one, and it points to the other. WhenStarted must have created both
 * copies before they can be moved.
 */
#include "scene/corridor/ModuleGenerator.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Renderer.h"
#include "platform/object/World.h"
#include "platform/touch/Box.h"
#include "platform/touch/Contact.h"

namespace qv {

void ModuleItem::Describe(ClassDescription& is) {
  using Self = ModuleItem;
  is.Named("ModuleItem");
  is.Field("props", &Self::props);
  is.Field("RandomMax", &Self::RandomMax);
}

void ModuleItem::ReloadAssets() {
  // Removes the old prop first, so that the slot really becomes empty if the list or the chosen
  // entry is empty.
  DestroyInstance();
  if (props.empty()) return;
  const Ref<SceneObject> prop = props[FindInterval(GetWorld().looks.Range(0.0f, RandomMax))];
  if (!prop) return;
  instance = GetWorld().Instantiate(*prop, Place().Position(), Place().Rotation());
  instance->SetParent(&Object());
}

void ModuleItem::DestroyInstance() {
  if (instance) instance->Destroy();
  instance = nullptr;
}

std::size_t ModuleItem::FindInterval(float value) const {
  // Divides 0 to RandomMax into equal shares. With four props and a RandomMax of 1000 each share
  // is 250, so 600 gives index 2. The loop stops at the last index, so 1000 itself gives 3. The
  // list must not be empty.
  const float share = RandomMax / static_cast<float>(props.size());
  std::size_t index = 0;
  while (index + 1 < props.size() && value >= share * static_cast<float>(index + 1)) ++index;
  return index;
}

void Module::Describe(ClassDescription& is) {
  using Self = Module;
  is.Named("Module");
  is.Field("slots", &Self::slots);
  is.Field("myRenderer", &Self::myRenderer, is.FROM_OBJECT);
  is.Method("ReloadAssets", &Self::ReloadAssets);
  is.Method("DestroyAssets", &Self::DestroyAssets);
  is.Method("enableCollisions", &Self::enableCollisions);
}

void Module::WhenSeparated(const Contact& contact) {
  using enum ModuleGenerator::Direction;
  // Compares z only: with the box centred at 50 and the object at 20, it left backwards.
  const bool leftBackwards = contact.own.WorldBounds().Centre().z > contact.object.Place().Position().z;
  if (myGenerator) myGenerator->MoveModuleBehind(*this, leftBackwards ? BACK : FORWARD);
}

void Module::ReloadAssets() {
  for (const Ref<ModuleItem>& slot : slots) slot->ReloadAssets();
}

void Module::DestroyAssets() {
  for (const Ref<ModuleItem>& slot : slots) slot->DestroyInstance();
}

void Module::SetGenerator(ModuleGenerator& generator) {
  myGenerator = generator;
  Object().SetParent(&generator.Object());
}

void Module::SetActiveChildren(bool on) {
  for (SceneObject* child : Object().Children()) child->SetActive(on);
}

void Module::enableCollisions(bool on) {
  if (Box* box = Object().Find<Box>()) box->SetEnabled(on);
}

// The distance between the two modules comes from this, so the template needs a renderer; without
// one the length is 0.
float Module::Length() const { return myRenderer ? myRenderer->WorldBounds().Size().z : 0; }

void ModuleGenerator::Describe(ClassDescription& is) {
  using Self = ModuleGenerator;
  is.Named("ModuleGenerator");
  is.Field("moduleTemplate", &Self::moduleTemplate);
  is.Field("startPoint", &Self::startPoint);
  is.Method("Launch", &Self::Launch);
  is.Method("SetActiveRendering", &Self::SetActiveRendering);
}

ModuleGenerator* ModuleGenerator::Instance() { return World::Current().Find<ModuleGenerator>(); }

void ModuleGenerator::WhenStarted() {
  if (!moduleTemplate || !startPoint)
    return LogError("{} needs a module template and a start point", OwnerName());
  for (std::size_t i = 0; i < modules.size(); ++i) {
    Module& module = GetWorld().Instantiate(*moduleTemplate);
    module.Place().SetPosition(StartPlace());
    module.SetGenerator(*this);
    module.Object().name = Format("Module{} -{}", i, module.Object().name);
    modules[i] = module;
  }
  // Only the first module is filled here, because MoveModuleBehind fills the second when it places
  // it.
  modules[0]->ReloadAssets();
  MoveModuleBehind(*modules[0], Direction::FORWARD);
}

vec3 ModuleGenerator::StartPlace() const {
  const vec3 start = startPoint->Place().Position();
  // The start point gives x and z, but the height is the generator's own.
  return {start.x, Place().Position().y, start.z};
}

void ModuleGenerator::MoveModuleBehind(Module& touched, Direction direction) {
  Module& other = *modules[&touched == modules[0].Get() ? 1 : 0];
  const bool forward = direction == Direction::FORWARD;
  const bool isTheRearOne = touched.ModuleBehind() != nullptr;
  // Leaving the rear module forwards, or the front one backwards, leads into the other module,
  // which is already in place. Only the opposite cases need a move.
  if (forward == isTheRearOne) return;
  Module& rear = forward ? touched : other;
  Module& front = forward ? other : touched;
  front.ClearModuleBehind();
  rear.SetNewModuleBehind(front);
  // With the touched module at z 40 and a length of 30, the other one goes to 70 when moving
  // forward and to 10 when moving back.
  Reload(other, touched.Place().Position() + vec3(0, 0, forward ? touched.Length() : -touched.Length()));
}

void ModuleGenerator::Launch() {
  if (!modules[1]) return;
  // If this module were still linked as the rear one, MoveModuleBehind would return early and
  // leave the other module at its old place.
  modules[1]->ClearModuleBehind();
  // Must come before MoveModuleBehind, which places the other module relative to this one.
  modules[1]->Place().SetPosition(StartPlace() + vec3(0, 0, GetWorld().looks.Range(-50.0f, 0.0f)));
  MoveModuleBehind(*modules[1], Direction::FORWARD);
}

void ModuleGenerator::Reload(Module& module, vec3 newPosition) {
  module.Place().SetPosition(newPosition);
  module.ReloadAssets();
}

void ModuleGenerator::SetActiveRendering(bool on) {
  for (const Ref<Module>& module : modules)
    if (module) module->SetActiveChildren(on);
}

}  // namespace qv
