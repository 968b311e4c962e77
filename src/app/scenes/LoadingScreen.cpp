#include "app/scenes/LoadingScreen.h"

#include "app/QVManager.h"
#include "app/scenes/KeptAtlases.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/log/Debug.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "platform/animate/Animator.h"
#include "platform/content/ResourceUse.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/Texture.h"
#include "platform/interface/Image.h"
#include "platform/system/Memory.h"
#include "save/QVMemoryCard.h"
#include "ui/input/InputManager.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// The root once the player's save is in it; a level or a window may also stand without one.
QVManager* ReadyRoot() { return QVManager::IsReady() ? QVManager::Current() : nullptr; }

bool IsSceneFinished() {
  return std::ranges::all_of(World::Current().FindAll<IUnfinishedScene>(), &IUnfinishedScene::CanBeShown);
}

// Wherever the player goes, a loading screen may come next, and cannot wait for its own pictures.
void BeginVisit() {
  ResourceUse::All().BeginVisit();
  const KeptAtlases* everywhere = FindTemplate<KeptAtlases>("templates/Singleton/LoadingScreen");
  if (everywhere) everywhere->Keep();
}

}  // namespace

void LoadingScreen::Describe(ClassDescription& is) {
  is.Named("LoadingScreen");
  is.Field("LoadingImage", &LoadingScreen::LoadingImage);
  is.Field("KR6Transform", &LoadingScreen::KR6Transform);
  is.Field("tipTransform", &LoadingScreen::tipTransform);
  is.Field("loadingScreenCanvas", &LoadingScreen::loadingScreenCanvas);
  is.Field("renderLoadingCamera", &LoadingScreen::renderLoadingCamera);
  is.Field("transitionAnimator", &LoadingScreen::transitionAnimator);
  is.Field("alphaMask", &LoadingScreen::alphaMask);
  is.Field("loadTransitionsOut", &LoadingScreen::loadTransitionsOut);
  is.Field("testLoad", &LoadingScreen::testLoad);
  is.Field("minLoadingTime", &LoadingScreen::minLoadingTime);
  is.Field("postLoadDelay", &LoadingScreen::postLoadDelay);
  is.Field("debugLog", &LoadingScreen::debugLog);
  is.Method("EndedIntroTransition", &LoadingScreen::EndedIntroTransition);
  is.Method("EndedTransition", &LoadingScreen::EndedTransition);
}

// ---- What it shows ----

void LoadingScreen::WhenCreated() {
  GetWorld().clock.timeScale = 1;
  GetWorld().KeepAcrossScenes(Object());
  noBackKey = Hold(InputManager::backKey, this);
  ShowPicture();
  ShowRobot();
  renderLoadingCamera->SetEnabled(false);
  loadingScreenCanvas->SetActive(false);
  ShowTip();
  OnStart();
}

void LoadingScreen::ShowPicture() {
  QVManager* root = ReadyRoot();
  if (root && !root->loadingSprite) root->UpdateLoadingImageBackgroud(false);
  const Sprite* chapters = root ? root->loadingSprite : nullptr;
  // Found only when it is wanted, or it would stay in memory beside the chapter's.
  LoadingImage->sprite =
      chapters ? chapters
               : Resources::All().Find<Sprite>(std::string("loading/") + GameNames::LOADING_DEFAULT_IMAGE);
}

void LoadingScreen::ShowRobot() {
  const QVManager* root = ReadyRoot();
  const ChapterSettings* chapter =
      root ? DataConf::inPlay.progression.GetChapterInfo(root->memoryCard->user.GetCurrentMap()) : nullptr;
  if (!chapter) return;
  const char* model = chapter->brivo == BrivoEnum::J6W3 ? "j6w3-loading" : "kr6-loading";
  if (const SceneObject* robot = FindTemplate(std::string("templates/loading/") + model))
    GetWorld().Instantiate(*robot, KR6Transform.Get());
}

void LoadingScreen::ShowTip() {
  ILoadingTips* tips = ReadyRoot() ? ReadyRoot()->Object().FindInTree<ILoadingTips>() : nullptr;
  if (const SceneObject* tip = tips ? tips->GetValidTip() : nullptr)
    GetWorld().Instantiate(*tip, tipTransform.Get());
  else
    tipTransform->Destroy();
}

// ---- The change of scenes ----

bool LoadingScreen::LoadScene(const std::string& scene, bool showTip) {
  if (scene == GameNames::GAME_SCENE && !BlackBoard::Instance()->isRestart) OnLevelAhead();
  if (tipTransform) tipTransform->SetActive(showTip);
  if (isLoading) return false;
  Trace("NO ESTOY CARGANDO, VAMOS A CARGAR ALGO");
  nextScene = scene;
  return true;
}

void LoadingScreen::WhenStarted() {
  Trace("HE COMENZADO A CARGAR, NO ME DES CALOR A PARTIR DE AHORA");
  renderLoadingCamera->SetEnabled(true);
  loadingScreenCanvas->SetActive(true);
}

Routine LoadingScreen::ChangeScene() {
  World& world = GetWorld();
  const Hold covered(Texture::unhurried, this);
  co_await PutWindowsAway();

  // The two places are never in memory together.
  Trace(Format("START LOADING {}", std::max(testLoad, 0)));
  const auto emptying = world.LoadScene(GameNames::GAME_EMPTY);
  co_await *emptying;
  BeginVisit();
  // A popup that has closed may have put back the speed of a level.
  world.clock.timeScale = 1;

  isLoading = true;
  co_await LoadNextScene();
  co_await Until(IsSceneFinished);
  // Only now: what both places show is not read twice.
  GiveBackUnusedMemory();
  co_await Until(Texture::FetchAhead);
  OnStartVanishing();
  co_await Seconds(postLoadDelay);
  co_await Until(Texture::FetchAhead);  // by now the hub has opened its map
  Close();
}

// Each popup gets its ending, the topmost first: it may have the clock to give back.
Routine LoadingScreen::PutWindowsAway() {
  while (WindowManager* windows = WindowManager::Current()) {
    if (windows->IsReady() && !windows->CurrentPopup()) {
      if (std::ranges::count(windows->CurrentWindow()->Data().connections, WindowId::Empty))
        windows->NavigateTo(WindowId::Empty);
      co_return;
    }
    if (windows->IsReady()) windows->ClosePopup(windows->CurrentPopup()->Id());
    co_await NextFrame();
  }
}

Routine LoadingScreen::LoadNextScene() {
  const auto load = GetWorld().PrepareScene(nextScene);
  co_await RealSeconds(minLoadingTime);
  load->mayActivate = true;
  const bool hasArrived = co_await *load;
  if (hasArrived) co_return;
  // Nobody is left standing in the empty scene.
  const auto home = GetWorld().LoadScene(GameNames::MAIN_SCENE);
  co_await *home;
}

void LoadingScreen::Close() {
  const LoadTransition& closing = loadTransitionsOut.at(static_cast<std::size_t>(std::max(testLoad, 0)));
  alphaMask->Material().SetTexture(AlphaMask::MASK, closing.alphaMask);
  transitionAnimator->Trigger(closing.trigger);
}

void LoadingScreen::EndedTransition() {
  renderLoadingCamera->SetEnabled(false);
  if (ISoundManager* sounds = AudioEventsBroadcaster::Master()) sounds->CleanUnusedLists();
  GiveBackUnusedMemory();
  // Gone before anybody hears of it: whoever asks for a scene from there gets a screen of their own.
  noBackKey.GiveBack();
  Object().Destroy();
  ReleaseInstance();
  OnEndedLoadingScreen();
}

void LoadingScreen::WhenDestroyed() {
  // By now the instance may be the next one.
  if (noBackKey.IsHolding()) ReleaseInstance();
}

void LoadingScreen::Trace(const std::string& line) const {
  if (debugLog) Debug::Log(line);
}

void GoToBrivoBayFromGame() {
  BlackBoard& board = *BlackBoard::Instance();
  board.cameFromGame = true;
  board.isRestart = false;
  LoadingScreen::Instance()->LoadScene(GameNames::BRIVOBAY_SCENE);
}

}  // namespace qv
