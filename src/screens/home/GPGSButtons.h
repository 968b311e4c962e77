#pragma once

#include "app/cloud/AchievementController.h"

namespace qv {

class Image;
class Label;

enum class GPGSButtonLocation { Home, Settings };
const EnumNames& NamesOf(GPGSButtonLocation);

// The button for the games service. It signs the player in. After that, it shows the achievements on the home
// screen, and signs the player out in the options.
class GPGSButtons : public Component {
 public:
  static void Describe(ClassDescription& is);

  void GoogleGamesServices();

  void WhenEnabled() override;
  void WhenStarted() override;

  GPGSButtonLocation buttonLocation = GPGSButtonLocation::Home;
  Ref<Image> gpgsControllerIconImage;
  Ref<Label> selector;  // describes what a press does; may be null

 private:
  void Refresh();
  Routine SignIn();
  void Finish();

  bool gpgsWorking = false;
};

// One achievement in the list of achievements, shown in colour once it has been unlocked.
class AchievementBadge : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenEnabled() override;

  AchievementController::AchievementsEnum achievement = AchievementController::Ysmerai_LevelMax;
  Ref<Image> picture;
  Color lockedColor;
  Ref<SceneObject> earned;

 private:
  void Show(bool isUnlocked);
};

}  // namespace qv
