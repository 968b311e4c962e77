#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

class UICounter;
class UICounterPanel;
struct UICounterPanelData;

// The part of the level's interface that contains the counter panels. Levels without this component show no
// panels.
class CounterPanelHost : public Component {
 public:
  static void Describe(ClassDescription& is);

  static CounterPanelHost* Current() { return current.Get(); }

  Ref<UICounterPanel> UICounterPanelPrefab;
  std::vector<Ref<SceneObject>> characterUiAnchors;

  void WhenCreated() override { current = this; }

  // Creates and initialises a panel. Uses the default template if `model` is null.
  UICounterPanel& InstantiateUICounterPanel(const UICounterPanelData& data,
                                            const UICounterPanel* model = nullptr);
  // Creates a counter that follows a character.
  UICounter& CreateNewUICounter(const UICounter& model);
  // Returns the first free anchor. If there is none, logs an error and returns null.
  SceneObject* GetAnchorAvailable() const;

 private:
  static inline Ref<CounterPanelHost> current;
};

}  // namespace qv
