/*
 * Gives its owner a counter panel and passes the owner's counts on to it. The owner chooses what
 * to count with CountTiles or CountTurns and then calls InitComponent, which starts a routine that
 * waits for the host. From then on, the setters forward to the panel through a Ref.
 */
#include "levelflow/counters/UICounterPanelConfigurator.h"

#include "levelflow/counters/CounterPanelHost.h"
#include "levelflow/counters/UICounterPanel.h"
#include "platform/content/Resources.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"

namespace qv {

void UICounterPanelConfigurator::Describe(ClassDescription& is) {
  is.Named("UICounterPanelConfigurator");
  is.Field("uiCounterPanelData", &UICounterPanelConfigurator::uiCounterPanelData);
  is.Field("panelTemplate", &UICounterPanelConfigurator::panelTemplate);
  is.Field("disabledUiCounterPanel", &UICounterPanelConfigurator::disabledUiCounterPanel);
}

void UICounterPanelConfigurator::CountTiles(const DestroyTilesPair& pair) {
  uiCounterPanelData.tilePair = pair;
  const std::string& picture = pair.specificTileThumbnail.name;
  // Without a thumbnail name, the icon that was already set in the data is kept.
  if (!picture.empty()) uiCounterPanelData.gemIcon = Resources::All().Find<Sprite>(picture);
}

void UICounterPanelConfigurator::CountTurns(int turnsToAct) {
  uiCounterPanelData.isTurnPanel = true;
  uiCounterPanelData.turnsToAct = turnsToAct;
}

// The flag is set before the routine starts, so a second call during the wait for the host can't
// create another panel. A disabled configurator leaves the flag unset.
void UICounterPanelConfigurator::InitComponent() {
  if (!disabledUiCounterPanel && !std::exchange(isInitialized, true)) Start(CreatePanel());
}

// Creates the panel as soon as its host exists. The scenery has already loaded at this point, because boards
// and characters are initialised after it.
Routine UICounterPanelConfigurator::CreatePanel() {
  while (!CounterPanelHost::Current()) co_await NextFrame();
  uiCounterPanel =
      CounterPanelHost::Current()->InstantiateUICounterPanel(uiCounterPanelData, panelTemplate.Get());
  // Raised after the Ref is stored, so that listeners can already use Panel().
  OnUICounterPanelCreated(Object(), *uiCounterPanel);
}

void UICounterPanelConfigurator::WhenDestroyed() {
  // The panel may not exist yet, or may already have removed itself through InstantDestroy.
  if (uiCounterPanel) uiCounterPanel->Object().Destroy();
}

void UICounterPanelConfigurator::SetCurrentDestroyTiles(int count) const {
  // A count that is set before the panel exists is dropped and not applied later.
  if (uiCounterPanel) uiCounterPanel->SetCurrentDestroyTiles(count);
}

void UICounterPanelConfigurator::SetCurrentTurns(int turns) const {
  if (uiCounterPanel) uiCounterPanel->SetCurrentTurns(turns);
}

int UICounterPanelConfigurator::GetCurrentTurns() const {
  return uiCounterPanel ? uiCounterPanel->GetCurrentTurns() : -1;
}

}  // namespace qv
