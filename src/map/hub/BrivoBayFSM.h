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

// The hub, Brivo Bay. The player browses the planets on the robots' table, and flies to one of them. Its map
// is then loaded in addition to the hub, which stays loaded until a level starts.
class BrivoBayFSM : public Singleton<BrivoBayFSM>, public IBackKeyPlace {
 public:
  static void Describe(ClassDescription& is);

  // Returns the hub, or null if it has not been initialised. Unlike Instance, never creates one.
  static BrivoBayFSM* Current() { return current.Get(); }

  void WhenCreated() override;

  // ---- At the table (BrivoBayFSM.cpp) ----

  // Select the next or previous planet, wrapping around at the ends, and save the choice.
  void SelectNextMemory() { Page(1); }
  void SelectPreviousMemory() { Page(-1); }

  // Shows the current planet again. Needed if it has been unlocked while it was on the table.
  void ShowCurrentMemoryAnew() { Page(0); }
  int CurrentMemoryIndex() const { return currentMemoryIndex; }
  void SetCurrentMemoryIndex(int index);
  const BrivoMemoryData& CurrentMemoryData() const { return memories[currentMemoryIndex]->brivoMemoryData; }

  // Returns a value from 0 to 1.
  float GetPercentageOfStarsArchievedForCurrentMemory() const;

  // Downloads what is missing for the planet on the table. ChapterDownload reports the progress.
  void CheckBundles();

  void PlayPlanetMusic();
  void ForceReloadSoundAssets(SoundLocationType location, std::function<void()> OnReloaded = {});

  // Moves the camera close to the planet immediately. Used for a player's first visit.
  void ZoomToPlanet();
  void DisableGalaxyObject();

  bool AsksToQuit() const override { return IsFsmInBrivoBayState(); }

  // ---- To a map and back (MapLoading.cpp) ----

  // Loads a planet's map while the camera flies there. With avoidState, does nothing unless the player is at
  // the table. If the map can't be loaded, returns to the table and shows a message.
  void StartLoadingPlanet(const std::string& planet, bool avoidState, bool reloadSoundAssets);
  void UnloadCurrentPlanet();
  // Flies from the current map directly to that of another chapter. If that map can't be entered yet, returns
  // to the table.
  void LoadNextChapter(const std::string& chapter);

  // Makes the next flight end at this level, whose number starts at 1.
  void LockEndNodePosition(const std::string& chapter, int node);

  // Returns the path of the map that is loaded or loading, or null.
  PathInfo* GetCurrentPathInfo() const;

  // The map is loaded during the flight, and opens when both the loading and the flight have finished.
  void SetAsFinishedLoading() { finishedLoading = true; }
  void SetAsFinishedTransition() { finishedTransition = true; }
  void ResetLoadingFlags() { finishedLoading = finishedTransition = false; }
  bool CheckEndOfLoading() const { return finishedLoading && finishedTransition; }
  void TryToChangeToStatePlanet();

  // Takes the hub's camera back from the map, so that it isn't destroyed together with the map, and shows the
  // room again.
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

  // ---- Events; strings are chapter names ----

  inline static Event<> OnBrivoBayFSMChangedState;
  inline static Event<int> OnChangedCurrentMemoryIndex;
  inline static Event<const std::string&> OnStartLoadingPlanet;
  inline static Event<const std::string&> OnEndLoadingPlanet;
  inline static Event<const std::string&> OnUnloadedPlanet;

  // ---- Set by the scene ----

  std::vector<Ref<BrivoMemory>> memories;  // in the order in which they are browsed
  Ref<Camera> mainCamera;
  Ref<Camera> endCamera;            // marks the place where a flight ends
  Ref<SceneObject> worldTransform;  // parent of the main camera, except while a map is shown
  Ref<SceneObject> room;            // the table and everything around and behind it
  Ref<SceneObject> planetDummy;     // parent of the planet that is shown
  Ref<TableHologram> hologram;
  Ref<ChapterDownload> download;
  Ref<Animator> kr6Animator;
  Ref<Animator> j6w3Animator;
  // Easing curves of the flights: slow in the room, and fast after that.
  Curve flightIn{{{0, 0}, {1, 1, IN_OUT_QUAD}}};
  Curve flightOut{{{0, 0}, {1, 1, IN_OUT_QUAD}}};
  bool isFTUE = false;  // true in the scene for a player's first visit
  std::string ambienceAudioEvent = "BrivoBayAmbience";
  std::string loadedPlanetAudioEvent = "BrivoBayGoButton";

  // ---- State for other classes ----

  // The portraits of the current chapter. Null while they are loading or if they are missing.
  Ref<PortraitAtlasLoader> portraitAtlas;

  // Set by LockEndNodePosition. The map's flow clears the flag when it has positioned its camera.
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
  void AbortLoading(const std::string& planet);
  void ReturnToTable();
  void MoveCameraToTable();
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

  std::string mapScene;  // name of the map's scene, if it is loaded or loading
  Ref<PathInfo> currentMapPath;
  bool finishedLoading = false;
  bool finishedTransition = false;
};

}  // namespace qv
