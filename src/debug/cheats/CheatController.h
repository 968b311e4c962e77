#pragma once

#include <functional>
#include <string>
#include <vector>

#include "debug/cheats/SceneSwitch.h"
#include "platform/object/Component.h"
#include "screens/level/boosters/PowerUpPanel.h"

namespace qv {

class Panels;

// The cheat panel: a button at the screen's edge opens the controls of the place where the game stands, be it
// the home screen, the hub, a map or a level. Each acts at once, through the game's own controllers. Without
// the developers' switch it turns itself off.
class CheatController : public Component {
 public:
  static void Describe(ClassDescription& is);

  // A balance was set from here. Counters hear that from the currency controller.
  inline static Event<> OnSoftCoinsValueChanged;
  inline static Event<> OnHardCoinsValueChanged;

  void WhenEnabled() override;
  void WhenDisabled() override { whileEnabled.EndAllOwned(); }

  // Grants those that this level has reached and the player lacks.
  void UnlockPowerUpsForLevel(int levelNumber);

  // The rows that take parts of a level out of the picture. They stand in no area: whoever measures a level
  // calls this while the panels are drawn.
  void Performance();

  std::vector<PowerUpsUnlockInfo> powerUpsUnlockData;
  std::vector<SceneSwitch> sceneSwitches;

 private:
  void Draw();
  void DrawArea(const char* title, void (CheatController::*controls)());
  void DrawHomeMainArea();
  void DrawBrivoBayArea();
  void DrawMapArea();
  void DrawGameArea();

  // ---- The controls ----
  bool IsConfirmed(const std::string& label, const char* question);
  void ForceDevelopmentOrProduction();
  void ShowChangeLanguage();
  void SetSoftCoins();
  void SetHardCoins();
  void TutorialsActivation();
  void UnlockPlanetButton();
  void DrawLifes();
  void UnlockAll();
  void UnlockUntil();
  void ForceDifficulty();
  void DrawMoves();
  void UnlockPowerUps();
  void InfinitePowerUps();

  void UnlockMapUntil(int levelNumber);
  Routine ClearPath();

  Panels* panels = nullptr;
  bool isOn = false;
  int forceDifficulty = 0;  // places on their toolbars, which nothing obeys
  int infinitePowerUps = 0;
  bool activeTutorials = true;
  std::string softCoins;  // as they are typed
  std::string hardCoins;
  std::string levelToUnlock;
  std::string questioned;  // the button that waits for a yes
  Owner whileEnabled;
};

}  // namespace qv
