/*
 * Turns events in the game into reports of funnel steps. A level sender takes its level and board
 * from its object's name, then listens for board changes for as long as it lives. When its own
 * board becomes active, it drops what it awaited before and calls LevelPlayLogic, where the
 * derived class subscribes anew. Send then passes the object's name to the funnel controller.
 */
#include "analytics/funnel/AbstractFTUEAnalyticsEventSender.h"

#include <charconv>

#include "analytics/funnel/FTUEAnalyticsController.h"
#include "analytics/hub/AnalyticsWrapperController.h"
#include "board/Board.h"
#include "data/BlackBoard.h"
#include "engine/flow/AbstractMatch3Loader.h"
#include "platform/describe/Describe.h"

namespace qv {

void AbstractFTUEAnalyticsEventSender::Describe(ClassDescription& is) {
  is.Field("stepName", &AbstractFTUEAnalyticsEventSender::stepName);
}

void AbstractFTUEAnalyticsEventSender::Send() {
  FTUEAnalyticsController* funnel = GetFTUEController();
  // The object's name is the step's ID. The controller looks up stepName itself, so don't pass
  // that here.
  if (funnel && !HasEnded()) funnel->Send(Object().name);
}

FTUEAnalyticsController* AbstractFTUEAnalyticsEventSender::GetFTUEController() {
  const AnalyticsWrapperController* hub = AnalyticsWrapperController::Current();
  return hub ? hub->ftueController.Get() : nullptr;
}

int AbstractFTUEAnalyticsEventSender::GetNumber(std::string_view text) {
  // Without a digit, find_first_of returns npos, and the cap at size() empties the text instead of
  // throwing nothing away. from_chars then leaves -1 in place, as it also does for a number too
  // large for an int.
  text.remove_prefix(std::min(text.find_first_of("0123456789"), text.size()));
  int number = -1;
  std::from_chars(text.data(), text.data() + text.size(), number);
  return number;
}

void AbstractLevelFTUEAnalyticsEventSender::Describe(ClassDescription& is) {
  using Own = AbstractLevelFTUEAnalyticsEventSender;
  is.Extends<AbstractFTUEAnalyticsEventSender>();
  is.Field("chapterName", &Own::chapterName);
  is.Field("getInfoFromGameObjectName", &Own::getInfoFromGameObjectName);
  is.Field("levelNumber", &Own::levelNumber);
  is.Field("boardNumber", &Own::boardNumber);
}

void AbstractLevelFTUEAnalyticsEventSender::WhenCreated() {
  if (getInfoFromGameObjectName) GetInfoFromName();
  // Owned by this and not by awaited, so that ending the awaited subscriptions doesn't end this
  // one.
  AbstractMatch3Loader::OnActiveBoardChange.Subscribe(
      this, &AbstractLevelFTUEAnalyticsEventSender::HandleOnActiveBoardChange);
}

void AbstractLevelFTUEAnalyticsEventSender::GetInfoFromName() {
  constexpr std::size_t WORD = 5;
  std::vector<int> numbers;
  // LEVEL_5_BOARD_2_COMPLETE is cut into "_5_" and "_2_COMPLETE", which gives 5 and 2. Numbers
  // count by position, so the level must come before the board.
  for (std::string_view rest = Object().name; !rest.empty();) {
    const std::size_t end = std::min({rest.find("LEVEL"), rest.find("BOARD"), rest.size()});
    if (end > 0) numbers.push_back(GetNumber(rest.substr(0, end)));
    rest.remove_prefix(std::min(end + WORD, rest.size()));
  }
  // A missing number keeps the configured value: LEVEL_3_WIN sets level 3 and leaves boardNumber
  // alone.
  if (numbers.size() > 0 && numbers[0] >= 0) levelNumber = numbers[0];
  if (numbers.size() > 1 && numbers[1] >= 0) boardNumber = numbers[1];
}

void AbstractLevelFTUEAnalyticsEventSender::HandleOnActiveBoardChange(Board& activeBoard) {
  const BlackBoard& chosen = *BlackBoard::Instance();
  const bool isOwnLevel = chosen.chapterName == chapterName && chosen.levelNumber == levelNumber;
  // boardNumber counts from 1 and levelPosition from 0, so board 2 is at position 1.
  const bool isOwnBoard = isOwnLevel && boardNumber == activeBoard.levelPosition + 1;
  // On another board of the same level, keep the subscriptions, because the funnel step can still be reached
  // there. In any other level, cancel them.
  if (isOwnLevel && !isOwnBoard) return;
  // Must come before LevelPlayLogic, or replaying the board would leave two sets of subscriptions
  // and routines counting at once.
  awaited.EndAllOwned();
  StopRoutines();
  if (isOwnBoard) LevelPlayLogic();
}

}  // namespace qv
