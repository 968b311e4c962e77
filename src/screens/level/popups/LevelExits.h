#pragma once

#include <functional>

#include "ui/windows/WindowId.h"

// Functions to resume, restart or leave a level, shared by several of its popups.

namespace qv {

// Resumes the engine if it is paused.
void ResumeEngine();
// Ends the pause and enables touches on the board again.
void ResumeLevel();

// Restarts the level behind the loading screen.
void RestartLevel();

// Restarts the level if the player has a life. If not, offers more lives and calls `afterOffer` once that
// offer has closed.
void RestartOrOfferLives(std::function<void()> afterOffer);

// Like RestartOrOfferLives, but also restarts the level if the player has a life after the offer. If not,
// calls `withoutLife`.
void RetryLevel(std::function<void()> withoutLife);

// Checks whether the first move has already cost a life. If not, leaving the level has no consequences.
bool HasLevelTakenLife();

// Opens the popup for a lost level. `reason` is Lose_OutOfMoves or Lose_QuitLevel.
void ShowLosePopup(WindowContext reason);

// Ends the level as lost and opens the lose popup. Called when the player declines more moves or can't get
// any.
void LoseLevel();

// Tells the level whether the player continues after the last move.
void AnswerOutOfMovesOffer(bool goesOn);

}  // namespace qv
