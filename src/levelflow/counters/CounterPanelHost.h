#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

class UICounter;
class UICounterPanel;
struct UICounterPanelData;

// The part of the level's interface in which counter panels stand. A level without it shows none.
class CounterPanelHost : public Component {
 public:
  static void Describe(ClassDescription& is);

  static CounterPanelHost* Current() { return current.Get(); }

  Ref<UICounterPanel> UICounterPanelPrefab;
  std::vector<Ref<SceneObject>> characterUiAnchors;

  void WhenCreated() override { current = this; }

  // A new panel that is set up; of the usual look unless a template is given.
  UICounterPanel& InstantiateUICounterPanel(const UICounterPanelData& data,
                                            const UICounterPanel* model = nullptr);
  // The same for a counter that follows a character.
  UICounter& CreateNewUICounter(const UICounter& model);
  // The first anchor on which nothing stands; null, with an error, if there is none.
  SceneObject* GetAnchorAvailable() const;

 private:
  static inline Ref<CounterPanelHost> current;
};

}  // namespace qv
