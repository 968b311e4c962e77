#pragma once

#include <vector>

#include "core/Singleton.h"

namespace qv {

// Switches the boosters' buttons for lessons, and remembers which it has switched off: it switches on no
// others unless it is forced to. Buttons count from 0; other numbers are passed over.
class TutorialGameUIController : public Singleton<TutorialGameUIController> {
 public:
  static void Describe(ClassDescription& is);
  // That of the level that is played, or null.
  static TutorialGameUIController* Current() { return IsInstanceValid() ? Instance() : nullptr; }

  void ActivatePowerUp(int powerUpIndex, bool playAnimation, bool force);
  void DeactivatePowerUp(int powerUpIndex);
  void ActivateAllPowerUps();
  void DeactivateAllPowerUps();

  bool IsActivePowerUpButton(int powerUpIndex) const;
  void SetActivePowerUpButton(int powerUpIndex, bool activation);
  // The toolbox goes dark with the board.
  static void ShadeToolbox(float strength);
  // All count as switched on.
  void GenerateCachedButtonsActivation();

 private:
  int CountButtons();

  std::vector<bool> powerUpsActivation;
};

}  // namespace qv
