/*
 * Announces turns, extra turns, reshuffles, the last moves and the end of a board in response to
 * game events. InitComponent subscribes to these events, and its handlers lead to Show, which
 * looks up text, side and animation in a table, writes the labels and starts the animator. Show
 * then drops further messages until OnMessageAvailable is called. A separate path, set up in
 * WhenCreated, uses ShowExtraMove and EndExtraMove. It ignores that gate and keeps its message up
 * until the turn changes or the board ends.
 */
#include "screens/level/hud/InBoardMessageController.h"

#include "board/goals/AbstractLoseCondition.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/texts/LetterCase.h"
#include "core/texts/Localization.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "engine/reshuffle/BoardShuffleController.h"
#include "levelflow/QVGame.h"
#include "levelflow/flow/GameFlowLogic.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"
#include "screens/level/boosters/PowerUpPanel.h"
#include "screens/level/hud/GameUiController.h"

namespace qv {

namespace {

// The defaults suit messages that belong to neither side: a row with just a key gets the player's
// colours and the plain "Entry" animation.
struct MessageLook {
  const char* key;
  bool isForPlayer = true;
  MotivatorAnimationMode mode = MotivatorAnimationMode::NONE;
};

// MESSAGE_LOOKS is indexed by Message, MODE_TRIGGERS by MotivatorAnimationMode.
constexpr MessageLook MESSAGE_LOOKS[] = {
    {QVGame::GAME_MESSAGE_WELL_DONE},
    {QVGame::GAME_MESSAGE_PLAYER_TURN, true, MotivatorAnimationMode::PLAYER_TO_PLAYER},
    {QVGame::GAME_MESSAGE_ENEMY_TURN, false, MotivatorAnimationMode::ENEMY_TO_ENEMY},
    {QVGame::GAME_MESSAGE_RESHUFFLE},
    {QVGame::GAME_MESSAGE_LAST_MOVES},
    {QVGame::VERSUS_STUNNED, true, MotivatorAnimationMode::PLAYER_TO_ENEMY},
    {QVGame::VERSUS_STUNNED, false, MotivatorAnimationMode::ENEMY_TO_PLAYER}};

// The empty first entry is never sent, because Show handles NONE separately. It keeps the others
// at their index: ENEMY_TO_ENEMY is 3 and gives "EnemyToEnemy".
constexpr const char* MODE_TRIGGERS[] = {"", "PlayerToPlayer", "PlayerToEnemy", "EnemyToEnemy",
                                         "EnemyToPlayer"};

}  // namespace

void InBoardMessageController::Describe(ClassDescription& is) {
  using Self = InBoardMessageController;
  is.Named("InBoardMessageController");
  is.Field("isExtraTurnMessage", &Self::isExtraTurnMessage);
  is.Field("messageAnimator", &Self::messageAnimator, is.FROM_OBJECT);
  is.Field("text", &Self::text);
  is.Field("text2", &Self::text2);
  is.Field("backgroundImage", &Self::backgroundImage);
  is.Field("blueTextColor", &Self::blueTextColor);
  is.Field("blueBackgroundColor", &Self::blueBackgroundColor);
  is.Field("redTextColor", &Self::redTextColor);
  is.Field("redBackgroundColor", &Self::redBackgroundColor);
  is.Method("ShowLastMoves", &Self::ShowLastMoves);
  is.Method("ShowEndBoard", &Self::ShowEndBoard);
  is.Method("ShowYourTurn", &Self::ShowYourTurn);
  is.Method("ShowEnemyTurn", &Self::ShowEnemyTurn);
  is.Method("ShowPlayerExtraTurn", &Self::ShowPlayerExtraTurn);
  is.Method("ShowEnemyExtraTurn", &Self::ShowEnemyExtraTurn);
  // Without this call, isAvailable would stay false after the first message, and Show would drop
  // all later ones.
  is.Method("OnMessageAvailable", &Self::OnMessageAvailable);
}

void InBoardMessageController::WhenCreated() {
  // Other instances must not react to the events below, or they would write the extra-move text
  // over their own message.
  if (!isExtraTurnMessage) return;
  BattleTurns::OnPlayerGotExtraMove.Subscribe(this, [this] { ShowExtraMove(true); });
  BattleTurns::OnEnemyGotExtraMove.Subscribe(this, [this] { ShowExtraMove(false); });
  // Several of these events can follow each other. EndExtraMove reacts to the first and ignores
  // the rest.
  BattleTurns::OnTurnChanged.Subscribe(this, [this](BattleTurns::TurnStates) { EndExtraMove(); });
  Match3Logic::OnWinGame.Subscribe(this, &InBoardMessageController::EndExtraMove);
  Match3Logic::OnEndBoard.Subscribe(this, &InBoardMessageController::EndExtraMove);
  // Hide the message while the drawer is open, because both are in the same place.
  PowerUpsUiButton::OnShowPowerUps.Subscribe(this, [this] { backgroundImage->Object().SetActive(false); });
  PowerUpsUiButton::OnHidePowerUps.Subscribe(this, [this] {
    // The background comes back even if no message is active. Only extraMoveEntry decides whether
    // an animation is replayed.
    backgroundImage->Object().SetActive(true);
    // Play the entry animation again as the drawer closes.
    if (extraMoveEntry) messageAnimator->Play(extraMoveEntry);
  });
}

void InBoardMessageController::InitComponent() {
  GameUiController::OnSetAsLastTurns.Subscribe(this, &InBoardMessageController::ShowLastMoves);
  Match3Logic::OnEndBoard.Subscribe(this, &InBoardMessageController::ShowEndBoard);
  // In levels with a free fall, the FreeFallPopup announces the win instead.
  Match3Logic::OnWinGame.Subscribe(this, [this] {
    if (!QVGame::Instance()->Logic->Ending().HasFreeFall()) ShowEndBoard();
  });
  BoardShuffleController::OnBoardShuffleRequired.Subscribe(this, &InBoardMessageController::ShowReshuffle);
  BattleTurns::OnTurnChanged.Subscribe(this, [this](BattleTurns::TurnStates state) {
    // If the player has no moves left after the rival's turn, the board is lost and there is no next turn.
    const bool isOver =
        state == BattleTurns::TurnStates::playerTurn && Match3Manager::Instance()->LoseCondition()->Check();
    if (!isOver) HandleEndTurn(state);
  });
  BattleTurns::OnPlayerGotExtraMove.Subscribe(
      this, [this] { HandleGotExtraTurn(BattleTurns::TurnStates::playerTurn); });
  BattleTurns::OnEnemyGotExtraMove.Subscribe(
      this, [this] { HandleGotExtraTurn(BattleTurns::TurnStates::enemyTurn); });
}

void InBoardMessageController::Show(Message message) {
  currentMessage = message;
  // Tests the gate and closes it in one step. If Reshuffle is requested while YourTurn is on
  // screen, isAvailable is already false, so the text and animation of YourTurn carry on
  // undisturbed.
  if (!std::exchange(isAvailable, false)) return;
  // Rows and enum values must stay in the same order: Reshuffle is 3 and reads the fourth row.
  const MessageLook& look = MESSAGE_LOOKS[static_cast<int>(message)];
  Write(look.key, look.isForPlayer);
  if (look.mode == MotivatorAnimationMode::NONE)
    messageAnimator->Play("Entry");
  else
    messageAnimator->Trigger(MODE_TRIGGERS[static_cast<int>(look.mode)]);
  AudioEventsBroadcaster::SendAudioEvent("UI_SwooshIn");
}

void InBoardMessageController::HandleEndTurn(BattleTurns::TurnStates state) {
  // Any state other than enemyTurn is announced as the player's turn.
  state == BattleTurns::TurnStates::enemyTurn ? ShowEnemyTurn() : ShowYourTurn();
}

// The player's extra turn is announced at once, while the rival's first waits in a routine for the
// board to settle.
void InBoardMessageController::HandleGotExtraTurn(BattleTurns::TurnStates state) {
  if (state == BattleTurns::TurnStates::playerTurn) ShowPlayerExtraTurn();
  if (state == BattleTurns::TurnStates::enemyTurn) Start(AnnounceEnemyExtraTurn());
}

void InBoardMessageController::Write(const char* key, bool isForPlayer) {
  text->text = ToUpper(Localization::Get(key));
  // The second label is optional, and gets the finished text so that the two can't differ.
  if (text2) text2->text = text->text;
  backgroundImage->color = isForPlayer ? blueBackgroundColor : redBackgroundColor;
  // The side's text colour is only used for Romanic languages. Others get white text on either
  // background, so there only the background tells the sides apart.
  text->color = !Localization::Current().IsRomanic() ? Color(1, 1, 1, 1)
                : isForPlayer                        ? blueTextColor
                                                     : redTextColor;
}

// Waits until the board is stable, so that the message doesn't cover the cells that the rival is taking.
// There is enough time for the message before the rival's next move.
Routine InBoardMessageController::AnnounceEnemyExtraTurn() {
  const Ref<Match3Logic> logic = Match3Manager::Instance()->logic;
  // The wait also ends if the logic is gone or play has stopped, since the board might then never
  // become stable. The check after it drops the announcement in those cases.
  co_await Until([&] { return !logic || !logic->IsPlaying() || logic->IsBoardStable(); });
  if (logic && logic->IsPlaying()) ShowEnemyExtraTurn();
}

Routine InBoardMessageController::AnnounceReshuffle() {
  // The hold lasts as long as this local variable, so the shuffle is released when the routine
  // ends. The second passes even if Show drops the message.
  Hold notYet(BoardShuffleController::actionsBeforeShuffle, this);
  Show(Message::Reshuffle);
  co_await Seconds(1);
}

// Doesn't look at isAvailable, so a further extra move replaces the text and starts the entry
// animation again.
void InBoardMessageController::ShowExtraMove(bool isForPlayer) {
  Write(isForPlayer ? QVGame::VERSUS_PLAYER1_TEXT_EXTRA : QVGame::VERSUS_PLAYER2_TEXT_EXTRA, isForPlayer);
  extraMoveEntry = isForPlayer ? "Entry_User" : "Entry_Rival";
  messageAnimator->Play(extraMoveEntry);
}

void InBoardMessageController::EndExtraMove() {
  // Clearing the entry in the same step makes "Exit" fire once per message. Without a visible
  // message, nothing is triggered.
  if (std::exchange(extraMoveEntry, nullptr)) messageAnimator->Trigger("Exit");
}

}  // namespace qv
