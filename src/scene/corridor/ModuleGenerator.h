#pragma once

#include <array>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class ModuleGenerator;
class Renderer;

// A place in a module for one prop, drawn by lot. An empty entry is the chance of staying bare.
class ModuleItem : public Component {
 public:
  static void Describe(ClassDescription& is);

  void ReloadAssets();
  void DestroyInstance();
  // The prop to which a draw from 0 to RandomMax falls; all have equal shares.
  std::size_t FindInterval(float value) const;

  std::vector<Ref<SceneObject>> props;
  float RandomMax = 1000;

 private:
  Ref<SceneObject> instance;
};

// One stretch of an endless corridor. Its trigger box notices the traveller leaving.
class Module : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenParted(const Contact& contact) override;

  void ReloadAssets();
  void DestroyAssets();
  void SetGenerator(ModuleGenerator& generator);
  void SetActiveChildren(bool on);
  void enableCollisions(bool on);
  float Length() const;

  // The one that was last placed ahead of it.
  Module* ModuleBehind() const { return moduleBehind.Get(); }
  void SetNewModuleBehind(Module& module) { moduleBehind = module; }
  void ClearModuleBehind() { moduleBehind = nullptr; }

  std::vector<Ref<ModuleItem>> slots;
  Ref<Renderer> myRenderer;  // as long as the module

 private:
  Ref<ModuleGenerator> myGenerator;
  Ref<Module> moduleBehind;
};

// A corridor without end along z, out of two modules that leapfrog each other and get new props each time.
class ModuleGenerator : public Component {
 public:
  static void Describe(ClassDescription& is);

  enum class Direction { FORWARD, BACK };

  // The one of the loaded scenes, if there is one.
  static ModuleGenerator* Instance();

  void WhenStarted() override;

  // The traveller has left this module; the other one goes where it is needed next.
  void MoveModuleBehind(Module& touched, Direction direction);
  // Lays the corridor out anew, up to fifty units before its start.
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
