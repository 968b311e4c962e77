#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/Singleton.h"
#include "core/bundles/BundleHandle.h"
#include "data/config/Progression.h"
#include "map/hub/BrivoMemory.h"
#include "map/hub/ChapterSounds.h"
#include "map/hub/HubStates.h"
#include "platform/animate/Curve.h"
#include "ui/input/GUIInput.h"

namespace qv {

class Animator;
class Camera;
class ChapterDownload;
class PathInfo;
class PortraitAtlasLoader;
class TableHologram;

// The hub, Brivo Bay: the player pages through the planets on the robots' table, and flies into one. Its map
// is then loaded beside the hub, which stays until a level begins.
class BrivoBayFSM : public Singleton<BrivoBayFSM>, public IBackKeyPlace {
 public:
  static void Describe(ClassDescription& is);

  // The hub once it is up; null before that and anywhere else. Never makes one.
  static BrivoBayFSM* Current() { return current.Get(); }

  void WhenCreated() override;

  // ---- At the table (BrivoBayFSM.cpp) ----

  // Both go round, and save the choice.
  void SelectNextMemory() { Page(1); }
  void SelectPreviousMemory() { Page(-1); }

  // For a planet that has been unlocked while it stood on the table.
  void ShowCurrentMemoryAnew() { Page(0); }
  int CurrentMemoryIndex() const { return currentMemoryIndex; }
  void SetCurrentMemoryIndex(int index);
  const BrivoMemoryData& CurrentMemoryData() const { return memories[currentMemoryIndex]->brivoMemoryData; }

  // From 0 to 1.
  float GetPercentageOfStarsArchievedForCurrentMemory() const;

  // Fetches what the planet on the table lacks; how that goes is told by the download.
  void CheckBundles();

  void PlayPlanetMusic();
  void ForceReloadSoundAssets(SoundLocationType location, std::function<void()> OnReloaded = {});

  // For a player's first visit.
  void ZoomToPlanet();
  void DisableGalaxyObject();

  bool AsksToQuit() const override { return IsFsmInBrivoBayState(); }

  // ---- To a map and back (MapLoading.cpp) ----

  // With avoidState only from the table. If the map cannot be had, the way leads back there, with a message.
  void StartLoadingPlanet(const std::string& planet, bool avoidState, bool reloadSoundAssets);
  void UnloadCurrentPlanet();
  // From one map to another with a single flight; by way of the table if that one cannot be entered yet.
  void LoadNextChapter(const std::string& chapter);

  // Lets the next flight end at this level, counted from 1.
  void LockEndNodePosition(const std::string& chapter, int node);

  // That of the map that is loaded or on its way.
  PathInfo* GetCurrentPathInfo() const;

  // The map's loading and the flight run side by side; whichever ends last opens the map.
  void SetAsFinishedLoading() { finishedLoading = true; }
  void SetAsFinishedTransition() { finishedTransition = true; }
  void ResetLoadingFlags() { finishedLoading = finishedTransition = false; }
  bool CheckEndOfLoading() const { return finishedLoading && finishedTransition; }
  void TryToChangeToStatePlanet();

  // The camera would go with the map on whose camera it rides. The room is there for it again.
  void TakeCameraBack();

  // ---- States ----

  bool IsFsmInBrivoBayState() const { return IsIn(brivoBayState); }
  bool IsFsmInLoadingState() const { return IsIn(loadingState); }
  bool IsFsmInPlanetState() const { return IsIn(planetState); }
  bool IsFsmInUnloadingState() const { return IsIn(unloadingState); }

  void ChangeStateToBrivoBay(const FSM::Parameters& with = {}) { fsm->ChangeState(&brivoBayState, with); }
  void ChangeStateToLoading(const FSM::Parameters& with = {}) { fsm->ChangeState(&loadingState, with); }
  void ChangeStateToPlanet(const FSM::Parameters& with = {}) { fsm->ChangeState(&planetState, with); }
  void ChangeStateToUnloading(const FSM::Parameters& with = {}) { fsm->ChangeState(&unloadingState, with); }

  // ---- Events; the texts name the chapter ----

  inline static Event<> OnBrivoBayFSMChangedState;
  inline static Event<int> OnChangedCurrentMemoryIndex;
  inline static Event<const std::string&> OnStartLoadingPlanet;
  inline static Event<const std::string&> OnEndLoadingPlanet;
  inline static Event<const std::string&> OnUnloadedPlanet;

  // ---- Set by the scene ----

  std::vector<Ref<BrivoMemory>> memories;  // in the order of paging
  Ref<Camera> mainCamera;
  Ref<Camera> endCamera;            // marks where a flight ends
  Ref<SceneObject> worldTransform;  // carries the main camera unless a map does
  Ref<SceneObject> room;            // the table, and all around and behind it
  Ref<SceneObject> planetDummy;     // carries the planet that is shown
  Ref<TableHologram> hologram;
  Ref<ChapterDownload> download;
  Ref<Animator> kr6Animator;
  Ref<Animator> j6w3Animator;
  // How the flights go: slowly through the room, and fast from there on.
  Curve flightIn{{{0, 0}, {1, 1, IN_OUT_QUAD}}};
  Curve flightOut{{{0, 0}, {1, 1, IN_OUT_QUAD}}};
  bool isFTUE = false;  // this is the scene of a player's first visit
  std::string ambienceAudioEvent = "BrivoBayAmbience";
  std::string loadedPlanetAudioEvent = "BrivoBayGoButton";

  // ---- What others read ----

  // The present chapter's; null while it is on its way, or missing.
  Ref<PortraitAtlasLoader> portraitAtlas;

  // See LockEndNodePosition. The map's flow clears the flag when it has placed its camera.
  bool islockNode = false;
  std::string lockNodechapter;
  int lockNode = 0;

 private:
  bool IsIn(const HubState& state) const { return fsm && fsm->GetCurrentState() == &state; }
  void InitComponent();
  void HandleOnEndedLoadingScreen();
  bool Select(const std::string& chapter);
  void Page(int step);
  Routine ChangePlanet();
  void OnEnterIdlePlanet();
  void UpdatePlanetRender();
  Routine CheckEnterOnScreen(bool doWait);
  void ReloadPictures();
  Routine LoadPortraitAtlas();

  void BrivoGoToTable();
  void BrivosAwayTable();
  void AimEndCamera();
  Routine LoadPlanetAsync(std::string planet, bool reloadSoundAssets);
  Routine OpenMapScene(std::string planet);
  void GiveUpLoading(const std::string& planet);
  void ReturnToTable();
  void StandAtTable();
  void CloseMapScene();

  inline static Ref<BrivoBayFSM> current;

  Ref<FSM> fsm;
  BrivoBayState brivoBayState;
  LoadingState loadingState;
  PlanetState planetState;
  UnloadingState unloadingState;

  int currentMemoryIndex = 0;
  RoutineRef changingPlanet;
  RoutineRef loadingPortraits;
  BundleHandle atlasPortraitBundle;

  std::string mapScene;  // loaded, or on its way
  Ref<PathInfo> currentMapPath;
  bool finishedLoading = false;
  bool finishedTransition = false;
};

}  // namespace qv
