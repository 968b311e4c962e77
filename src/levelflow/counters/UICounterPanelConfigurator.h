#pragma once

#include "levelflow/counters/UICounterPanelData.h"

namespace qv {

class UICounterPanel;

// Attached to the owner of a counter panel. Creates the panel as soon as the level's interface has loaded,
// and destroys it together with the owner.
class UICounterPanelConfigurator : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Raised with the owner's object and its new panel.
  inline static Event<SceneObject&, UICounterPanel&> OnUICounterPanelCreated;

  UICounterPanelData uiCounterPanelData;
  Ref<UICounterPanel> panelTemplate;    // null for the default template
  bool disabledUiCounterPanel = false;  // whether the owner has no panel

  // ---- Called by the owner before InitComponent ----
  void CountTiles(const DestroyTilesPair& pair);
  void CountTurns(int turnsToAct);

  // Creates the panel. Further calls have no effect.
  void InitComponent();
  void WhenDestroyed() override;

  // Returns null until the panel has been created.
  UICounterPanel* Panel() const { return uiCounterPanel.Get(); }
  // If there is no panel, the setters do nothing and GetCurrentTurns returns -1.
  void SetCurrentDestroyTiles(int count) const;
  void SetCurrentTurns(int turns) const;
  int GetCurrentTurns() const;

 private:
  Routine CreatePanel();

  Ref<UICounterPanel> uiCounterPanel;
  bool isInitialized = false;
};

}  // namespace qv
