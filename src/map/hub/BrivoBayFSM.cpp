/*
 * Runs the hub's table around one index into the list of chapters, from which the planet model,
 * the robot on screen, the portraits and the download are derived. Paging changes the index and
 * saves it, then hides the hologram and shows it again. The handler of the hologram's OnAtRest
 * puts the right model on the table and checks its bundles. Slow work runs in routines, which are
 * either stopped when the player pages on or look at the current state again after waiting.
 */
#include "map/hub/BrivoBayFSM.h"

#include "app/PlayerSave.h"
#include "app/atlases/AtlasLoader.h"
#include "app/scenes/LoadingScreen.h"
#include "app/updates/BundlesController.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/bundles/AssetBundleDownloadManager.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "map/hub/ChapterDownload.h"
#include "map/hub/TableHologram.h"
#include "platform/animate/Animator.h"
#include "platform/base/ToLower.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Renderer.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void BrivoBayFSM::Describe(ClassDescription& is) {
  is.Named("BrivoBayFSM");
  is.Field("memories", &BrivoBayFSM::memories);
  is.Field("mainCamera", &BrivoBayFSM::mainCamera);
  is.Field("endCamera", &BrivoBayFSM::endCamera);
  is.Field("worldTransform", &BrivoBayFSM::worldTransform);
  is.Field("room", &BrivoBayFSM::room);
  is.Field("planetDummy", &BrivoBayFSM::planetDummy);
  is.Field("hologram", &BrivoBayFSM::hologram);
  is.Field("download", &BrivoBayFSM::download, is.FROM_OBJECT);
  is.Field("kr6Animator", &BrivoBayFSM::kr6Animator);
  is.Field("j6w3Animator", &BrivoBayFSM::j6w3Animator);
  is.Field("flightIn", &BrivoBayFSM::flightIn);
  is.Field("flightOut", &BrivoBayFSM::flightOut);
  is.Field("isFTUE", &BrivoBayFSM::isFTUE);
  is.Field("ambienceAudioEvent", &BrivoBayFSM::ambienceAudioEvent);
  is.Field("loadedPlanetAudioEvent", &BrivoBayFSM::loadedPlanetAudioEvent);
}

// ---- Initialisation ----

void BrivoBayFSM::WhenCreated() {
  QVManager::WhenReady(this, [this] { InitComponent(); });
}

void BrivoBayFSM::InitComponent() {
  // From here on, Current() returns the hub, but the IsFsmIn... queries return false until fsm is
  // set below.
  current = this;
  // If the saved map isn't among the memories, the first planet is selected.
  // OnChangedCurrentMemoryIndex is raised in both cases.
  if (!Select(PlayerSave::Card().user.GetCurrentMap())) SetCurrentMemoryIndex(0);
  fsm = FSM::CreateFSM(*this);
  fsm->fsmName = "BrivoBay FSM";
  fsm->AddFSMState({&brivoBayState, &loadingState, &planetState, &unloadingState});
  ChangeStateToBrivoBay();

  hologram->OnAtRest.Subscribe(this, &BrivoBayFSM::OnEnterIdlePlanet);
  // The portraits may be in a bundle that was still missing when the planet was selected, so they
  // are requested again when the chapter is READY. If they are already there, nothing is reloaded.
  download->OnChanged.Subscribe(this, [this] {
    if (download->GetState() == ChapterDownload::State::READY && !portraitAtlas) ReloadPictures();
  });
  PlayPlanetMusic();
  UpdatePlanetRender();

  if (!WindowManager::Current()) WindowManager::Instance()->Init(WindowId::BrivoBayMain, {0, 10000, 0});

  ReloadPictures();
  if (BlackBoard::Instance()->cameFromGame) BundlesController::Current()->AutoLoadBundles();

  LoadingScreen::OnLevelRequested.Subscribe(this,
                                            [this] { ForceReloadSoundAssets(SoundLocationType::GAME); });
  // With a loading screen, the hologram and the robot wait until it has ended. Without one there
  // is no such event to wait for, so the handler is called directly.
  if (LoadingScreen::isInstanced())
    LoadingScreen::OnEndedLoadingScreen.Subscribe(this, &BrivoBayFSM::HandleOnEndedLoadingScreen);
  else
    HandleOnEndedLoadingScreen();
}

void BrivoBayFSM::HandleOnEndedLoadingScreen() {
  if (IsFsmInBrivoBayState()) hologram->AppearHologram();
  Start(CheckEnterOnScreen(false));
}

// ---- Browsing ----

void BrivoBayFSM::SetCurrentMemoryIndex(int index) {
  // CurrentMemoryData uses this index unchecked, so it must be from 0 to memories.size() - 1.
  currentMemoryIndex = index;
  OnChangedCurrentMemoryIndex(index);
}

// Leaves the selection as it is and returns false if no memory has this name.
bool BrivoBayFSM::Select(const std::string& chapter) {
  const auto found = std::ranges::find(memories, chapter,
                                       [](const auto& memory) { return memory->brivoMemoryData.memoryName; });
  if (found != memories.end()) SetCurrentMemoryIndex(static_cast<int>(found - memories.begin()));
  return found != memories.end();
}

void BrivoBayFSM::Page(int step) {
  if (!IsFsmInBrivoBayState()) return;
  const int count = static_cast<int>(memories.size());
  // Adding count keeps the sum from becoming negative. With 5 planets, paging back from the first
  // gives (0 - 1 + 5) % 5 = 4, and paging on from the last gives (4 + 1 + 5) % 5 = 0.
  SetCurrentMemoryIndex((currentMemoryIndex + step + count) % count);
  // Makes the download forget the previous chapter, so that its progress isn't taken for that of
  // the new planet. OnEnterIdlePlanet starts the next check.
  download->Stop();
  // Restarts the wait when the player pages quickly. Otherwise an older routine would show the
  // hologram before the newest one has waited.
  changingPlanet.Stop();
  changingPlanet = Start(ChangePlanet());
  Start(CheckEnterOnScreen(true));
  PlayerSave::Card().user.SetCurrentMap(CurrentMemoryData().memoryName);
  PlayerSave::Save();
  ReloadPictures();
}

Routine BrivoBayFSM::ChangePlanet() {
  hologram->QuickHideHologram();
  co_await Seconds(0.1f);
  // The player may have left the table during the wait.
  if (IsFsmInBrivoBayState()) hologram->QuickAppearHologram();
}

void BrivoBayFSM::OnEnterIdlePlanet() {
  if (!IsFsmInBrivoBayState()) return;
  UpdatePlanetRender();
  CheckBundles();
}

void BrivoBayFSM::CheckBundles() { download->CheckBundles(CurrentMemoryData()); }

void BrivoBayFSM::UpdatePlanetRender() {
  AudioEventsBroadcaster::SendAudioEvent(ambienceAudioEvent);
  const BrivoMemoryData& shown = CurrentMemoryData();
  for (const Ref<BrivoMemory>& memory : memories) {
    SceneObject& model = *memory->brivoMemoryData.memoryPlanet;
    // Compares models rather than indices: if two memories shared a model, a later pass of the
    // loop would not hide it again.
    const bool isShown = shown.memoryPlanet == &model;
    model.SetParent(isShown ? planetDummy.Get() : &memory->Object(), false);
    model.SetActive(isShown);
  }
  // Puts the model at the origin of its new parent, at the parent's scale. The rotation is not
  // reset here.
  shown.memoryPlanet->Place().SetLocalPosition(vec3(0));
  shown.memoryPlanet->Place().SetLocalScale(vec3(1));
  // Locked is evaluated on each call, which is why showing the same planet again, as Page(0) does,
  // is enough to update its material after unlocking.
  if (auto* surface = shown.memoryPlanet->Find<Renderer>())
    surface->SetMaterialAt(0, shown.Locked() ? shown.lockedMaterial : shown.unlockedMaterial);
}

// Lets the robot of the current planet enter. J6-W3 enters late, so that it doesn't appear if the player only
// browses past its planet.
Routine BrivoBayFSM::CheckEnterOnScreen(bool doWait) {
  if (!kr6Animator || !j6w3Animator) co_return;
  if (doWait && CurrentMemoryData().brivoName == "J6W3") co_await Seconds(1);
  // Looked up again, because the player may have paged to a planet of the other robot during the
  // second.
  const bool isJ6W3 = CurrentMemoryData().brivoName == "J6W3";
  // The flags are opposites, so one robot leaves when the other enters. Any name but J6W3 selects
  // the KR6 animator.
  j6w3Animator->Set("Enter", isJ6W3);
  kr6Animator->Set("Enter", !isJ6W3);
}

float BrivoBayFSM::GetPercentageOfStarsArchievedForCurrentMemory() const {
  const std::string& chapter = CurrentMemoryData().memoryName;
  // Two stars count per node: with 10 nodes the maximum is 20, and 15 stars give 0.75. The result
  // is capped at 1 if the save has more stars than that, and is 0 for a chapter without nodes,
  // which avoids a division by zero.
  const int all = 2 * DataConf::active.progression.GetNodeCount(chapter);
  const int won =
      PlayerSave::Card().progression.GetStarsAchievedUntilFarthestLevel(chapter, GameNames::CORE_MEMORY_KEY);
  return all > 0 ? static_cast<float>(std::min(won, all)) / static_cast<float>(all) : 0;
}

// ---- Images and sounds of a chapter ----

void BrivoBayFSM::ReloadPictures() {
  // Update the loading screen, which shows the robot and the landscape of the current planet.
  QVManager::Instance()->UpdateLoadingImageBackgroud(false);
  // A load still running for the previous planet could otherwise finish later and replace the
  // current portraits.
  loadingPortraits.Stop();
  loadingPortraits = Start(LoadPortraitAtlas());
}

Routine BrivoBayFSM::LoadPortraitAtlas() {
  portraitAtlas = nullptr;
  // The handle is a member, so it outlives this routine and is held until the next reload. The
  // atlas is dropped before the bundle that it came from.
  atlasPortraitBundle = {};
  const std::string bundle = GameNames::BUNDLE_ATLAS_PORTRAIT + ToLower(CurrentMemoryData().memoryName);
  // An excluded atlas has no bundle to wait for. A template whose name doesn't depend on the
  // chapter is used instead.
  if (DataConf::active.assetBundles.IsAtlasExcluded(bundle)) {
    portraitAtlas = FindTemplate<PortraitAtlasLoader>(Format("templates/{}", GameNames::PORTRAIT_ATLAS));
    if (!portraitAtlas)
      LogError("[BrivoBayFSM] - LoadPortraitAtlas: Unable to load {}", GameNames::PORTRAIT_ATLAS);
    co_return;
  }
  // This is not an error: when the download becomes READY, the handler in InitComponent starts
  // this routine again.
  if (!AssetBundleDownloadManager::IsDownloaded(bundle)) co_return;
  atlasPortraitBundle = AssetBundleDownloadManager::LoadAssetBundle(bundle);
  co_await atlasPortraitBundle;
  if (const Template* carrier = atlasPortraitBundle.Find<Template>(GameNames::PORTRAIT_ATLAS))
    portraitAtlas = carrier->Root().Find<PortraitAtlasLoader>();
  else
    LogError("[BrivoBayFSM] - LoadPortraitAtlas: LoadAssetAsync return a NULL object!");
}

void BrivoBayFSM::PlayPlanetMusic() {
  ForceReloadSoundAssets(SoundLocationType::MAP, [this] {
    // The current planet is read when the callback runs, so the music is that of the planet
    // selected by then.
    AudioEventsBroadcaster::SendMusicEvent(CurrentMemoryData().musicAudioEvent, EventOption::SWITCH);
  });
}

void BrivoBayFSM::ForceReloadSoundAssets(SoundLocationType location, std::function<void()> OnReloaded) {
  // The pointer leads to the data inside one BrivoMemory, so paging on doesn't change which
  // chapter the routine works for.
  Start(ReloadSoundAssets(&CurrentMemoryData(), location, std::move(OnReloaded)));
}

// ---- The first visit ----

void BrivoBayFSM::ZoomToPlanet() {
  constexpr float DISTANCE = 6;
  Transform& camera = mainCamera->Place();
  // Steps back from the planet against the viewing direction, which centres it without turning the
  // camera. With the planet at z = 10 and a camera looking along +z, the camera ends at z = 4.
  camera.SetPosition(planetDummy->Place().Position() - camera.Forward() * DISTANCE);
}

void BrivoBayFSM::DisableGalaxyObject() {
  if (hologram->galaxy) hologram->galaxy->Object().SetActive(false);
}

}  // namespace qv
