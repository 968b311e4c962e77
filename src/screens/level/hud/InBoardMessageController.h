#pragma once

#include "levelflow/BattleTurns.h"
#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

class Animator;
class Image;
class Label;

// The sides of the screen between which a message moves: the player's and the rival's.
enum class MotivatorAnimationMode {
  NONE,
  PLAYER_TO_PLAYER,
  PLAYER_TO_ENEMY,
  ENEMY_TO_ENEMY,
  ENEMY_TO_PLAYER
};

// A short message that moves across the board, blue for the player and red for a rival. Messages that are
// requested while another one is visible are dropped. A second instance of this class announces extra turns
// in levels against a rival.
class InBoardMessageController : public Component {
 public:
  enum class Message { EndBoard, YourTurn, EnemyTurn, Reshuffle, LastMoves, YourExtraTurn, EnemyExtraTurn };
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  // Starts to announce the last moves, the end of a board, each reshuffle, and whose turn it is.
  void InitComponent();

  void Show(Message message);
  void ShowLastMoves() { Show(Message::LastMoves); }
  void ShowEndBoard() { Show(Message::EndBoard); }
  void ShowYourTurn() { Show(Message::YourTurn); }
  void ShowEnemyTurn() { Show(Message::EnemyTurn); }
  void ShowPlayerExtraTurn() { Show(Message::YourExtraTurn); }
  void ShowEnemyExtraTurn() { Show(Message::EnemyExtraTurn); }
  // `state` is the side that has the turn now.
  void HandleEndTurn(BattleTurns::TurnStates state);
  void HandleGotExtraTurn(BattleTurns::TurnStates state);
  // Delays the reshuffle by a second, so that the message can be read.
  void ShowReshuffle() { Start(AnnounceReshuffle()); }

  // ---- The message for extra turns, which stays until the turn changes ----
  void ShowExtraMove(bool isForPlayer);
  void EndExtraMove();

  // Called by the animation clips once the message has left the screen.
  void OnMessageAvailable() { isAvailable = true; }

  bool isExtraTurnMessage = false;
  Ref<Animator> messageAnimator;
  Ref<Label> text;
  Ref<Label> text2;  // shows the same text without the tint
  Ref<Image> backgroundImage;
  Color blueTextColor{1, 1, 1, 1}, blueBackgroundColor{1, 1, 1, 1};
  Color redTextColor{1, 1, 1, 1}, redBackgroundColor{1, 1, 1, 1};

  Message currentMessage = Message::EndBoard;  // the last message requested, even if it was dropped

 private:
  Routine AnnounceEnemyExtraTurn();
  Routine AnnounceReshuffle();
  void Write(const char* key, bool isForPlayer);

  bool isAvailable = true;
  // Animation state of the visible message for extra turns; null if there is none.
  const char* extraMoveEntry = nullptr;
};

}  // namespace qv
