#pragma once

#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Image;
class Label;

// Tells of the chapter that is chosen at the hub's table.
class BrivoInfoWindow : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;
  void StaticConfigure() override { UpdateUI(); }
  void DynamicConfigure(const WindowViewConfiguration&) override { UpdateUI(); }
  void UpdateUI();

  Ref<Label> memoryName;
  Ref<Label> memoryDescription;
  Ref<Image> picture;
  // One of the two shows; neither while the planet is being fetched.
  Ref<SceneObject> playButton;
  Ref<SceneObject> lockedGraphic;
};

// Pages through the chapters, and leads to the chosen one's map.
class BrivoInfoWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void LeftButton();
  void RightButton();
  void OpenBrivoMemory();
};

}  // namespace qv
