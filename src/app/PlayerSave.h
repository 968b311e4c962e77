#pragma once

#include "app/QVManager.h"
#include "save/QVMemoryCard.h"

namespace qv {

// Shortcuts for accessing the player's save in the running game.
struct PlayerSave {
  static QVMemoryCard& Card() { return *QVManager::Instance()->memoryCard; }
  static bool IsLoaded() {
    return QVManager::Current() && QVManager::Instance()->memoryCard && Card().IsLoaded();
  }
  static void Save() { QVManager::Instance()->SaveGame(false); }

  // Starts a transaction: everything that is saved while the returned hold exists is written to disk
  // together. If the game is killed, either all of it has been saved or nothing.
  //
  //   Hold transaction = PlayerSave::BeginTransaction(this);
  static Hold BeginTransaction(Owner* doer) { return Hold(Card().writing, doer); }
};

}  // namespace qv
