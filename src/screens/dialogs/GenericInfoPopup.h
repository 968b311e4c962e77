#pragma once

#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Label;

// A frame for a page of information. Its first parameter is the page's template, as a Ref<SceneObject>. The
// optional second parameter is the title's key.
class GenericInfoViewConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  Ref<SceneObject> container;
  Ref<Label> title;
  Ref<SceneObject> currentGo;  // the current page
};

class GenericInfoWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);
};

}  // namespace qv
