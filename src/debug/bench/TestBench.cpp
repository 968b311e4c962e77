/*
 * Draws a bench panel whose rows come from described data and run test scripts through named
 * calls. WhenStarted makes sure that a window exists and subscribes Draw, which rebuilds the panel
 * from `entries` at each draw event, so the panel itself keeps no state except `isOpen`.
 * RegisterBench adds this component and the test scripts to the component registry.
 */
#include "debug/bench/TestBench.h"

#include "debug/bench/LoadingScripts.h"
#include "debug/bench/MotionScripts.h"
#include "debug/bench/ServiceScripts.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Describe.h"
#include "platform/panels/Panels.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void TestBench::Entry::Describe(ClassDescription& is) {
  is.Field("label", &Entry::label);
  is.Field("calls", &Entry::calls);
  is.Field("switches", &Entry::switches);
}

void TestBench::Describe(ClassDescription& is) {
  is.Named("TestBench");
  is.Field("entries", &TestBench::entries);
}

void TestBench::WhenStarted() {
  // Popups can only open on top of a window, so open an empty one.
  if (!WindowManager::Current()) WindowManager::Instance()->Init(WindowId::Empty, {0, 10000, 0});
  Panels::Current().onDraw.Subscribe(this, &TestBench::Draw);
}

void TestBench::Draw() {
  Panels& panels = Panels::Current();
  panels.Window("Bench", {.at = {0, 0.24f}, .width = isOpen ? 1.0f : 0}, [&] {
    panels.Toggle("BENCH", isOpen);
    if (!isOpen) return;
    for (const auto& [label, calls, switches] : entries) {
      panels.Beside();
      // Works on a copy of the object's current state, so the toggle follows changes made
      // elsewhere. An entry without an object gets no toggle, and one with both an object and
      // calls gets both controls.
      if (bool isOn = switches && switches->IsActiveItself(); switches && panels.Toggle(label, isOn))
        switches->SetActive(isOn);
      if (!calls.empty() && panels.Button(label)) Make(calls, Object());
    }
    panels.Text("Keys: 1 the cast, 2 the hub, 3 home, A takes a life, Y plays a tutorial");
  });
}

void TestDontDestroy::Describe(ClassDescription& is) { is.Named("TestDontDestroy"); }
void TestDontDestroy::WhenCreated() { GetWorld().KeepAcrossScenes(Object()); }

void RegisterBench() {
  auto& components = ClassRegistry<Component>::All();
  // Entry is not added, because it is a plain struct and not a component.
  components.Add<TestBench>().Add<TestDontDestroy>();
  components.Add<AutoReset>().Add<TestLoading>().Add<LoadLevelButton>().Add<LoadSceneExample>();
  components.Add<TestScreenFish>().Add<ParticleSystemManagerDemo>();
  components.Add<CollectTileRewardTest>().Add<CollectTileTest>().Add<TestCloudManager>();
  components.Add<TestDataConfigPopup>()
      .Add<TestDecreaseLife>()
      .Add<TestProgressPopup>()
      .Add<TestTutorialLauncher>();
}

}  // namespace qv
