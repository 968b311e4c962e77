#pragma once

#include "levelflow/BattleTurns.h"
#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

class Animator;
class Image;
class Label;

// How a message passes between the player's side of the screen and a rival's.
enum class MotivatorAnimationMode {
  NONE,
  PLAYER_TO_PLAYER,
  PLAYER_TO_ENEMY,
  ENEMY_TO_ENEMY,
  ENEMY_TO_PLAYER
};

// A plate that passes over the board with a few words: blue for the player, red for a rival. What is asked
// for while it is under way is dropped. A second plate of this class tells of extra turns against a rival.
class InBoardMessageController : public Component {
 public:
  enum class Message { EndBoard, YourTurn, EnemyTurn, Reshuffle, LastMoves, YourExtraTurn, EnemyExtraTurn };
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  // From now on it announces the last moves, the end of a board, each reshuffle, and whose turn it is.
  void InitComponent();

  void Show(Message message);
  void ShowLastMoves() { Show(Message::LastMoves); }
  void ShowEndBoard() { Show(Message::EndBoard); }
  void ShowYourTurn() { Show(Message::YourTurn); }
  void ShowEnemyTurn() { Show(Message::EnemyTurn); }
  void ShowPlayerExtraTurn() { Show(Message::YourExtraTurn); }
  void ShowEnemyExtraTurn() { Show(Message::EnemyExtraTurn); }
  // With whose turn it is now.
  void HandleEndTurn(BattleTurns::TurnStates state);
  void HandleGotExtraTurn(BattleTurns::TurnStates state);
  // The reshuffle waits a second, so that it can be read.
  void ShowReshuffle() { Start(AnnounceReshuffle()); }

  // ---- The plate for extra turns stays until the turn changes ----
  void ShowExtraMove(bool isForPlayer);
  void EndExtraMove();

  // Called by the clips when the plate has left.
  void OnMessageAvailable() { isAvailable = true; }

  bool isExtraTurnMessage = false;
  Ref<Animator> messageAnimator;
  Ref<Label> text;
  Ref<Label> text2;  // the same words without the tint
  Ref<Image> backgroundImage;
  Color blueTextColor{1, 1, 1, 1}, blueBackgroundColor{1, 1, 1, 1};
  Color redTextColor{1, 1, 1, 1}, redBackgroundColor{1, 1, 1, 1};

  Message currentMessage = Message::EndBoard;  // the last that was asked for

 private:
  Routine AnnounceEnemyExtraTurn();
  Routine AnnounceReshuffle();
  void Write(const char* key, bool isForPlayer);

  bool isAvailable = true;
  const char* extraMoveEntry = nullptr;  // of the plate that is there
};

}  // namespace qv
