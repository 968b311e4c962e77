#pragma once

#include <string>
#include <vector>

#include "platform/draw/Renderer.h"

// Small components that change how, or whether, their object is drawn.

namespace qv {

// Sets numbers of all materials on and below its object: those that are listed for one occasion.
class MaterialConfigurator : public Component {
 public:
  static void Describe(ClassDescription& is);

  struct MaterialProperty {
    static void Describe(ClassDescription& is);

    std::string context;  // the occasion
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

// Gives its renderer any one of these materials.
class RandomMaterialChooser : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  std::vector<MaterialLink> materials;
};

// Draws its trail among the sparks of the tiles.
class TrailRendererForceSortingLayer : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  int sortingOrder = 0;
};

// Tells when its object comes into some camera's sight, and when it has left the last one's.
class VisibilityBroadcaster : public Component {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<bool, VisibilityBroadcaster&> OnVisibleChanged;

  void WhenShown() override { OnVisibleChanged(true, *this); }
  void WhenHidden() override { OnVisibleChanged(false, *this); }
};

// Stays hidden until the picture for a blurred background has been taken, so that it is not in it.
class WaitForBlurToRender : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  std::vector<Ref<Renderer>> renderers;  // all on and below its object unless some are named
  bool rendering = true;

 private:
  void Show(bool on);
};

}  // namespace qv
