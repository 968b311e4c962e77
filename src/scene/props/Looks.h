#pragma once

#include <string>
#include <vector>

#include "platform/draw/Renderer.h"

// Small components that change how an object is drawn, or whether it is visible.

namespace qv {

// Sets numeric properties of all materials on and below its object. Configure applies the entries with a
// given context.
class MaterialConfigurator : public Component {
 public:
  static void Describe(ClassDescription& is);

  struct MaterialProperty {
    static void Describe(ClassDescription& is);

    std::string context;  // name of the group to which this entry belongs
    std::string property;
    float value = 0;
  };

  void WhenStarted() override;

  void Configure(const std::string& context);
  void ConfigMaterial(const MaterialProperty& entry);

  std::vector<MaterialProperty> materialProperties;
  bool autoConfigure = false;
  std::string autoConfigureContext;
};

// Assigns a random material to its renderer.
class RandomMaterialChooser : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  std::vector<MaterialLink> materials;
};

// Draws its trail on the same sorting layer as the tiles' particles.
class TrailRendererForceSortingLayer : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  int sortingOrder = 0;
};

// Raises an event when its object becomes visible to a camera, and when no camera sees it any longer.
class VisibilityBroadcaster : public Component {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<bool, VisibilityBroadcaster&> OnVisibleChanged;

  void WhenShown() override { OnVisibleChanged(true, *this); }
  void WhenHidden() override { OnVisibleChanged(false, *this); }
};

// Hides its object until the screenshot for a blurred background has been taken, so that the object doesn't
// appear in it.
class WaitForBlurToRender : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  std::vector<Ref<Renderer>> renderers;  // by default all renderers on and below this object
  bool rendering = true;

 private:
  void Show(bool on);
};

}  // namespace qv
