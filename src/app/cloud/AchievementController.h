#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class EnumNames;

// Reports the player's achievements to the games service. They are also stored in the preferences. After each
// sign-in, all of them are reported again, in case a report is pending or the service has lost one. This
// component is on the root object.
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
  // The state of an achievement. It is stored in a preference that is named after the achievement's id.
  enum State { NOT_EARNED, PENDING, REPORTED };

  // Reports the achievements of earlier runs, if the player is already signed in.
  void InitComponent();

  // Call this when a character has reached the highest level or a planet's map has been completed. The key is
  // the name of the character or planet.
  void LaunchNewAchievement(const std::string& key, AchievementsTypes type);

  // Returns the achievement's id in the games service. The ids come from the service settings.
  static std::string IdOf(AchievementsEnum achievement);
  // Reports all achievements earned so far, one after the other.
  static Routine ReportPending();

 private:
  void SearchAndLaunchAchievements(const std::string& text);
  void UnlockAchievement(AchievementsEnum achievement);
  static Routine Report(std::string id);
};
const EnumNames& NamesOf(AchievementController::AchievementsEnum);

}  // namespace qv
