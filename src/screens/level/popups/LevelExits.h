#pragma once

#include <functional>

#include "ui/windows/WindowId.h"

// The ways on from a level that is interrupted or over, which several of its popups share.

namespace qv {

// Only a pause is undone: the engine's state before any other may be the pause, or the loss.
void ResumeEngine();
// Ends the pause, and gives the board its touches back.
void ResumeLevel();

// Begins the level anew, behind the loading screen.
void RestartLevel();

// The same if the player has a life. If not, more are offered, and the other thing is done once that offer
// has closed.
void RestartOrOfferLives(std::function<void()> afterOffer);

// The same, but with a life from that offer the level begins anew by itself.
void RetryLevel(std::function<void()> withoutLife);

// Has its first move taken a life? If not, the level is left as if it had not been played.
bool HasLevelTakenLife();

// Says that the level is lost: for Lose_OutOfMoves or Lose_QuitLevel.
void ShowLosePopup(WindowContext reason);

// No more moves are wanted, or to be had: the level is lost, and a popup says so at once.
void LoseLevel();

// Answers the level's question whether the player goes on after the last move.
void AnswerLoseMoment(bool goesOn);

}  // namespace qv
