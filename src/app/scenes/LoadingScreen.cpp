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

// Returns QVManager if it is ready, otherwise null. Levels and windows can also run without one.
QVManager* ReadyRoot() { return QVManager::IsReady() ? QVManager::Current() : nullptr; }

bool IsSceneFinished() {
  return std::ranges::all_of(World::Current().FindAll<IUnfinishedScene>(), &IUnfinishedScene::CanBeShown);
}

// Tells ResourceUse that the player moves to another scene. The atlases of the loading screen always count as
// used, since it can open at any time and cannot wait for them to load.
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

// ---- Appearance ----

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
  // Load the default image only if it is needed. Otherwise it would stay in memory along with the planet's
  // image.
  LoadingImage->sprite =
      chapters ? chapters
               : Resources::All().Find<Sprite>(std::string("loading/") + GameNames::LOADING_DEFAULT_IMAGE);
}

void LoadingScreen::ShowRobot() {
  const QVManager* root = ReadyRoot();
  const ChapterSettings* chapter =
      root ? DataConf::active.progression.GetChapterInfo(root->memoryCard->user.GetCurrentMap()) : nullptr;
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

// ---- Change of scenes ----

bool LoadingScreen::LoadScene(const std::string& scene, bool showTip) {
  if (scene == GameNames::GAME_SCENE && !BlackBoard::Instance()->isRestart) OnLevelRequested();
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
  const Hold covered(Texture::loadsInBackground, this);
  co_await CloseWindows();

  // Load an empty scene first, so that the old and the new scene are never in memory at the same time.
  Trace(Format("START LOADING {}", std::max(testLoad, 0)));
  const auto emptying = world.LoadScene(GameNames::GAME_EMPTY);
  co_await *emptying;
  BeginVisit();
  // Reset the time scale again, since a popup that has just closed may have restored that of the level.
  world.clock.timeScale = 1;

  isLoading = true;
  co_await LoadNextScene();
  co_await Until(IsSceneFinished);
  // Only free memory now that the new scene is complete, so that resources used by both scenes are not loaded
  // twice.
  ReleaseUnusedMemory();
  co_await Until(Texture::Preload);
  OnStartVanishing();
  co_await Seconds(postLoadDelay);
  // Wait again: if the new scene is the hub, it may have opened a map by now, which needs more textures.
  co_await Until(Texture::Preload);
  Close();
}

// Closes all popups, starting with the topmost one. They are closed in the regular way, since some have to
// restore the time scale.
Routine LoadingScreen::CloseWindows() {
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
  // If loading fails, return to the home scene instead of staying in the empty one.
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
  ReleaseUnusedMemory();
  // Remove the loading screen before raising the event. Listeners that load another scene then get a new one.
  noBackKey.Release();
  Object().Destroy();
  ReleaseInstance();
  OnEndedLoadingScreen();
}

void LoadingScreen::WhenDestroyed() {
  // If EndedTransition has already released the instance, there may be a new loading screen by now. Don't
  // release that one.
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
