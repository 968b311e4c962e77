#pragma once

#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Image;
class Label;

// Describes the planet that is selected at the hub's table.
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
  // At most one of these is active. Both are hidden while the planet is being downloaded.
  Ref<SceneObject> playButton;
  Ref<SceneObject> lockedGraphic;
};

// Switches between planets and opens the map of the selected one.
class BrivoInfoWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void LeftButton();
  void RightButton();
  void OpenBrivoMemory();
};

}  // namespace qv
