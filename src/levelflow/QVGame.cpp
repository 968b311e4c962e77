/*
 * Opens a level once three things have happened: the level has loaded or failed to load, the
 * interface is there, and the loading screen has ended. Their handlers each set a flag and call
 * StartWhenLoaded, so the events can come in any order and the last one begins the level. The rest
 * prepares the match engine and gives other classes access to the interface and tile variants.
 */
#include "levelflow/QVGame.h"

#include "board/goals/AbstractLoseCondition.h"
#include "data/config/DataConf.h"
#include "economy/store/VirtualPaymentsManager.h"
#include "engine/flow/Match3Configuration.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/ILevelInterface.h"
#include "levelflow/ILevelScenery.h"
#include "levelflow/ILevelServices.h"
#include "levelflow/flow/GameFlowLogic.h"
#include "levelflow/goals/LevelCompletedTextController.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/MeshRenderer.h"

namespace qv {

void QVGame::Describe(ClassDescription& is) {
  is.Named("QVGame");
  is.Field("Logic", &QVGame::Logic, is.FROM_OBJECT);
  is.Field("levelCompletedTextController", &QVGame::levelCompletedTextController);
  is.Field("worldRepresentation", &QVGame::worldRepresentation);
  is.Field("renderBoardCamera", &QVGame::renderBoardCamera);
  is.Field("ortographicCamera", &QVGame::ortographicCamera);
  is.Field("perspectiveCamera", &QVGame::perspectiveCamera);
  is.Field("perspectiveFrontLayoutCamera", &QVGame::perspectiveFrontLayoutCamera);
  is.Field("quadRenderer", &QVGame::quadRenderer);
  is.Field("showBoardDelay", &QVGame::showBoardDelay);
  is.Field("showBoardTime", &QVGame::showBoardTime);
  is.Field("interfaceScene", &QVGame::interfaceScene);
}

// ---- Opening the level ----

void QVGame::WhenCreated() {
  ILevelScenery::OnLayoutLoaded.Subscribe(this, &QVGame::HandleOnLayoutLoaded);
  ILevelInterface::OnGameUiLoaded.Subscribe(this, &QVGame::HandleOnGameUiLoaded);
  ILevelServices::OnLoadingScreenEnded.Subscribe(this, &QVGame::HandleOnLoadingScreenEnded);
  Match3Logic::OnLevelLoaded.Subscribe(this, &QVGame::HandleOnLevelLoaded);
  Match3Logic::OnLevelLoadFailed.Subscribe(this, &QVGame::HandleOnLevelLoadFailed);
  VirtualPaymentsManager::OnMovesGranted.Subscribe(this, [](int moves) {
    // The limit applies to the grant and not to the total: with 5 moves left, a grant of 20000
    // gives 5 + 9999 = 10004.
    constexpr int MAX_MOVES = 9999;
    if (AbstractLoseCondition* limit = Match3Manager::Instance()->LoseCondition())
      limit->SetRemainingMoves(limit->RemainingMoves() + std::min(moves, MAX_MOVES));
  });
}

void QVGame::WhenStarted() {
  ILevelServices* services = ILevelServices::Current();
  if (!services || services->IsReady()) return InitQVGame();
  // Subscribe before calling MakeReady, or an OnReady raised during that call would be missed.
  ILevelServices::OnReady.Subscribe(this, &QVGame::InitQVGame);
  services->MakeReady();
}

void QVGame::InitQVGame() {
  // There are three cases. Without a scene name, there is nothing to wait for. If an object tagged
  // "UI" already exists, no second interface is loaded. Otherwise, loading starts here. In the
  // last two cases, the flag is set later, by HandleOnGameUiLoaded.
  if (interfaceScene.empty())
    isInterfaceLoaded = true;
  else if (GetWorld().FindTagged("UI").empty())
    Start(LoadInterface());
  const ILevelServices* services = ILevelServices::Current();
  // If no loading screen is shown, there is no end to wait for, so the flag has to be set here.
  if (!services || !services->IsLoadingScreenShown()) isLoadingScreenFinished = true;

  Logic->InitComponent();
  // The settings are written before the engine is initialized, so that it starts with the
  // configured values.
  UpdateMatch3Configuration();
  Match3Manager::Instance()->InitComponent();
}

Routine QVGame::LoadInterface() {
  const auto load = GetWorld().LoadScene(interfaceScene, LoadMode::ADDITIVE);
  // After a successful load, the flag still waits for OnGameUiLoaded; only a failure is handled
  // here.
  const bool isLoaded = co_await *load;
  // Start the level without its interface rather than not at all.
  if (!isLoaded) HandleOnGameUiLoaded();
}

void QVGame::UpdateMatch3Configuration() const {
  // Without loaded data, the configuration component keeps the values it has.
  if (!DataConf::active.isLoaded) return;
  auto* configuration = Match3Manager::Instance()->Object().FindInTree<Match3Configuration>();
  const Match3Settings& settings = DataConf::active.settings.match3Settings;
  configuration->scoreMaxMultiplier = settings.maxMultiplier;
  configuration->scoreMultiplierWait = settings.multiplierWait;
}

CharactersDirector* QVGame::Characters() const { return Logic->levelDirector.Get(); }

void QVGame::HandleOnLayoutLoaded(Camera* camera) {
  worldMiddleGroundCamera = camera;
  // This only allows the loading screen to close. The level itself waits for HandleOnLevelLoaded
  // and the end of that screen.
  layoutLoaded = true;
}

void QVGame::HandleOnGameUiLoaded() {
  isInterfaceLoaded = true;
  StartWhenLoaded();
}

void QVGame::HandleOnLoadingScreenEnded() {
  isLoadingScreenFinished = true;
  StartWhenLoaded();
}

void QVGame::HandleOnLevelLoaded() {
  isLevelLoaded = true;
  // If the level has a scenery, it has loaded by now. If not, let the loading screen close without it.
  layoutLoaded = true;
  StartWhenLoaded();
}

void QVGame::HandleOnLevelLoadFailed(const std::string&) {
  hasLoadFailed = true;
  // Let the loading screen close, or it would hide the interface's error message.
  layoutLoaded = true;
  StartWhenLoaded();
}

void QVGame::StartWhenLoaded() {
  const bool isLevelDecided = isLevelLoaded || hasLoadFailed;
  // hasBegun makes sure that a repeated event can't start the level a second time.
  if (hasBegun || !isLevelDecided || !isInterfaceLoaded || !isLoadingScreenFinished) return;
  hasBegun = true;
  ILevelInterface* screen = UI();
  if (hasLoadFailed) {
    // After a failure, the interface is not connected to the level and the flow never enters its
    // first state.
    if (screen) screen->HandleOnLevelLoadFailed();
    return;
  }
  // The interface is connected before the flow changes state, so it is in place when the level
  // begins. Without an interface, the flow starts all the same.
  if (screen) screen->InitComponent();
  Logic->ChangeStateToInitGame();
}

// ---- Accessors ----

ILevelInterface* QVGame::UI() {
  // The reference to the component shows whether the interface still exists, which the plain
  // pointer can't. Once the component is destroyed, the next call searches again, and the old
  // pointer is not returned.
  if (!interfaceComponent) {
    interfaceFound = GetWorld().Find<ILevelInterface>();
    interfaceComponent = dynamic_cast<Component*>(interfaceFound);
  }
  return interfaceComponent ? interfaceFound : nullptr;
}

int QVGame::GetVariant(int type) const {
  const auto found = variantPerType.find(type);
  // Types for which no variant was added use variant 1.
  return found == variantPerType.end() ? 1 : found->second;
}

}  // namespace qv
