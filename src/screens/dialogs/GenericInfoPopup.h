#pragma once

#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Label;

// A frame around a page of information. Its parameter is the page's template, as a Ref<SceneObject>.
class GenericInfoViewConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  Ref<SceneObject> container;
  Ref<Label> title;            // shows the key that is the second parameter, if there is one
  Ref<SceneObject> currentGo;  // the newest page
};

class GenericInfoWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);
};

}  // namespace qv
