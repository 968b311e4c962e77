#pragma once

#include "map/nodes/AbstractLevelButton.h"

namespace qv {

// The node of a level behind a gate. While the gate is shut, a tap asks for its price.
class HeroicLevelButton : public AbstractLevelButton {
 public:
  static void Describe(ClassDescription& is);

  // Both with the level's number.
  inline static Event<int> OnOpenedLevelInfo;
  inline static Event<int> OnOpenedMemoryKeyRequest;

  void EachFrame() override;
  void Activate() override;
  void CheckTiers(bool isForced) override;
  void GotoGame() override;

  void OpenMemoryKeyRequest(bool disableClosing);

  // Opens the gate on the map: the path grows to it and the camera follows. Paying is the caller's matter.
  void BuyHeroicLevel();

  void EnableCollider() { Enable(); }

  int KeysToUnlock() const { return keysToUnlock; }
  void SetKeysToUnlock(int keys);

  bool isOpened = false;  // it can be reached: it is open, or the next to open
  int heroicNumber = 0;   // among the gates of its chapter, from 1
  bool canBuyWithHardCoins = false;

 private:
  void HideLockBar();

  int keysToUnlock = 0;
};

}  // namespace qv
