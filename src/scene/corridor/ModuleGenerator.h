#pragma once

#include <array>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class ModuleGenerator;
class Renderer;

// A slot in a module that is filled with a random prop. Add empty entries to `props` to leave the slot empty
// sometimes.
class ModuleItem : public Component {
 public:
  static void Describe(ClassDescription& is);

  void ReloadAssets();
  void DestroyInstance();
  // Returns the index of the prop for a random value from 0 to RandomMax. All props are equally likely.
  std::size_t FindInterval(float value) const;

  std::vector<Ref<SceneObject>> props;
  float RandomMax = 1000;

 private:
  Ref<SceneObject> instance;
};

// One section of an endless corridor. Its trigger box detects when the moving camera leaves the section.
class Module : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenSeparated(const Contact& contact) override;

  void ReloadAssets();
  void DestroyAssets();
  void SetGenerator(ModuleGenerator& generator);
  void SetActiveChildren(bool on);
  void enableCollisions(bool on);
  float Length() const;

  // Returns the module that follows this one along the z axis, or null.
  Module* ModuleBehind() const { return moduleBehind.Get(); }
  void SetNewModuleBehind(Module& module) { moduleBehind = module; }
  void ClearModuleBehind() { moduleBehind = nullptr; }

  std::vector<Ref<ModuleItem>> slots;
  Ref<Renderer> myRenderer;  // determines the length of the module

 private:
  Ref<ModuleGenerator> myGenerator;
  Ref<Module> moduleBehind;
};

// Builds an endless corridor along the z axis from two modules. They are alternately moved to the front or
// back and filled with new props.
class ModuleGenerator : public Component {
 public:
  static void Describe(ClassDescription& is);

  enum class Direction { FORWARD, BACK };

  // Returns the instance in the loaded scenes, or null.
  static ModuleGenerator* Instance();

  void WhenStarted() override;

  // Called when the camera has left the module `touched`. Moves the other module to where it is needed next.
  void MoveModuleBehind(Module& touched, Direction direction);
  // Restarts the corridor at a random position, up to fifty units before the start point.
  void Launch();
  void Reload(Module& module, vec3 newPosition);
  void SetActiveRendering(bool on);

  Ref<Module> moduleTemplate;
  Ref<SceneObject> startPoint;

 private:
  vec3 StartPlace() const;

  std::array<Ref<Module>, 2> modules;
};

}  // namespace qv
