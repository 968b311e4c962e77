/*
 * Connects tutorial items to what happens in a level: its start, its boards, tiles, matches and
 * boosters. Some launchers subscribe directly and fire on the first suitable event. Those derived
 * from OnInitLevelTutorialLauncher work in two stages: AwaitMoment first waits for the configured
 * point of the level's start, then ManageTutorialLaunching begins listening for the launcher's own
 * event, so anything raised before that point is missed. The moments stored in the
 * TutorialsManager tell a launcher that is created late which events it must no longer wait for.
 */
#include "tutorials/launchers/LevelLaunchers.h"

#include "board/AbstractTile.h"
#include "board/Board.h"
#include "board/BoardLookUps.h"
#include "core/LevelHolds.h"
#include "effects/boosters/LinkAndDestroyEffect.h"
#include "engine/collecting/QVConnectionSpawner.h"
#include "engine/flow/AbstractMatch3Loader.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/flow/PlayersTurn.h"
#include "engine/reshuffle/BoardShuffleController.h"
#include "engine/turns/Match3TurnDirector.h"
#include "platform/describe/Describe.h"
#include "screens/level/boosters/CommonPowerUp.h"
#include "tutorials/manager/TutorialsManager.h"

namespace qv {

namespace {

// Without a current manager this returns a default LevelMoments, so callers don't need a null
// check.
TutorialsManager::LevelMoments MomentsPassed() {
  return TutorialsManager::Current() ? TutorialsManager::Current()->level : TutorialsManager::LevelMoments();
}

bool IsLinking(DestroyEffect& effect) { return dynamic_cast<LinkAndDestroyEffect*>(&effect) != nullptr; }

}  // namespace

const EnumNames& NamesOf(InitLauncherType) {
  // The names are in the order of the enumerators; keep both lists in step when adding one.
  static const EnumNames names{"LEVEL_LOADED", "BOARD_SHOW", "START_GAME", "OBJECTIVE_PANEL", "AWAKE"};
  return names;
}

const EnumNames& NamesOf(TutorialLauncherDestroyEffect) {
  static const EnumNames names{"NONE", "LINK_AND_DESTROY"};
  return names;
}

void OnInitLevelTutorialLauncher::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialLauncher>();
  is.Named("OnInitLevelTutorialLauncher");
  is.Field("initType", &OnInitLevelTutorialLauncher::initType);
}

void OnInitLevelTutorialLauncher::WhenCreated() { Start(AwaitMoment()); }

// Waits only if the moment hasn't passed yet, because an event that was already raised would not
// wake the routine. AWAKE matches none of the conditions and goes straight on to
// ManageTutorialLaunching. OBJECTIVE_PANEL waits for the start of play, exactly like START_GAME.
Routine OnInitLevelTutorialLauncher::AwaitMoment() {
  using enum InitLauncherType;
  if (initType == LEVEL_LOADED && !MomentsPassed().levelLoaded) co_await Match3Logic::OnLevelLoaded;
  if (initType == BOARD_SHOW && !MomentsPassed().boardShowed) {
    co_await Match3Logic::OnShowBoard;
    co_await EndOfFrame();
  }
  if ((initType == START_GAME || initType == OBJECTIVE_PANEL) && !MomentsPassed().startedGame)
    co_await Match3Logic::OnStartGame;
  ManageTutorialLaunching();
}

void OnCreateTileTutorialLauncher::Describe(ClassDescription& is) {
  is.Extends<OnInitLevelTutorialLauncher>();
  is.Named("OnCreateTileTutorialLauncher");
  is.Field("tileTypes", &OnCreateTileTutorialLauncher::tileTypes);
  is.Field("levelPosition", &OnCreateTileTutorialLauncher::levelPosition);
  is.Field("createdByPlayer", &OnCreateTileTutorialLauncher::createdByPlayer);
}

void OnCreateTileTutorialLauncher::ManageTutorialLaunching() {
  // An empty tileTypes never matches. With createdByPlayer false, tiles are accepted whether or
  // not the player created them.
  LaunchOn(Match3TurnDirector::OnTileCreated, [this](AbstractTile& tile) {
    return (levelPosition == -1 ||
            levelPosition == Match3Manager::Instance()->ActiveBoard()->levelPosition) &&
           std::ranges::count(tileTypes, tile.tileType) && (!createdByPlayer || tile.isCreatedByPlayer);
  });
}

void OnTileOnBoardTutorialLauncher::Describe(ClassDescription& is) {
  is.Extends<OnInitLevelTutorialLauncher>();
  is.Named("OnTileOnBoardTutorialLauncher");
  is.Field("tileTypes", &OnTileOnBoardTutorialLauncher::tileTypes);
  is.Field("taughtBy", &OnTileOnBoardTutorialLauncher::taughtBy);
}

Routine OnTileOnBoardTutorialLauncher::AwaitTile() {
  const TutorialsManager& tutorials = *GetTutorialManager();
  const auto lies = [](int type) { return !ActiveBoardData()->GetAllTilesOfTypeInBoard(type).empty(); };
  // Checked every frame instead of on an event, since the three conditions can become true in any
  // order. The board is searched last, and only when no tutorial is playing and the engine awaits
  // a move.
  while (tutorials.IsPlayingTutorial() || !EngineAwaitingMove(GetWorld()) ||
         std::ranges::none_of(tileTypes, lies))
    co_await NextFrame();
  // Checked after the wait, so that an item completed in the meantime also counts.
  if (tutorials.HasBeenExecutedTutorialItem(taughtBy)) co_return;
  // Block swaps, because the player's next swap could remove the tile.
  const Hold noSwaps(LevelHolds::tileInput, this);
  PlayTutorialItems();
  // Wait a frame before the first check: PlayTutorialItems only starts a routine, which may itself
  // wait for the end of the frame. Checking at once could find no tutorial playing and release the
  // hold on swaps too early.
  do co_await NextFrame();
  while (tutorials.IsPlayingTutorial());
}

void OnConnectionSpawnerConnectedTutorialLauncher::Describe(ClassDescription& is) {
  is.Extends<OnInitLevelTutorialLauncher>();
  is.Named("OnConnectionSpawnerConnectedTutorialLauncher");
  is.Field("connectedNumber", &OnConnectionSpawnerConnectedTutorialLauncher::connectedNumber);
  is.Field("stopConnectionWhenLaunch",
           &OnConnectionSpawnerConnectedTutorialLauncher::stopConnectionWhenLaunch);
}

void OnConnectionSpawnerConnectedTutorialLauncher::ManageTutorialLaunching() {
  // The spawner is looked up once, when the awaited moment has come. In a level without one, this
  // launcher never fires.
  auto* spawner = GetWorld().Find<QVConnectionSpawner>();
  if (!spawner) return;
  LaunchOn(spawner->OnTilesConnected, [this, spawner](const QVConnectionTile::Group& tiles) {
    // std::ssize is signed, so the default of -1 lets every group pass; an unsigned size would
    // turn -1 into a huge minimum. With connectedNumber 3, a group of 2 is ignored and listening
    // goes on.
    if (std::ssize(tiles) < connectedNumber) return false;
    // Reached only for the group that launches the tutorial, so smaller groups leave the spawner
    // unchanged.
    if (stopConnectionWhenLaunch) spawner->canConnectTiles = false;
    return true;
  });
}

void OnConnectionSpawnerCollectedTutorialLauncher::Describe(ClassDescription& is) {
  is.Extends<OnInitLevelTutorialLauncher>();
  is.Named("OnConnectionSpawnerCollectedTutorialLauncher");
}

void OnConnectionSpawnerCollectedTutorialLauncher::ManageTutorialLaunching() {
  if (auto* spawner = GetWorld().Find<QVConnectionSpawner>()) LaunchOn(spawner->OnTilesCollected);
}

void OnStartGameTutorialTrigger::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialLauncher>();
  is.Named("OnStartGameTutorialTrigger");
}

// Unlike OnInitLevelTutorialLauncher with START_GAME, this doesn't check whether play has already
// started; only a start after the launcher's creation counts.
void OnStartGameTutorialTrigger::WhenCreated() { LaunchOn(Match3Logic::OnStartGame); }

void OnBoardPreparedToWorkTutorialTrigger::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialLauncher>();
  is.Named("OnBoardPreparedToWorkTutorialTrigger");
}

void OnBoardPreparedToWorkTutorialTrigger::WhenStarted() {
  LaunchOn(BoardShuffleController::OnBoardPreparedToWork);
}

void OnMatchTutorialLauncher::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialLauncher>();
  is.Named("OnMatchTutorialLauncher");
}

void OnMatchTutorialLauncher::WhenCreated() { LaunchOn(Match3Logic::OnDestroyMatch); }

void OnShowObjectivePanelTutorialLauncher::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialLauncher>();
  is.Named("OnShowObjectivePanelTutorialLauncher");
}

void OnShowObjectivePanelTutorialLauncher::WhenCreated() {
  // Once the board has been shown, don't wait for the panel's event, but request the item
  // directly. itemId may still be empty here; PlayWhenRegistered allows for that.
  if (MomentsPassed().boardShowed) return PlayTutorialItems();
  LaunchOn(Match3Logic::OnShowObjectivePanel);
}

void OnChangeBoardTutorialLauncher::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialLauncher>();
  is.Named("OnChangeBoardTutorialLauncher");
  is.Field("levelPosition", &OnChangeBoardTutorialLauncher::levelPosition);
}

void OnChangeBoardTutorialLauncher::WhenCreated() {
  // With levelPosition 1, the activation of board 0 is ignored and the launcher keeps listening.
  LaunchOn(AbstractMatch3Loader::OnActiveBoardChange,
           [this](Board& board) { return levelPosition == -1 || levelPosition == board.levelPosition; });
}

void OnCommonPowerUpPushedTutorialLauncher::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialLauncher>();
  is.Named("OnCommonPowerUpPushedTutorialLauncher");
}

void OnCommonPowerUpPushedTutorialLauncher::WhenCreated() { LaunchOn(CommonPowerUp::OnCommonPowerUpToggled); }

void OnDestroyEffectFinishedTutorialLauncher::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialLauncher>();
  is.Named("OnDestroyEffectFinishedTutorialLauncher");
  is.Field("destroyEffectType", &OnDestroyEffectFinishedTutorialLauncher::destroyEffectType);
}

void OnDestroyEffectFinishedTutorialLauncher::WhenCreated() {
  // With NONE nothing is subscribed, so the launcher never fires.
  if (destroyEffectType == TutorialLauncherDestroyEffect::LINK_AND_DESTROY)
    LaunchOn(DestroyEffect::OnDestroyEffectFinished, IsLinking);
}

void OnBrivoPowerUpUsedTutorialLauncher::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialLauncher>();
  is.Named("OnBrivoPowerUpUsedTutorialLauncher");
}

void OnBrivoPowerUpUsedTutorialLauncher::WhenCreated() {
  // Same condition as LINK_AND_DESTROY in the launcher above, but without a setting.
  LaunchOn(DestroyEffect::OnDestroyEffectFinished, IsLinking);
}

}  // namespace qv
