#pragma once

#include "missions/MissionsManager.h"
#include "support/HubTest.h"

namespace qv {

// The fixture of tests that run the whole game with its own missions.
class ShippedMissionsTest : public HubTest {
 protected:
  ShippedMissionsTest() { LoadMissions(); }

  static void LoadMissions() { DataConf::active.missionConf = DataConf::LoadBuiltIn()->missionConf; }
  static MissionsManager& MissionManager() { return *MissionsManager::Current(); }
  static MissionsDataController& Rules() { return MissionManager().Data(); }

  // Opens the map after this many levels have been won. All missions so far have been announced.
  void OpenMapAfter(const std::string& chapter, int levels) {
    Finish(chapter, levels);
    MissionManager().OnMapFlowPreChecks();
    EnterMap();
  }
  void Await(WindowId popup) {
    ASSERT_TRUE(StepUntil([popup] { return Top() == popup && Manager().IsReady(); }));
  }
  void TapOn(std::string_view name) {
    ASSERT_TRUE(StepUntil([&] { return Sees(name) && Manager().IsReady(); })) << name;
    Tap(*FindByNameOrText(world, name).front()->Find<Button>());
  }
};

}  // namespace qv
