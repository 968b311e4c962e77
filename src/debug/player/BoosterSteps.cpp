/*
 * Turns the words of a script step into a closure that tries the step against the running game and
 * returns whether it has succeeded. A reader parses the arguments once and returns null if they
 * are malformed, while the closure looks up the game's objects anew on each attempt, so a step can
 * be read before its level exists. "link" and "lift" share the finger of the world's Touch: the
 * first leaves it down, so the second has to follow.
 */
#include "debug/player/BoosterSteps.h"

#include <optional>

#include "app/PlayerSave.h"
#include "board/AbstractBoardPiece.h"
#include "board/BoardData.h"
#include "economy/belongings/ItemController.h"
#include "engine/flow/Match3Manager.h"
#include "platform/draw/Camera.h"
#include "platform/program/TouchScript.h"
#include "platform/touch/Touch.h"
#include "screens/level/hud/GameUiController.h"
#include "screens/level/popups/OutOfMovesPopups.h"

namespace qv {

namespace {

std::optional<vec2> PixelOfCell(const World& world, BoardCoord cell) {
  const auto* engine = world.Find<Match3Manager>();
  const AbstractBoardPiece* piece =
      engine && engine->GetBoardData() ? engine->GetBoardData()->Find(cell) : nullptr;
  if (!piece) return {};
  return vec2(engine->gameCamera->WorldToScreen(piece->Place().Position()));
}

PlayerSteps::Attempt ReadOwn(std::istream& words) {
  int count = 0;
  std::string key;
  if (!(words >> count >> key)) return nullptr;
  return [count, key](TouchScript&) {
    if (!QVManager::IsReady()) return false;
    ItemController& stock = *QVManager::Instance()->itemController;
    // The consumable's stock is changed by a difference: with 2 in stock, a count of 5 passes 3,
    // and with 7 in stock it passes -2.
    if (key == SoftLoseConsumableWindowLogic::ITEM)
      stock.AddConsumible(key, count - stock.GetConsumibleQuantiy(key));
    else
      stock.SetPowerUp(key, count);
    if (const GameUiController* hud = GameUiController::Current()) hud->CheckPowerUpStatus();
    return true;
  };
}

PlayerSteps::Attempt ReadOwns(std::istream& words) {
  int count = 0;
  std::string key;
  if (!(words >> count >> key)) return nullptr;
  return [count, key](TouchScript&) {
    const ItemController* stock =
        QVManager::IsReady() ? QVManager::Instance()->itemController.Get() : nullptr;
    // ExistsPowerUp is asked first, so a key it rejects fails the step even if the expected count
    // is 0.
    return stock && stock->ExistsPowerUp(key) && stock->GetPowerUpUsesLeft(key) == count;
  };
}

PlayerSteps::Attempt ReadTouch(std::istream& words) {
  BoardCoord cell;
  if (!(words >> cell.row >> cell.col)) return nullptr;
  return [cell](TouchScript& player) {
    const auto pixel = PixelOfCell(player.GetWorld(), cell);
    if (pixel) player.Tap(*pixel);
    return pixel.has_value();
  };
}

// The step "link 4 3 4 4" moves the finger over these cells (row and column), one per frame. The finger stays
// down until the step "lift".
PlayerSteps::Attempt ReadLink(std::istream& words) {
  std::vector<BoardCoord> cells;
  for (BoardCoord cell; words >> cell.row >> cell.col;) cells.push_back(cell);
  if (cells.empty()) return nullptr;
  // The index lives in the closure and stays put while a cell has no piece. For the cells 4 3 and
  // 4 4, the first success feeds DOWN and returns false, and the second feeds MOVE and returns
  // true.
  return [cells, next = std::size_t(0)](TouchScript& player) mutable {
    const auto pixel = PixelOfCell(player.GetWorld(), cells[next]);
    if (!pixel) return false;
    player.GetWorld().Get<Touch>().Feed(next == 0 ? Touch::Action::DOWN : Touch::Action::MOVE, *pixel);
    return ++next == cells.size();
  };
}

PlayerSteps::Attempt ReadLift(std::istream&) {
  return [hasRested = false](TouchScript& player) mutable {
    // The first attempt just waits, so the finger rests on the last cell until the next attempt
    // lifts it there.
    if (!std::exchange(hasRested, true)) return false;
    Touch& touch = player.GetWorld().Get<Touch>();
    touch.Feed(Touch::Action::UP, touch.PointerPosition());
    return true;
  };
}

}  // namespace

void RegisterBoosterSteps() {
  PlayerSteps& steps = PlayerSteps::All();
  steps.Add("own", ReadOwn);
  steps.Add("owns", ReadOwns);
  steps.Add("touch", ReadTouch);
  steps.Add("link", ReadLink);
  steps.Add("lift", ReadLift);
}

}  // namespace qv
