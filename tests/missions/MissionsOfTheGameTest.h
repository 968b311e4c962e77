#pragma once

#include "missions/MissionsManager.h"
#include "support/HubTest.h"

namespace qv {

// The real game with its own missions.
class MissionsOfTheGameTest : public HubTest {
 protected:
  MissionsOfTheGameTest() { BringMissions(); }

  static void BringMissions() { DataConf::inPlay.missionConf = DataConf::LoadOwn()->missionConf; }
  static MissionsManager& Keeper() { return *MissionsManager::Current(); }
  static MissionsDataController& Rules() { return Keeper().Data(); }

  // The player is on the map after so many levels, and has heard of all missions so far.
  void StandAt(const std::string& chapter, int levels) {
    Finish(chapter, levels);
    Keeper().OnMapFlowPreChecks();
    EnterMap();
  }
  void Await(WindowId popup) {
    ASSERT_TRUE(StepUntil([popup] { return Top() == popup && Manager().IsReady(); }));
  }
  void TapOn(std::string_view name) {
    ASSERT_TRUE(StepUntil([&] { return Sees(name) && Manager().IsReady(); })) << name;
    Tap(*ObjectsCalled(world, name).front()->Find<Button>());
  }
};

}  // namespace qv
