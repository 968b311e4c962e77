#pragma once

#include "app/QVManager.h"
#include "save/QVMemoryCard.h"

namespace qv {

// The save of the running game, for all who read or change it.
struct PlayerSave {
  static QVMemoryCard& Card() { return *QVManager::Instance()->memoryCard; }
  static bool IsLoaded() {
    return QVManager::Current() && QVManager::Instance()->memoryCard && Card().IsLoaded();
  }
  static void Save() { QVManager::Instance()->SaveGame(false); }

  // All that is saved while the hold lives reaches the disk together, however often the game is killed.
  //
  //   Hold deed = PlayerSave::AsOneDeed(this);
  static Hold AsOneDeed(Owner* doer) { return Hold(Card().writing, doer); }
};

}  // namespace qv
