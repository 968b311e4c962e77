#pragma once

#include "map/nodes/AbstractLevelButton.h"

namespace qv {

// The node of a level behind a gate. While the gate is locked, tapping the node opens the popup with its
// price.
class HeroicLevelButton : public AbstractLevelButton {
 public:
  static void Describe(ClassDescription& is);

  // Raised with the level's number.
  inline static Event<int> OnOpenedLevelInfo;
  inline static Event<int> OnOpenedMemoryKeyRequest;

  void EachFrame() override;
  void Activate() override;
  void CheckTiers(bool isForced) override;
  void GotoGame() override;

  void OpenMemoryKeyRequest(bool disableClosing);

  // Opens the gate on the map, extends the path to it, and moves the camera there. The caller handles the
  // payment.
  void BuyHeroicLevel();

  void EnableCollider() { Enable(); }

  int KeysToUnlock() const { return keysToUnlock; }
  void SetKeysToUnlock(int keys);

  bool isOpened = false;  // true if the gate is open or the next one to open
  int heroicNumber = 0;   // number of the gate within its chapter, from 1
  bool canBuyWithHardCoins = false;

 private:
  void HideLockBar();

  int keysToUnlock = 0;
};

}  // namespace qv
