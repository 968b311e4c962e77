/*
 * Plays the rival's side by choosing one of the possible matches and performing it with an
 * animated hand. ThinkAndMove waits for a calm board, passes the matches to AIMatchPriorityChooser
 * and hands the choice to EnemyMove, then reports the end through FinishAction. The choice depends
 * on who owns the cells under the matched tiles, on the power tiles involved, on two random draws
 * and on the difficulty. The hand is created once during initialisation and is merely shown and
 * hidden afterwards.
 */
#include "levelflow/versus/BattleMatcherController.h"

#include <algorithm>

#include "app/atlases/ChapterPortraits.h"
#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/layout/LayoutControllers.h"
#include "core/log/Debug.h"
#include "data/config/DataConf.h"
#include "engine/flow/BoardSpace.h"
#include "engine/flow/Match3Manager.h"
#include "engine/moves/PossibleMatchesController.h"
#include "levelflow/versus/BattleBoardPiece.h"
#include "levelflow/versus/QVBattleModeWinCondition.h"
#include "platform/animate/Animator.h"
#include "platform/animate/Clip.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/object/World.h"
#include "tiles/TileKind.h"

namespace qv {

namespace {

// Rates a tile by what the rival gains from its cell: 2 if it takes it from the player, 1 if
// nobody owns it, -1 if it is already the rival's. The kind of tile adds a bonus. A colour bomb on
// an unowned cell is worth 21, another power tile on a player's cell 12, but a crystal bomb there
// only 4. Tiles on other kinds of pieces count 0.
int WorthToRival(const AbstractTile& tile) {
  const auto* piece = dynamic_cast<const BattleBoardPiece*>(tile.BoardPiece());
  if (!piece) return 0;
  const int ofCell = piece->ownedBy == BattleOwner::player ? 2 : piece->ownedBy == BattleOwner::none ? 1 : -1;
  if (tile.tileType == TileKind::CRYSTAL_BOMB) return ofCell + 2;
  if (tile.tileType == TileKind::COLOR_BOMB) return ofCell + 20;
  return ofCell + (tile.isTrigger ? 10 : 0);
}

// The possible moves on a board, grouped by kind.
struct RivalMoves {
  using Group = std::vector<PossibleMatchAndValue>;

  // Puts each move into at most one group. Three plain tiles on a player's, an unowned and a
  // rival's cell are worth 2 + 1 - 1 = 2, which is good. Two on the rival's cells and one on an
  // unowned cell give -1, which is poor.
  RivalMoves(const std::vector<PossibleMatch>& all, bool mayCreate) {
    for (const PossibleMatch& move : all) {
      int worth = 0;
      bool hasPowerTile = false;
      for (const Ref<AbstractTile>& tile : move.matcheableTiles) {
        worth += WorthToRival(*tile);
        hasPowerTile |= tile->isTrigger;
      }
      const bool creates = move.matcheableTiles.size() >= 4;
      // If the rival may not create power tiles now, a match of four or more can still count as
      // special when it contains one. Otherwise it is left out of all groups.
      if (creates && mayCreate)
        Add(creating, {move, worth});
      else if (hasPowerTile)
        Add(special, {move, worth});
      else if (!creates)
        Add(worth >= 1 ? good : poor, {move, worth});
    }
  }

  // Keeps the group sorted from worst to best. A move is inserted before equally good ones.
  static void Add(Group& group, const PossibleMatchAndValue& move) {
    group.insert(std::ranges::lower_bound(group, move.AIValue, {}, &PossibleMatchAndValue::AIValue), move);
  }

  Group creating, special, good, poor;
};

// Indexed by TileMoveDirection.
constexpr BoardCoord HAND_STEPS[]{{0, -1}, {-1, 0}, {0, 1}, {1, 0}};

}  // namespace

void BattleMatcherController::Describe(ClassDescription& is) {
  using Rival = BattleMatcherController;
  is.Extends<BattleController>();
  is.Named("BattleMatcherController");
  is.Field("difficulty", &Rival::difficulty);
  is.Field("chanceToCreateTrigger", &Rival::chanceToCreateTrigger);
  is.Field("chanceToIncludeTriggers", &Rival::chanceToIncludeTriggers);
  is.Field("consecutiveTurnsEnemyCanCreateTriggers", &Rival::consecutiveTurnsEnemyCanCreateTriggers);
  is.Field("enemyHandPrefab", &Rival::enemyHandPrefab);
  is.Field("entryClip", &Rival::entryClip);
  is.Field("exitClip", &Rival::exitClip);
}

void BattleMatcherController::AddToLayouts() {
  layout::LayoutControllers::All().Add<BattleMatcherController>(
      layout::ControllerInfo::BATTLE_TOKEN,
      [](BattleMatcherController& rival, const layout::ControllerInfo& info, const layout::LayoutBoard&) {
        rival.turnsBeforeActing = info.TurnsBeforeActing;
        rival.initialTurnsDelay = info.BattleInitialTurnsDelay;
        rival.delayBeforeAction = info.DelayBeforeAction;
        rival.maxEnemyExtraMoves = info.MaxExtraMoves;
        rival.difficulty = info.Difficulty;
        rival.chanceToCreateTrigger = info.ChanceToCreateTrigger;
        rival.consecutiveTurnsEnemyCanCreateTriggers = info.ConsecutiveTurnsEnemyCanCreateTriggers;
        rival.chanceToIncludeTriggers = info.ChanceToIncludeTriggers;
      });
}

void BattleMatcherController::InitComponent() {
  BattleController::InitComponent();
  if (!Match3Manager::IsInstanceValid()) return LogError("Couldn't init BattleActorMatcher correctly");
  // The counter thus covers one turn of the rival, including its extra moves.
  OnTurnChanged.Subscribe(this, [this](TurnStates now) {
    if (now == TurnStates::playerTurn) consecutiveActionsCounter = 0;
  });
  if (const auto* goal =
          Match3Manager::Instance()->WinConditions()->Object().FindInTree<QVBattleModeWinCondition>())
    enemyKey = goal->player02Key;
  // Comes after enemyKey is set, because SpawnHand uses the key to look up the picture.
  Start(SpawnHand());
}

void BattleMatcherController::WhenDestroyed() {
  // The hand is created under the effects pool and not under this object, so it has to be
  // destroyed separately.
  if (enemyHand) enemyHand->Destroy();
}

// Creates the hand with the template's picture. If the rival has a picture of its own, replaces it once this
// has loaded.
Routine BattleMatcherController::SpawnHand() {
  SceneObject* effects = EffectsPool();
  if (!effects) LogError("Failed to set hand parent");
  enemyHand = GetWorld().Instantiate(*enemyHandPrefab, effects);
  enemyHandAnimator = enemyHand->Find<Animator>();
  const Ref<SpriteRenderer> picture = enemyHand->FindInTree<SpriteRenderer>();
  enemyHand->SetActive(false);

  ChapterPortraits portraits;
  co_await portraits.Load();
  const Sprite* own = portraits.Find(DataConf::active.settings.GetSpriteNameFromKey(enemyKey + "Hand"));
  // If there is no such portrait, or the hand has no SpriteRenderer, the template's picture stays.
  if (own && picture) picture->sprite = own;
}

// ---- Choosing a move ----

Routine BattleMatcherController::ThinkAndMove() {
  co_await Seconds(delayBeforeAction);
  // If there is no possible move, wait for the reshuffle.
  std::vector<PossibleMatch> possible;
  while (!IsBoardCalm() || (possible = GetAllPossibleMatches()).empty()) co_await NextFrame();
  // The loop above ends only with at least one match, which the chooser needs for its random
  // fallback.
  co_await EnemyMove(AIMatchPriorityChooser(possible));
  // Counted after the choice. With a limit of 1, the first action sees 0 and may create a power
  // tile, while the second sees 1 and may not.
  ++consecutiveActionsCounter;
  FinishAction();
}

std::vector<PossibleMatch> BattleMatcherController::GetAllPossibleMatches() const {
  return Match3Manager::Instance()->matchesController->FindPossibleMatches();
}

// With 30 percent, the number drawn has to be above 70. With 0 it would have to be above 100,
// which can't happen.
bool BattleMatcherController::HasLuck(float percent) const {
  return GetWorld().random.Range(0.0f, 100.0f) > 100 - percent;
}

PossibleMatch BattleMatcherController::AIMatchPriorityChooser(
    const std::vector<PossibleMatch>& possible) const {
  const int limit = consecutiveTurnsEnemyCanCreateTriggers;
  const RivalMoves kinds(possible, limit == -1 || consecutiveActionsCounter < limit);
  // Goes from the most to the least desirable group. A failed draw or an empty group leads on to
  // the next one, and poor moves are used only if there are no good ones.
  const RivalMoves::Group& group = HasLuck(chanceToCreateTrigger) && !kinds.creating.empty() ? kinds.creating
                                   : HasLuck(chanceToIncludeTriggers) && !kinds.special.empty()
                                       ? kinds.special
                                   : !kinds.good.empty() ? kinds.good
                                                         : kinds.poor;
  // Happens if the remaining groups are empty, for example when the only moves create power tiles
  // but the draw for them failed.
  if (group.empty()) {
    LogWarning("Priority match chooser failed, random match used");
    return GetWorld().random.Pick(possible);
  }
  // Maps the difficulty to a position in the sorted group, where 0 is the worst move and 100 the
  // best. With five moves, 50 gives index 2. The cast rounds down, so 99 gives 3.96 and thus index
  // 3.
  const float place = static_cast<float>(group.size() - 1) * std::clamp(difficulty, 0.0f, 100.0f) / 100;
  return group[static_cast<std::size_t>(place)].possibleMatch;
}

// ---- Making the move ----

Routine BattleMatcherController::EnemyMove(PossibleMatch move) {
  const Match3Manager& engine = *Match3Manager::Instance();
  const Ref<AbstractTile> source = move.toMoveTile;
  // Needed only for the hand's path. The swap itself works from the direction.
  const BoardCoord target = source->Position() + HAND_STEPS[static_cast<int>(move.directionToMove)];
  const vec3 destination = source->Board()->At(target)->Place().Position();

  enemyHand->SetActive(true);
  enemyHand->Place().SetPosition(source->Place().Position());
  enemyHandAnimator->Trigger("Entry");
  co_await Seconds(entryClip->length);
  // Tiles can't be swapped while the game is paused.
  while (!IsBoardCalm()) co_await NextFrame();

  BoardAnimations& swaps = *engine.boardAnimations;
  // Must come before the duration is read, since the hand's movement and the wait below both use
  // it to keep pace with the swap.
  swaps.SetOriginalAnimDuration();
  MoveTo(enemyHand, destination, swaps.TileSwitchAnimDuration()).Ease(IN_SINE);
  // If the swap is refused, OnEnemyMoved isn't raised, but the hand still finishes its animation
  // and ThinkAndMove goes on to FinishAction, so the battle doesn't get stuck.
  if (swaps.TryToMoveTile(source.Get(), move.directionToMove))
    OnEnemyMoved(*source);
  else
    Debug::Log("TryToMoveTile is failing");
  co_await Seconds(swaps.TileSwitchAnimDuration());

  enemyHandAnimator->Trigger("Exit");
  co_await Seconds(exitClip->length);
  enemyHand->SetActive(false);
}

// Stops the routine before hiding the hand, as it could otherwise show the hand again. There may
// be no hand yet if the battle ends early.
void BattleMatcherController::CancelAction() {
  BattleController::CancelAction();
  action.Stop();
  if (enemyHand) enemyHand->SetActive(false);
}

}  // namespace qv
