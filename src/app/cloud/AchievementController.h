#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class EnumNames;

// Turns the player's milestones into achievements of the games service. They are kept in the preferences for
// the next sign-in, which reports all: one may have waited, and the service may have lost another. It stands
// on the root.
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

  // Reports what was earned in earlier runs, if the start has signed the player in.
  void InitComponent();

  // The character of this key has reached their last level, or the map of this chapter is complete.
  void LaunchNewAchievement(const std::string& key, AchievementsTypes type);

  // What the games service calls it: a setting.
  static std::string IdOf(AchievementsEnum achievement);
  // Reports those that were earned, one after the other.
  static Routine ReportPending();

 private:
  void SearchAndLaunchAchievements(const std::string& text);
  void UnlockAchievement(AchievementsEnum achievement);
  static Routine Report(std::string id);
};
const EnumNames& NamesOf(AchievementController::AchievementsEnum);

}  // namespace qv
