/*
 * Plays levels move by move with an automatic player to check that the mission tiles of the listed
 * characters fall and get collected in the levels their missions name. The test wins 30 levels of
 * the character's first chapter, activates its missions there and plays each target level in turn.
 * Progress is read from the level's MissionSpawnerController, and a last check looks for graphics
 * lying over the board.
 */
#include "board/AbstractTile.h"
#include "board/Board.h"
#include "levelflow/loading/LevelLayouts.h"
#include "levelflow/loading/PlayLevel.h"
#include "levelflow/missions/MissionSpawnerController.h"
#include "levelflow/missions/MissionTile.h"
#include "platform/interface/Graphic.h"
#include "platform/interface/Pointers.h"
#include "support/HubTest.h"
#include "support/LevelPlayer.h"

namespace qv {

namespace {

class MissionTilesTest : public HubTest, public ::testing::WithParamInterface<const char*> {
 protected:
  MissionTilesTest() { DataConf::active.missionConf = DataConf::LoadBuiltIn()->missionConf; }

  static MissionsDataController& Rules() { return MissionsManager::Current()->Data(); }

  // Checks that the player gets a mission tile within the level's moves, without aiming for it.
  void ExpectTileCollected(const CollectTileMission& mission, const std::string& chapter, int number) {
    SCOPED_TRACE(Format("{} in {} {}", mission.id, chapter, number));
    ChooseLevel(chapter, number);
    LevelPlayer player(world, frameTime);
    int fallen = 0;
    Owner listening;
    // The handler captures fallen and mission by reference, so the subscription must not outlive
    // this call; listening is handed over as its owner.
    MissionTile::OnCreated.Subscribe(&listening, [&](MissionTile& tile) {
      EXPECT_EQ(tile.rendererName, mission.tileTypesToCollect.front().icon);
      ++fallen;
    });
    ASSERT_TRUE(player.WaitForTurn());
    const auto* spawner = world.Find<MissionSpawnerController>();
    ASSERT_TRUE(spawner);
    EXPECT_EQ(spawner->CalculeProbability(), 0);
    // Stops at the first collected tile or after 100 rounds. A round in which MakeMove fails steps
    // the game instead and still counts.
    for (int tries = 0; tries < 100 && player.WaitForTurn() && spawner->CollectedTiles() == 0; ++tries)
      if (!player.MakeMove()) player.Step();
    // The count in the message tells tiles that fell but were missed from tiles that did not fall
    // at all.
    EXPECT_GT(spawner->CollectedTiles(), 0) << fallen << " mission tiles have fallen\n"
                                            << player.Board().ToString();
    if (player.WaitForTurn()) ExpectNoTileCovered();
  }

  // Checks that nothing covers the tiles, such as a counter that appears for a moment.
  void ExpectNoTileCovered() const {
    const Match3Manager& engine = *Match3Manager::Instance();
    for (const AbstractTile* tile : engine.ActiveBoard()->Data().GetAllTilesInBoard()) {
      const vec2 pixel(engine.gameCamera->WorldToScreen(tile->Place().Position()));
      // Null is the expected result. The message is evaluated just when the check fails, so
      // graphic is set wherever it is dereferenced.
      const Graphic* graphic = world.Get<Pointers>().At(pixel);
      EXPECT_FALSE(graphic) << graphic->Object().name << " covers the tile in row " << tile->Position().row;
    }
  }
};

TEST_P(MissionTilesTest, FallInEveryLevelNamedByMission) {
  const PoolCharacterMission& character = *DataConf::active.missionConf.GetPoolCharacterMission(GetParam());
  const ChapterMissions& chapter = character.chapters.at(0);
  Finish(chapter.chapterName, 30);
  Rules().ActivateCharacterMissions(character.characterName, chapter.chapterName);
  for (const LevelMissions& level : chapter.levelMissions)
    for (const CollectTileMission& mission : level.collectTileMissions) {
      for (int number : mission.targetLevelNumbers) ExpectTileCollected(mission, chapter.chapterName, number);
      Rules().SaveCollectedMissionId(mission.id);
    }
}
INSTANTIATE_TEST_SUITE_P(Characters, MissionTilesTest,
                         ::testing::Values("Ysmerai", "Brozzel", "HennorakBastrel", "TibbelTelvessa"));

}  // namespace

}  // namespace qv
