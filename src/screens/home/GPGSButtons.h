#pragma once

#include "app/cloud/AchievementController.h"

namespace qv {

class Image;
class Label;

enum class GPGSButtonLocation { Home, Settings };
const EnumNames& NamesOf(GPGSButtonLocation);

// The button of the games service. It signs the player in; after that it shows the achievements at home, and
// signs out in the options.
class GPGSButtons : public Component {
 public:
  static void Describe(ClassDescription& is);

  void GoogleGamesServices();

  void WhenEnabled() override;
  void WhenStarted() override;

  GPGSButtonLocation buttonLocation = GPGSButtonLocation::Home;
  Ref<Image> gpgsControllerIconImage;
  Ref<Label> selector;  // says what a press does; may be missing

 private:
  void Refresh();
  Routine SignIn();
  void Finish();

  bool gpgsWorking = false;
};

// One achievement on the page of them all: in colour once the games service has it.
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
