#pragma once

#include "levelflow/counters/UICounterPanelData.h"

namespace qv {

class UICounterPanel;

// Stands beside whoever owns a counter panel, and makes it as soon as the level's interface is there. The
// panel goes when its owner does.
class UICounterPanelConfigurator : public Component {
 public:
  static void Describe(ClassDescription& is);

  // The owner's object, and its new panel.
  inline static Event<SceneObject&, UICounterPanel&> OnUICounterPanelCreated;

  UICounterPanelData uiCounterPanelData;
  Ref<UICounterPanel> panelTemplate;    // unless it has the usual look
  bool disabledUiCounterPanel = false;  // the owner has none

  // ---- For the owner, before InitComponent ----
  void CountTiles(const DestroyTilesPair& pair);
  void CountTurns(int turnsToAct);

  // Asks for the panel; asking again changes nothing.
  void InitComponent();
  void WhenDestroyed() override;

  // Null until it has been made.
  UICounterPanel* Panel() const { return uiCounterPanel.Get(); }
  // These do nothing without a panel; the last gives -1 then.
  void SetCurrentDestroyTiles(int count) const;
  void SetCurrentTurns(int turns) const;
  int GetCurrentTurns() const;

 private:
  Routine CreatePanel();

  Ref<UICounterPanel> uiCounterPanel;
  bool isInitialized = false;
};

}  // namespace qv
