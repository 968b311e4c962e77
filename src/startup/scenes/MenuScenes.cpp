/*
 * Opens the windows of the age gate, the home screen and the event scene. The first two wait for
 * QVManager to be ready and then call MenuScene::Open, which builds the state machine and opens
 * the window. The event scene opens its window at once and adds its content when the bundle
 * delivers it.
 */
#include "startup/scenes/MenuScenes.h"

#include "app/QVManager.h"
#include "app/scenes/EventsController.h"
#include "app/updates/BundlesController.h"
#include "core/bundles/BundleAssets.h"
#include "data/BlackBoard.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "save/QVMemoryCard.h"

namespace qv {

// The position only matters if the window manager isn't initialised yet. Otherwise the existing
// one just navigates to the window.
void OpenFirstWindow(WindowId id, vec3 position) {
  WindowManager& windows = *WindowManager::Instance();
  if (windows.Initialized())
    windows.NavigateTo(id, std::nullopt, ExecuteIfReady);
  else
    windows.Init(id, position);
}

// Sets fsm, so ChangeStateToMenu must not be called before this has run.
void MenuScene::Open(Component& owner, const std::string& name, WindowId window) {
  fsm = FSM::CreateFSM(owner);
  fsm->fsmName = name;
  fsm->AddFSMState(menuState);
  BlackBoard::Instance();
  OpenFirstWindow(window);
}

void AgeGateFSM::Describe(ClassDescription& is) { is.Named("AgeGateFSM"); }

void AgeGateFSM::WhenCreated() {
  QVManager::WhenReady(this, [this] { Open(*this, "Age Gate FSM", WindowId::AgeConfirmMain); });
}

void MainFSM::Describe(ClassDescription& is) { is.Named("MainFSM"); }

void MainFSM::WhenCreated() {
  QVManager::WhenReady(this, [this] {
    Open(*this, "Main FSM", WindowId::HomeMain);
    // AutoLoadBundles must come last, because it may need the window to report a full disk.
    BundlesController::Current()->AutoLoadBundles();
  });
}

void EventSceneManager::Describe(ClassDescription& is) { is.Named("EventSceneManager"); }

void EventSceneManager::WhenCreated() {
  OpenFirstWindow(WindowId::EventMain, {0, 0, 0});
  // This reads the save without waiting for QVManager, so the scene must be entered after the save
  // has been loaded.
  const std::string chapter = QVManager::Instance()->memoryCard->user.GetCurrentMap();
  BundleAssets::GetAssetFromBundleAsync<Template>(this, EventsController::BundleOf(chapter), "event_main",
                                                  [this](const Template* content) {
                                                    // Without a template, the scene keeps just its
                                                    // window.
                                                    if (content) GetWorld().Instantiate(content->Root());
                                                  });
}

}  // namespace qv
