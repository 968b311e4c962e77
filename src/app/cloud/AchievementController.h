#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class EnumNames;

// Turns the player's milestones into achievements of the games service. One that cannot be reported now waits
// in the preferences for the next sign-in. It stands on the root.
class AchievementController : public Component {
 public:
  static void Describe(ClassDescription& is);

  enum AchievementsEnum {
    Ysmerai_LevelMax,
    Brozzel_LevelMax,
    HennorakBastrel_Old_LevelMax,
    TibbelTelvessa_LevelMax,
    Drennos_MapComplete,
    Vellumor_MapComplete
  };
  enum AchievementsTypes { LevelMax, Map };
  // What the preference with an achievement's identifier says.
  enum State { NOT_EARNED, PENDING, REPORTED };

  // Reports what has waited since the last run, if the start has signed the player in.
  void InitComponent();

  // The character of this key has reached their last level, or the map of this chapter is complete.
  void LaunchNewAchievement(const std::string& key, AchievementsTypes type);

  // What the games service calls it: a setting.
  static std::string IdOf(AchievementsEnum achievement);
  // Reports those that wait, one after the other.
  static Routine ReportPending();

 private:
  void SearchAndLaunchAchievements(const std::string& text);
  void UnlockAchievement(AchievementsEnum achievement);
  static Routine Report(std::string id);
};
const EnumNames& NamesOf(AchievementController::AchievementsEnum);

}  // namespace qv
