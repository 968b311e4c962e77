/*
 * Creates counter panels and character counters as children of its own object and hands out free
 * places for them. An anchor counts as taken as soon as it has a child, so no separate list of
 * used anchors is kept.
 */
#include "levelflow/counters/CounterPanelHost.h"

#include "levelflow/counters/UICounterPanel.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "ui/widgets/UICounter.h"

namespace qv {

void CounterPanelHost::Describe(ClassDescription& is) {
  is.Named("CounterPanelHost");
  is.Field("UICounterPanelPrefab", &CounterPanelHost::UICounterPanelPrefab);
  is.Field("characterUiAnchors", &CounterPanelHost::characterUiAnchors);
}

UICounterPanel& CounterPanelHost::InstantiateUICounterPanel(const UICounterPanelData& data,
                                                            const UICounterPanel* model) {
  // The default template must be set if no model is given.
  UICounterPanel& panel = GetWorld().Instantiate(model ? *model : *UICounterPanelPrefab, &Object());
  panel.InitComponent(data);
  return panel;
}

UICounter& CounterPanelHost::CreateNewUICounter(const UICounter& model) {
  UICounter& counter = GetWorld().Instantiate(model, &Object());
  counter.Init();
  return counter;
}

SceneObject* CounterPanelHost::GetAnchorAvailable() const {
  // Callers have to attach something to the returned anchor before the next call, or they get the
  // same one again.
  for (const Ref<SceneObject>& anchor : characterUiAnchors)
    if (anchor && anchor->ChildCount() == 0) return anchor.Get();
  LogError("No UIPanels anchors left, returning null");
  return nullptr;
}

}  // namespace qv
